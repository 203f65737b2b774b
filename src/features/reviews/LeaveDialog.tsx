import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { ModalSurface } from '@/ui/ModalSurface';

type Props = {
  visible: boolean;
  /** A photo is still on its way, or did not arrive: a draft could not keep it. */
  blocked: boolean;
  busy: boolean;
  message: string;
  zh: boolean;
  save: () => void;
  stay: () => void;
  discard: () => void;
};

/** Asks what becomes of an unfinished review. There is no way past the question. */
export function LeaveDialog({ visible, blocked, busy, message, zh, save, stay, discard }: Props) {
  return (
    <ModalSurface visible={visible} onClose={() => {}} enter="fade" place="center" backdrop={commerceColors.overlay}>
      <View role="alert" style={styles.card}>
        <Text role="heading" style={ui.heading}>
          {zh ? '保留这条评价？' : 'Keep your review?'}
        </Text>
        <Text style={ui.body}>
          {zh ? '保存草稿后离开，或继续编辑。' : 'Save this draft to finish later, or keep editing now.'}
        </Text>
        {blocked && (
          <Text style={[ui.muted, styles.problem]}>
            {zh ? '请先完成图片上传，或移除失败的图片。' : 'Finish uploading or remove failed photos before saving.'}
          </Text>
        )}
        {message !== '' && <Notice message={message} />}
        <Action label={zh ? '保存草稿并离开' : 'Save draft & leave'} busy={busy} disabled={blocked} onPress={save} />
        <Action secondary label={zh ? '继续编辑' : 'Keep editing'} disabled={busy} onPress={stay} />
        <Pressable role="button" aria-disabled={busy} disabled={busy} hitSlop={8} onPress={discard} style={styles.discard}>
          <Text style={[ui.link, styles.problem]}>{zh ? '放弃草稿' : 'Discard draft'}</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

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
