/*
 * Shows one of four surfaces for adding attachments: a small tray below the composer, or a full
 * page for the camera, photos or files. The caller holds the current surface and changes it
 * through setSurface. The work is done by useAttachments, whose result is passed down, so these
 * components mainly lay out its photos, notices and busy states.
 */
import { ActivityIndicator, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AiIcon, type AiIconName } from '@/features/assistant/AiIcon';
import { CameraPage } from '@/features/assistant/attachments/CameraPage';
import { AttachmentPage } from '@/features/assistant/attachments/AttachmentPage';
import { PhotoGrid } from '@/features/assistant/attachments/PhotoGrid';
import {
  type Attachments,
  type AttachmentsProps,
  type AttachmentSurface,
  useAttachments,
} from '@/features/assistant/attachments/useAttachments';
import { kilobytes } from '@/features/assistant/composer/AttachedFiles';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

/** Lets the customer attach photos and documents to their message. */
export function AiAttachments(props: AttachmentsProps) {
  const { surface, setSurface, recentFiles, onClose } = props;
  // Called above the choice of surface, so the tray and the pages get the same object, and going
  // from one to another doesn't by itself mount the hook again.
  const attachments = useAttachments(props);
  // The tray is part of the page and not a modal. After this return the surface can't be 'quick'
  // any more, which is why TITLES needs no entry for it.
  if (surface === 'quick') return <Tray attachments={attachments} setSurface={setSurface} />;
  return (
    <ModalSurface visible label={TITLES[surface]} onClose={onClose} enter="slide" place="full" backdrop={aiColors.canvas}>
      {surface === 'camera' && <CameraPage attachments={attachments} onClose={onClose} />}
      {surface === 'photos' && <Photos attachments={attachments} onClose={onClose} />}
      {surface === 'files' && <Files attachments={attachments} files={recentFiles} onClose={onClose} />}
    </ModalSurface>
  );
}

/**
 * Used as the modal's label, and for photos and files also as the visible title. A new full-page
 * surface needs an entry here as well as a branch above.
 */
const TITLES = { camera: 'AI Camera', photos: 'Recent photos', files: 'Files' };

/**
 * The tray has no onClose, as it can just move on to another surface.
 */
type TrayProps = { attachments: Attachments; setSurface(surface: AttachmentSurface): void };

/** A panel below the composer with the newest photos. */
function Tray({ attachments, setSurface }: TrayProps) {
  // Photos win over the other states: the spinner shows only while there are none yet, and the
  // notice only when there are none and loading is over.
  const { photos, isLoading, isBusy, notice } = attachments;
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // Four tiles fit in a row: 56 is the padding of 16 at both sides and three gaps of 8. A width of
  // 375 gives tiles of 79.75, and the lower bound of 1 keeps a very narrow window from giving a
  // negative size.
  const size = Math.max(1, (width - 56) / 4);
  // The height comes from two rows of tiles whatever is shown, so the tray doesn't jump when the
  // spinner gives way to photos. With tiles of 79.75 it is 273.5 plus the bottom inset. Eight
  // photos fill exactly those two rows, so a change to the number of tiles has to be made in the
  // size, the slice and the height together.
  return (
    <View style={[styles.tray, { height: 2 * size + 114 + bottom, paddingBottom: bottom }]}>
      <View style={styles.ways}>
        {WAYS.map(({ surface, icon, label }) => (
          <Pressable
            key={surface}
            role="button"
            aria-label={label}
            disabled={isBusy}
            onPress={() => setSurface(surface)}
            style={styles.way}
          >
            <AiIcon name={icon} />
            <Text style={styles.wayText}>{label}</Text>
          </Pressable>
        ))}
      </View>
      {photos.length > 0 ? (
        <PhotoGrid attachments={attachments} photos={photos.slice(0, 8)} size={size} gap={8} />
      ) : isLoading ? (
        <ActivityIndicator accessibilityLabel="Loading recent photos" color={aiColors.ink} style={styles.spinner} />
      ) : (
        <Pressable role="button" onPress={() => setSurface('photos')} style={styles.noPhotos}>
          <Text style={styles.muted}>{notice || 'Choose Photos to select pictures from your library.'}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The ways out of the tray, in the order of their buttons. 'quick' isn't among them because it is
 * the tray itself.
 */
const WAYS: { surface: AttachmentSurface; icon: AiIconName; label: string }[] = [
  { surface: 'camera', icon: 'camera', label: 'Camera' },
  { surface: 'photos', icon: 'photos', label: 'Photos' },
  { surface: 'files', icon: 'file', label: 'Files' },
];

/**
 * The full page of photos. Tapping changes the selection, and nothing is attached until 'Add
 * photos' is pressed, which needs at least one selected photo. The browse button opens another way
 * to choose and doesn't depend on the selection.
 */
function Photos({ attachments, onClose }: { attachments: Attachments; onClose(): void }) {
  const { photos, selected, isBusy, isLoading, notice, addSelected, browsePhotos } = attachments;
  const { width } = useWindowDimensions();
  // The grid has no side padding, so only three gaps of 1 are taken off: a width of 393 gives
  // tiles of 97.5. The spinner stands below the grid, so photos that are already there stay
  // visible during loading.
  return (
    <AttachmentPage
      title={TITLES.photos}
      notice={notice}
      action={{ label: 'Add photos', disabled: selected.length === 0 || isBusy, onPress: () => void addSelected() }}
      browse={{ label: 'Browse photos', disabled: isBusy, onPress: () => void browsePhotos() }}
      onClose={onClose}
    >
      <ScrollView>
        <PhotoGrid attachments={attachments} photos={photos} size={Math.max(1, (width - 3) / 4)} gap={1} />
        {(isBusy || isLoading) && <ActivityIndicator color={aiColors.ink} style={styles.spinner} />}
      </ScrollView>
    </AttachmentPage>
  );
}

/**
 * The recent files come from the caller's recentFiles and not from the hook.
 */
type FilesProps = { attachments: Attachments; files: AttachmentsProps['recentFiles']; onClose(): void };

/**
 * Pressing a recent file hands the whole entry to addRecent, with no selection step as for photos.
 * With no recent files the list is empty and the browse button is still there.
 */
function Files({ attachments: { isBusy, notice, addRecent, browseFiles }, files, onClose }: FilesProps) {
  return (
    <AttachmentPage
      title={TITLES.files}
      notice={notice}
      browse={{ label: 'Browse files', disabled: isBusy, onPress: () => void browseFiles() }}
      hint="JPG, PNG, PDF, CSV, TXT, JSON and XLSX · Up to 5 MB each"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={styles.files}>
        {files.map((file) => (
          <Pressable key={file.key} role="button" aria-label={file.name} onPress={() => addRecent(file)} style={styles.file}>
            <AiIcon name="file" />
            <Text numberOfLines={1} style={styles.fileName}>
              {file.name}
            </Text>
            <Text style={styles.muted}>{kilobytes(file.size)}</Text>
          </Pressable>
        ))}
        {isBusy && <ActivityIndicator color={aiColors.ink} style={styles.spinner} />}
      </ScrollView>
    </AttachmentPage>
  );
}

/**
 * Here surface is a colour, while in the components above the same name means the kind of page
 * that is open. A component that takes surface from its props hides this one.
 */
const { border, ink, muted, surface } = aiColors;

const styles = StyleSheet.create({
  tray: { paddingTop: 12, paddingHorizontal: 16, gap: 12 },
  ways: { gap: 8, flexDirection: 'row' },
  way: {
    flex: 1,
    minHeight: 64,
    paddingVertical: 8,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: surface,
  },
  wayText: { ...aiFonts.medium, fontSize: 12, lineHeight: 16, color: ink },
  noPhotos: { flex: 1, padding: 16, alignItems: 'center', justifyContent: 'center' },
  muted: { ...aiFonts.regular, fontSize: 13, lineHeight: 18, color: muted, textAlign: 'center' },
  spinner: { margin: 24 },
  files: { paddingHorizontal: 16 },
  file: {
    minHeight: 56,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: border,
  },
  fileName: { flex: 1, ...aiFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
