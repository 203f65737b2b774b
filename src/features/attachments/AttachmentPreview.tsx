import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CommerceAttachment } from '@/features/attachments/commerceAttachments';
import { Image } from '@/platform/image';
import { commerceFonts } from '@/ui/commerce/tokens';
import { ModalSurface } from '@/ui/ModalSurface';

type Props = { uri: string; zh: boolean; onClose: () => void };

/** An attached photo on the whole screen, while there is one to show. */
export function AttachmentPreview({ uri, zh, onClose }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <ModalSurface visible={uri !== ''} onClose={onClose} enter="fade" place="full" backdrop="rgba(0,0,0,0.95)">
      <View style={styles.page}>
        <Image source={uri} contentFit="contain" style={styles.photo} />
        <Pressable
          role="button"
          aria-label={zh ? '关闭预览' : 'Close preview'}
          onPress={onClose}
          style={[styles.close, { top }]}
        >
          <Text style={styles.sign}>×</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

type ButtonProps = {
  photo: CommerceAttachment;
  zh: boolean;
  onShow: (uri: string) => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A small picture that opens the large one, once there is one. */
export function PreviewButton({ photo, zh, onShow, style, children }: ButtonProps) {
  const { uri, status } = photo;
  const isShown = status === 'ready' && uri !== '';
  return (
    <Pressable
      role="button"
      aria-label={zh ? '预览附件' : 'Preview attachment'}
      aria-disabled={!isShown}
      disabled={!isShown}
      onPress={() => onShow(uri)}
      style={style}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  photo: { width: '100%', height: '80%' },
  close: { position: 'absolute', right: 8, width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  sign: { ...commerceFonts.regular, fontSize: 28, lineHeight: 36, color: 'white' },
});
