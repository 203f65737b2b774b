/*
 * Shows the attached files in a row that scrolls sideways, with a thumbnail for an image and a
 * tile with name and size for anything else. It keeps no state: a press on a remove button reports
 * the key of the file, and the parent passes a new list.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { AiIcon } from '@/features/assistant/AiIcon';
import type { AiAttachment } from '@/features/assistant/conversation';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { Image } from '@/platform/image';
import { Pressable } from '@/ui/Pressable';

/**
 * The key of a file identifies it both to React and to onRemove, so it must be unique in the list.
 * While disabled, the files can still be scrolled but not removed.
 */
type Props = { files: AiAttachment[]; disabled: boolean; onRemove(key: string): void };

/** The files that are sent with the next message. */
export const AttachedFiles = ({ files, disabled, onRemove }: Props) => (
  <ScrollView
    horizontal
    keyboardShouldPersistTaps="handled"
    showsHorizontalScrollIndicator={false}
    style={styles.files}
    contentContainerStyle={styles.row}
  >
    {files.map((file) => (
      <View key={file.key}>
        {file.mime.startsWith('image/') ? (
          <Image source={file.uri} contentFit="cover" accessibilityLabel={file.name} style={styles.photo} />
        ) : (
          <View style={styles.file}>
            <AiIcon name="file" />
            <View style={styles.words}>
              <Text numberOfLines={1} style={styles.name}>
                {file.name}
              </Text>
              <Text style={styles.size}>{kilobytes(file.size)}</Text>
            </View>
          </View>
        )}
        <Pressable
          role="button"
          aria-label={`Remove ${file.name}`}
          disabled={disabled}
          hitSlop={10}
          onPress={() => onRemove(file.key)}
          style={styles.remove}
        >
          <AiIcon name="close" size={12} />
        </Pressable>
      </View>
    ))}
  </ScrollView>
);

/**
 * Rounds up, so that a small file doesn't appear empty: 1 byte gives 1 KB and 1025 bytes give 2
 * KB.
 */
export const kilobytes = (bytes: number): string => `${Math.ceil(bytes / 1024)} KB`;

const { border, ink, muted, soft, surface } = aiColors;

/**
 * The remove button sticks out by 6 at the top and right, which the padding of the row makes room
 * for, and 6 of the gap of 12 remain before the next file. Without flexGrow 0 the scroll view
 * would take up free height in the expanded card.
 */
const styles = StyleSheet.create({
  files: { flexGrow: 0 },
  // with room for the buttons at the corners
  row: { paddingTop: 6, paddingRight: 6, gap: 12 },
  photo: { width: 56, height: 56, borderRadius: 10, backgroundColor: soft },
  file: {
    width: 168,
    minHeight: 56,
    paddingHorizontal: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: soft,
  },
  words: { flex: 1 },
  name: { ...aiFonts.medium, fontSize: 13, lineHeight: 18, color: ink },
  size: { ...aiFonts.regular, fontSize: 11, lineHeight: 16, color: muted },
  remove: {
    position: 'absolute',
    top: -6,
    right: -6,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 11,
    backgroundColor: surface,
  },
});
