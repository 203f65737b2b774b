/*
 * Shows the consent dialog for photo search while no consent is recorded. The customer ticks the
 * box, which enables the button, and the button runs `search.agree`. The dialog doesn't close
 * itself after that: it disappears when `search.hasAgreed` is no longer false. Closing it calls
 * `onClose` and records nothing here.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { PhotoSearch } from '@/features/photoSearch/usePhotoSearch';
import { searchColors } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { Action, Check, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useCommand } from '@/ui/hooks/useCommand';
import { useFocused } from '@/ui/hooks/useFocused';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = { search: PhotoSearch; onClose(): void; onPrivacy(): void };

/** Asks once on each phone whether photos may be sent to the recognition service. */
export function PhotoConsentDialog({ search, onClose, onPrivacy }: Props) {
  const text = useTexts(TEXTS);
  // Kept only in this component. The visit to the privacy policy merely hides the dialog, so the
  // tick is still there afterwards as long as the parent keeps the component mounted.
  const [hasRead, setRead] = useState(false);
  // While saving runs, `busy` disables the button against a second press. After a failure the
  // notice appears and the customer can press again.
  const agreeing = useCommand(search.agree);
  // the privacy policy opens as another page, and the dialog would cover it
  const isInView = useFocused();
  // The comparison is strictly with false, so an undefined answer, for example, doesn't open the
  // dialog.
  return (
    <ModalSurface
      label={text.title}
      visible={isInView && search.hasAgreed === false}
      onClose={onClose}
      enter="fade"
      place="center"
      backdrop="rgba(0,0,0,0.6)"
    >
      <View style={styles.card}>
        <View style={styles.top}>
          <Text role="heading" style={[ui.heading, styles.title]}>
            {text.title}
          </Text>
          <Pressable role="button" aria-label={text.close} onPress={onClose} style={ui.iconButton}>
            <Image source={searchAssets.darkClose} style={styles.icon} />
          </Pressable>
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
          <Text style={ui.body}>{text.purpose}</Text>
          <Text style={ui.body}>{text.memory}</Text>
          <View style={styles.agreement}>
            <Check label={text.agree} checked={hasRead} onPress={() => setRead(!hasRead)} />
            <Text style={[ui.body, styles.sentence]}>
              {text.haveRead}
              <Text role="link" onPress={onPrivacy} style={styles.link}>
                {text.policy}
              </Text>
            </Text>
          </View>
        </ScrollView>
        {agreeing.failure && <Notice message={text.notSaved} style={styles.notice} />}
        <Action
          label={agreeing.busy ? text.saving : text.continue}
          disabled={!hasRead || agreeing.busy}
          onPress={() => void agreeing.run()}
        />
      </View>
    </ModalSurface>
  );
}

/**
 * English comes first, then Chinese. `haveRead` and `policy` are drawn as one sentence with the
 * link inside it, so the English `haveRead` must end with a space.
 */
const TEXTS = texts({
  close: ['Close photo search', '关闭拍照搜索'],
  title: ['About Photo Search', '关于拍照搜索'],
  purpose: [
    'Photograph a product or choose a photo to find similar items. In Scan product mode, hold your phone over a product to recognize it automatically. Photos are sent to our recognition service to analyse their visible characteristics.',
    '拍摄商品或选择照片以查找相似商品。在扫描商品模式下，将手机对准商品稍作停留即可自动识别。照片会发送至识别服务，用于分析商品的外观特征。',
  ],
  memory: [
    'We’ll remember your choice on this device. You can read the Privacy Policy at any time.',
    '此设备会记住你的同意记录。你可以随时查阅隐私政策。',
  ],
  agree: ['Agree to the Privacy Policy', '同意隐私政策'],
  haveRead: ['I have read and agree to the ', '我已阅读并同意'],
  policy: ['Privacy Policy', '隐私政策'],
  saving: ['Saving…', '正在保存…'],
  continue: ['Continue', '继续'],
  notSaved: ['Your choice couldn’t be saved. Please try again.', '无法保存同意记录，请重试。'],
});

/**
 * The card and its scroll area may both shrink, so on a low screen the text scrolls while the
 * title and the button stay in view. The negative margins of `top` take back part of the card's
 * padding around the close button: 20 - 8 leaves 12 above it, and 20 - 10 leaves 10 to its right.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    marginVertical: 24,
    marginHorizontal: 24,
    padding: 20,
    gap: 16,
    borderRadius: 16,
    backgroundColor: searchColors.surface,
  },
  top: { marginTop: -8, marginRight: -10, marginBottom: -8, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontSize: 18 },
  icon: { width: 20, height: 20 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 12 },
  agreement: { gap: 4, flexDirection: 'row' },
  sentence: { flex: 1, paddingTop: 6 },
  link: { textDecorationLine: 'underline' },
  notice: { margin: 0 },
});
