/*
 * Lists the attached photos as rows, each with a small frame, its state and a button to remove it,
 * followed by a row that adds more. The controller passed as value owns the photos and the
 * actions, so this part only draws its items and calls pick, retry or remove. A photo to be shown
 * large is reported through onShow.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { PreviewButton } from '@/features/attachments/AttachmentPreview';
import type { CommerceAttachment, CommerceAttachmentsController } from '@/features/attachments/commerceAttachments';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  value: CommerceAttachmentsController;
  /**
   * Blocks retrying, removing and the last row. The preview button does not receive it.
   */
  disabled: boolean;
  /**
   * While it is set, the last row stays visible even when the maximum number of photos is reached.
   */
  noteStatus?: string;
  /**
   * Takes the place of pick when the last row is pressed, and the spoken label then becomes the
   * one for discarding.
   */
  onNoteStatusPress?: () => void;
  onShow: (uri: string) => void;
};

/** Photos as rows below a note. */
export function AttachmentNotes({ value, disabled, noteStatus, onNoteStatusPress, onShow }: Props) {
  // The actions are taken off the controller and called on their own, so they must not rely on
  // this.
  const { items, maximum, pick, retry, remove } = value;
  const copy = useTexts(TEXTS);
  return (
    <View style={styles.list}>
      {items.map((photo) => (
        <View key={photo.key} style={styles.row}>
          <PreviewButton photo={photo} onShow={onShow} style={styles.frame}>
            <Thumbnail photo={photo} />
          </PreviewButton>
          {photo.status === 'failed' ? (
            <Pressable role="button" disabled={disabled} hitSlop={10} onPress={() => retry(photo)}>
              <Text style={ui.link}>{copy.retry}</Text>
            </Pressable>
          ) : (
            <Text style={ui.muted}>{photo.status === 'uploading' ? copy.loading : copy.photo}</Text>
          )}
          <Pressable
            role="button"
            aria-label="Remove attachment"
            disabled={disabled}
            hitSlop={10}
            onPress={() => remove(photo.key)}
          >
            <Text style={ui.muted}>{`· ${copy.remove}`}</Text>
          </Pressable>
        </View>
      ))}
      {(items.length < maximum || noteStatus) && (
        <Pressable
          role="button"
          aria-label={onNoteStatusPress ? copy.discard : (noteStatus ?? copy.add)}
          disabled={disabled}
          hitSlop={{ top: 4, bottom: 4 }}
          onPress={onNoteStatusPress ?? pick}
          style={[styles.row, disabled && styles.inactive]}
        >
          {items.length === 0 && (
            <View style={styles.frame}>
              <PhotoSign />
            </View>
          )}
          <Text style={ui.muted}>{noteStatus ?? copy.addOptional}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The image is drawn only once the photo is neither uploading nor failed. Until then the frame
 * holds a spinner or the picture sign, unlike the tiles of the picker, which show the photo under
 * a veil.
 */
function Thumbnail({ photo: { status, uri } }: { photo: CommerceAttachment }) {
  if (status === 'uploading') return <ActivityIndicator accessibilityLabel="Loading image" color={commerceColors.ink} />;
  if (status === 'failed') return <PhotoSign />;
  return <Image source={uri} contentFit="cover" style={styles.photo} />;
}

/**
 * Stands for a failed photo, and also fills the frame of the last row while there are no photos.
 */
const PhotoSign = () => <FeatherIcon name="image" size={18} color={commerceColors.muted} />;

/**
 * Each pair has the English text first and the Chinese text second, and new entries must keep that
 * order.
 */
const TEXTS = texts({
  retry: ['Retry photo', '重试加载'],
  loading: ['Loading photo...', '正在加载照片…'],
  photo: ['Reference photo', '参考照片'],
  remove: ['Remove', '移除'],
  discard: ['Discard changes', '丢弃修改'],
  add: ['Add photos', '添加图片'],
  addOptional: ['Add a photo (optional)', '添加照片（可选）'],
});

/**
 * The frame is 52 and the photo 40, which leaves 6 on each side, so the dashed border stays
 * visible around a loaded photo.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
  frame: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: commerceColors.border,
    borderRadius: 8,
  },
  photo: { width: 40, height: 40, borderRadius: 4 },
  inactive: { opacity: 0.5 },
});
