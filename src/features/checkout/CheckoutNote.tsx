/*
 * Lets the customer write a note and attach photos for one order line, then saves both in one
 * call. The text is local state, while the photos belong to the attachments controller, which also
 * decides whether saving is blocked. A successful save, a close without changes and a confirmed
 * discard all end by hiding the sheet. The parent's `onClose` is attached to the sheet's
 * `onClosed`, so the parent must keep this component mounted until then.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { AttachmentPicker } from '@/features/attachments/AttachmentPicker';
import { type CommerceAttachmentsController, useCommerceAttachments } from '@/features/attachments/commerceAttachments';
import { type CheckoutNoteValue, NOTE_MAX_LENGTH, NOTE_MAX_PHOTOS } from '@/core/state/checkoutEdits';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  line: CartLine;
  /** The note to start with. */
  value: CheckoutNoteValue;
  repository: Pick<ProductCommerceRepository, 'upload' | 'attachment'>;
  /** Identifies the line and the customer, to restore a photo that was being chosen when the phone closed the app. */
  purpose: string;
  /** Stores the note. When it succeeds, the sheet closes. */
  onSave: (note: CheckoutNoteValue) => Promise<void>;
  onClose: () => void;
};

/**
 * Only events inside the sheet. A failed save and a failed photo are tracked apart from these, and
 * Message shows them first.
 */
type Notice = 'cleared' | 'photoRemoved' | 'tooLong';

/** A note for one line of the order, with up to three photos. */
export function CheckoutNote({ line, value, repository, purpose, onSave, onClose }: Props) {
  const text = useTexts(TEXTS);
  const [visible, setVisible] = useState(true);
  // Reads `value` only on the first render. A later change of the prop doesn't overwrite what the
  // customer is typing; another line needs a new `key`, which CheckoutLayers gives it.
  const [draft, setDraft] = useState(value.note);
  const [notice, setNotice] = useState<Notice>();
  const [isLeaving, setIsLeaving] = useState(false);
  // a cart line can have more photos than an order note
  const [mediaIds] = useState(() => [...new Set(value.mediaIds)].slice(0, NOTE_MAX_PHOTOS));
  // Duplicates are removed before the list is cut, so with a limit of three, [a, a, b, c] keeps a,
  // b and c. The starting ids sit in state, so they stay the same array and can be compared with
  // the current ids later.
  const photos = useCommerceAttachments(repository, purpose, mediaIds, NOTE_MAX_PHOTOS);
  const { takeLost } = photos;
  // Asks once after mounting for a photo left over from an earlier run of the app. `void` drops
  // the promise, because React would take a returned value for a cleanup function.
  useEffect(() => void takeLost(), [takeLost]);
  const {
    run,
    busy: saving,
    failure,
    dismiss,
  } = useCommand(async () => {
    // If this rejects, the next line is not reached: the sheet stays open and the draft is kept
    // for a retry. Spaces at both ends are removed only in the stored note, not in the field.
    await onSave({ note: draft.trim(), mediaIds: photos.ids });
    setVisible(false);
  });

  const isLoading = photos.items.some(({ status }) => status === 'uploading');
  const failedPhoto = photos.items.find(({ status }) => status === 'failed');
  // A photo without an id counts as a change, so closing during an upload asks first. The ids are
  // compared in order with the shortened starting list, not with `value.mediaIds`; otherwise a
  // line with too many photos would look changed as soon as it opens.
  const isChanged = draft !== value.note || photos.items.some(({ id }) => !id) || photos.ids.join('\n') !== mediaIds.join('\n');
  const hasMessage = failure !== undefined || failedPhoto !== undefined || notice !== undefined;

  // Typing passes no notice, so it clears the old one, including 'tooLong'. It also dismisses a
  // failed save, because that message was about the earlier text.
  const write = (note: string, shown?: Notice) => {
    setDraft(note);
    setNotice(shown);
    dismiss();
  };
  // Serves both the main button and the retry after a failure, so a retry passes the same checks.
  // The length is measured before trimming, and a note that is too long is refused, not cut.
  const save = () => {
    if (draft.length > NOTE_MAX_LENGTH) setNotice('tooLong');
    else if (!photos.blocked) void run();
  };
  // With unsaved changes the first press only offers to discard them, and pressing close again
  // doesn't discard either. While a save is running the press is ignored, so its result can still
  // be shown.
  const close = () => {
    if (saving) return;
    if (isChanged) setIsLeaving(true);
    else setVisible(false);
  };
  // Replaces the controller's own `remove` in the value for the picker, so that a removal also
  // shows a notice.
  const remove = (key: string) => {
    photos.remove(key);
    setNotice('photoRemoved');
  };
  // Saving goes first. `isLeaving` is not reset, so after a failed save the offer to discard comes
  // back.
  const status = saving ? text.savingNote : isLeaving ? text.discard : undefined;

  // The height follows the content: 368 alone, 392 with photos, and 456 with photos and a message.
  // The 64 for a message matches the toast's minimum height in the styles.
  return (
    <Sheet
      visible={visible}
      title={text.title}
      height={368 + (photos.items.length > 0 ? 24 : 0) + (hasMessage ? 64 : 0)}
      avoidKeyboard
      onClose={close}
      onClosed={onClose}
      footer={
        <View style={styles.footer}>
          {hasMessage && (
            <View style={styles.toast}>
              <Message
                {...{ photos, failure, failedPhoto, notice }}
                isTooLong={draft.length > NOTE_MAX_LENGTH}
                onSave={save}
                onDismiss={() => setNotice(undefined)}
              />
            </View>
          )}
          <Action
            label={saving ? text.saving : isLoading ? text.loading : isLeaving ? text.saveNote : text.confirm}
            disabled={saving || photos.blocked}
            onPress={save}
          />
        </View>
      }
    >
      <View style={styles.body}>
        <View style={styles.head}>
          <FeatherIcon name="edit-3" size={16} color={commerceColors.ink} />
          <Text style={[ui.body, styles.grow]}>{text.note}</Text>
          {draft !== '' && <LinkButton label={text.clear} disabled={saving} onPress={() => write('', 'cleared')} />}
        </View>
        <TextInput
          multiline
          aria-label={text.field}
          accessibilityHint={line.title}
          placeholder={text.placeholder}
          placeholderTextColor={commerceColors.muted}
          readOnly={saving}
          value={draft}
          onChangeText={(typed) => write(typed)}
          style={[ui.textArea, styles.field]}
        />
        <AttachmentPicker
          note
          value={{ ...photos, remove }}
          disabled={saving}
          noteStatus={status}
          onNoteStatusPress={isLeaving && !saving ? () => setVisible(false) : undefined}
        />
      </View>
    </Sheet>
  );
}

type MessageProps = {
  photos: CommerceAttachmentsController;
  failure: object | undefined;
  failedPhoto: CommerceAttachmentsController['items'][number] | undefined;
  notice: Notice | undefined;
  isTooLong: boolean;
  onSave: () => void;
  onDismiss: () => void;
};

/**
 * Shows one message at a time: a failed save, then a failed photo, then a notice. The first two
 * offer a retry and only the notice can be dismissed, so a notice may appear once the failure is
 * gone.
 */
function Message({ photos, failure, failedPhoto, notice, isTooLong, onSave, onDismiss }: MessageProps) {
  const text = useTexts(TEXTS);
  if (failure) return <CheckoutNotification bottom={8} message={text.unsaved} onRetry={onSave} />;
  if (failedPhoto)
    return <CheckoutNotification bottom={8} message={text.photoFailed} onRetry={() => photos.retry(failedPhoto)} />;
  if (!notice) return null;
  return (
    <CheckoutNotification
      bottom={8}
      tone={isTooLong ? 'error' : 'success'}
      message={text.notices[notice]}
      onDismiss={onDismiss}
    />
  );
}

/**
 * Each entry has the English words first and the Chinese second. `notices` has one object per
 * language, and both need every key of Notice.
 */
const TEXTS = texts({
  title: ['Order Note', '订单备注'],
  note: ['Note', '备注'],
  clear: ['Clear note', '清空备注'],
  field: ['Product note', '商品备注'],
  placeholder: ['Add a note for this item (optional)', '添加此商品的备注（可选）'],
  savingNote: ['Saving your note...', '正在保存备注…'],
  discard: ['Unsaved changes · tap here to discard', '修改尚未保存 · 点此丢弃'],
  saving: ['Saving...', '保存中…'],
  loading: ['Loading...', '加载中…'],
  saveNote: ['Save note', '保存备注'],
  confirm: ['Confirm', '确认'],
  unsaved: ['Could not save your note.\nYour draft is kept. Please retry.', '备注保存失败，草稿已保留，请重试。'],
  photoFailed: ['Photo could not load. Please try again.', '照片加载失败，请重试。'],
  notices: [
    { cleared: 'Note cleared.', photoRemoved: 'Photo removed.', tooLong: 'Please shorten your note before saving.' },
    { cleared: '备注已清空。', photoRemoved: '照片已移除。', tooLong: '请缩短备注后保存。' },
  ],
});

/**
 * The toast's margin of -16 cancels the footer's padding of 16, so the message reaches both edges
 * of the sheet.
 */
const styles = StyleSheet.create({
  footer: { paddingHorizontal: 16, paddingTop: 16 },
  toast: { minHeight: 64, marginHorizontal: -16 },
  body: { paddingHorizontal: 16, gap: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  field: { minHeight: 80, maxHeight: 160 },
});
