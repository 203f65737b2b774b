/*
 * Shows a dialog in the middle of the screen with three ways on from an unfinished review: save a
 * draft, keep editing or discard it. It keeps no state: the caller decides when it is visible and
 * does the work behind each button. The surface gets an `onClose` that does nothing, so a request
 * to close it changes nothing and only the buttons lead out.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = {
  visible: boolean;
  /** A photo isn't uploaded, so a draft could not contain it. */
  blocked: boolean;
  /**
   * Also disables staying and discarding, so neither can be pressed while a save is running.
   */
  busy: boolean;
  message: string;
  save: () => void;
  stay: () => void;
  /**
   * Still possible while `blocked` is true, as is `stay`, so a photo that fails to upload can't
   * trap the customer here.
   */
  discard: () => void;
};

/** Asks what to do with an unfinished review. The customer has to answer. */
export function LeaveDialog({ visible, blocked, busy, message, save, stay, discard }: Props) {
  const text = useTexts(TEXTS);
  return (
    <ModalSurface
      label={text.title}
      visible={visible}
      onClose={() => {}}
      enter="fade"
      place="center"
      backdrop={commerceColors.overlay}
    >
      <View role="alert" style={styles.card}>
        <Text role="heading" style={ui.heading}>
          {text.title}
        </Text>
        <Text style={ui.body}>{text.question}</Text>
        {blocked && <Text style={[ui.muted, styles.problem]}>{text.photosFirst}</Text>}
        {message !== '' && <Notice message={message} />}
        <Action label={text.save} busy={busy} disabled={blocked} onPress={save} />
        <Action secondary label={text.stay} disabled={busy} onPress={stay} />
        <Pressable role="button" disabled={busy} hitSlop={8} onPress={discard} style={styles.discard}>
          <Text style={[ui.link, styles.problem]}>{text.discard}</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

const TEXTS = texts({
  title: ['Keep your review?', '保留这条评价？'],
  question: ['Save this draft to finish later, or keep editing now.', '保存草稿后离开，或继续编辑。'],
  photosFirst: ['Finish uploading or remove failed photos before saving.', '请先完成图片上传，或移除失败的图片。'],
  save: ['Save draft & leave', '保存草稿并离开'],
  stay: ['Keep editing', '继续编辑'],
  discard: ['Discard draft', '放弃草稿'],
});

/**
 * The card takes 86% of the width up to 360. In a space of 400 it is 344 wide, and in one of 500
 * it stops at 360 instead of 430.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    width: '86%',
    maxWidth: 360,
    padding: 20,
    gap: 12,
    borderRadius: 16,
    backgroundColor: commerceColors.surface,
  },
  problem: { color: commerceColors.price },
  discard: { paddingVertical: 4, alignSelf: 'center' },
});
