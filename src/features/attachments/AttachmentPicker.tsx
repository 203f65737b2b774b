/*
 * Lets photos be added, retried, removed and viewed large, in one of two layouts: rows below a
 * note or a strip of square tiles. The picker keeps only the uri of the photo being viewed, while
 * the photos, their states and the error text come from the controller in value. Both layouts
 * report a pressed photo through the same onShow, which opens the one preview drawn below them.
 * Adding and removing go straight to the controller, whose new items then change what is drawn.
 */
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { AttachmentNotes } from '@/features/attachments/AttachmentNotes';
import { AttachmentPreview, PreviewButton } from '@/features/attachments/AttachmentPreview';
import type { CommerceAttachment, CommerceAttachmentsController } from '@/features/attachments/commerceAttachments';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  value: CommerceAttachmentsController;
  /** Larger photos with a counter, for reviews. */
  review?: boolean;
  /** Small photos without a caption. */
  compact?: boolean;
  /** Rows below a note, not a grid. */
  note?: boolean;
  /** Replaces the text of the row that adds photos. */
  noteStatus?: string;
  /**
   * Replaces the action of that row, which otherwise picks photos. The tiles read neither this nor
   * noteStatus.
   */
  onNoteStatusPress?: () => void;
  /**
   * Stops adding, removing and retrying, while photos can still be opened in the preview.
   */
  disabled?: boolean;
};

/** Lets the customer add photos, and shows their upload. */
export function AttachmentPicker({ note = false, disabled = false, ...props }: Props) {
  // Uri of the photo in the large preview. Closing the preview sets it back to its first value.
  const [shown, setShown] = useState('');
  // Carries the filled-in disabled and the shared onShow to whichever layout is drawn. The rows
  // make no use of review or compact.
  const photos = { ...props, disabled, onShow: setShown };
  // One text for the whole picker, not for a single photo, so it is drawn below either layout.
  const { error } = props.value;
  return (
    <View style={styles.picker}>
      {note ? <AttachmentNotes {...photos} /> : <Tiles {...photos} />}
      {error !== '' && (
        <Text role="alert" accessibilityLiveRegion="polite" style={[ui.muted, styles.error]}>
          {error}
        </Text>
      )}
      <AttachmentPreview uri={shown} onClose={() => setShown('')} />
    </View>
  );
}

/**
 * Here disabled is required, because the picker has already replaced a missing value with false.
 */
type TilesProps = Pick<Props, 'value' | 'review' | 'compact'> & {
  disabled: boolean;
  onShow: (uri: string) => void;
};

/**
 * In each tile the order of drawing matters: the photo first, then the veil with the progress,
 * then the remove button. The button stays on top, so a photo can be removed while it uploads or
 * after it has failed.
 */
function Tiles({ value, review = false, compact = false, disabled, onShow }: TilesProps) {
  const text = useTexts(TEXTS);
  // The add tile is drawn only while there are fewer items than the maximum. Uploading and failed
  // photos are items too, so they take up a place until they are removed.
  const { items, maximum, pick, retry, remove } = value;
  // Review wins over compact when both are set, which gives 86.5. With neither, a tile is 72.
  const size = review ? 86.5 : compact ? 52 : 72;
  // Used for the wrapper, the photo and the add tile alike. The veil fills the wrapper, so it
  // covers the photo exactly only while these sizes agree.
  const square = { width: size, height: size };
  const add = text.add;
  return (
    <>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.strip}
      >
        {items.map((photo) => (
          <View key={photo.key} style={square}>
            <PreviewButton photo={photo} onShow={onShow} style={[styles.tile, square]}>
              <Image source={photo.uri} contentFit="cover" style={styles.photo} />
            </PreviewButton>
            <Progress photo={photo} disabled={disabled} onRetry={() => retry(photo)} />
            <Pressable
              role="button"
              aria-label="Remove attachment"
              disabled={disabled}
              hitSlop={{ top: 8, right: 8 }}
              onPress={() => remove(photo.key)}
              style={styles.remove}
            >
              <Text style={styles.removeSign}>×</Text>
            </Pressable>
          </View>
        ))}
        {items.length < maximum && (
          <Pressable
            role="button"
            aria-label={add}
            disabled={disabled}
            onPress={pick}
            style={[styles.tile, square, styles.add, review && styles.filledAdd, disabled && styles.inactive]}
          >
            <Text allowFontScaling={false} style={[styles.plus, review && styles.smallPlus]}>
              +
            </Text>
            {!compact && (
              <Text allowFontScaling={false} style={styles.caption}>
                {add}
              </Text>
            )}
          </Pressable>
        )}
      </ScrollView>
      {review && <Text style={ui.muted}>{text.count(items.length, maximum)}</Text>}
    </>
  );
}

type ProgressProps = { photo: CommerceAttachment; disabled: boolean; onRetry: () => void };

/**
 * Covers a photo that is not ready with a veil holding either a spinner or the retry button. The
 * veil lies over the preview button and takes its touches, so a photo opens only once it is ready.
 */
function Progress({ photo, disabled, onRetry }: ProgressProps) {
  const text = useTexts(TEXTS);
  // Returning nothing also removes the veil from the touch path. Any status other than ready and
  // uploading gets the retry button.
  if (photo.status === 'ready') return null;
  return (
    <View style={[styles.veil, photo.status === 'failed' && styles.failed]}>
      {photo.status === 'uploading' ? (
        <ActivityIndicator accessibilityLabel="Uploading image" color={commerceColors.ink} />
      ) : (
        <Pressable role="button" disabled={disabled} hitSlop={8} onPress={onRetry}>
          <Text style={[ui.link, styles.retry]}>{text.retry}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The entry count is a function in both languages, so the caller passes the numbers: 2 and 5 give
 * "2 of 5 photos".
 */
const TEXTS = texts({
  count: [(count: number, most: number) => `${count} of ${most} photos`, (count, most) => `${count} / ${most} 张图片`],
  add: ['Add photos', '添加图片'],
  retry: ['Retry upload', '重试上传'],
});

const { ink, border, field, danger, surface } = commerceColors;

/**
 * In a tile of 72, two lines of retry text and the padding take 2 * 16 + 6 = 38 from the bottom,
 * and the hitSlop adds 8. That leaves 26 at the top, just more than the remove button with its
 * height of 24, so larger text or padding would bring the two touch areas together.
 */
const styles = StyleSheet.create({
  picker: { gap: 8 },
  strip: { gap: 8 },
  tile: { overflow: 'hidden', borderRadius: 8 },
  photo: { width: '100%', height: '100%', backgroundColor: field },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: 'rgba(255,255,255,0.75)',
  },
  // below the button that removes the photo
  failed: { justifyContent: 'flex-end', paddingBottom: 6 },
  retry: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopRightRadius: 8,
    borderBottomLeftRadius: 8,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  removeSign: { ...commerceFonts.regular, fontSize: 16, lineHeight: 20, color: surface },
  add: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderStyle: 'dashed', borderColor: border },
  filledAdd: { borderWidth: 0, backgroundColor: field },
  inactive: { opacity: 0.5 },
  plus: { ...commerceFonts.regular, fontSize: 24, lineHeight: 28, color: ink },
  smallPlus: { fontSize: 18, lineHeight: 22 },
  caption: { ...commerceFonts.regular, fontSize: 11, lineHeight: 14, color: commerceColors.muted },
  error: { color: danger },
});
