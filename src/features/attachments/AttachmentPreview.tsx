/*
 * Draws one attached photo over the whole screen, and the small button that asks for it. The two
 * share no state: the button hands the photo's `uri` to `onShow`, and a parent that keeps it can
 * pass it to the preview. An empty `uri` means closed, so the parent closes the preview by setting
 * it back to ''.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import type { CommerceAttachment } from '@/features/attachments/commerceAttachments';
import { Image } from '@/platform/image';
import { commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = { uri: string; onClose: () => void };

/** Shows an attached photo on the whole screen. */
export function AttachmentPreview({ uri, onClose }: Props) {
  const text = useTexts(TEXTS);
  // The surface covers the full screen, so the close button has to start below the top inset,
  // where a notch or status bar can't cover it.
  const { top } = useSafeAreaInsets();
  return (
    <ModalSurface
      label={text.preview}
      visible={uri !== ''}
      onClose={onClose}
      enter="fade"
      place="full"
      backdrop="rgba(0,0,0,0.95)"
    >
      <View style={styles.page}>
        <Image source={uri} contentFit="contain" style={styles.photo} />
        <Pressable role="button" aria-label={text.close} onPress={onClose} style={[styles.close, { top }]}>
          <Text style={styles.sign}>×</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

type ButtonProps = {
  photo: CommerceAttachment;
  onShow: (uri: string) => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A small photo that opens the large one, as soon as it is loaded. */
export function PreviewButton({ photo, onShow, style, children }: ButtonProps) {
  const text = useTexts(TEXTS);
  const { uri, status } = photo;
  // A picked photo has its `uri` while it is still uploading, so the status is checked as well. A
  // photo loaded by id has an empty `uri` until its bytes arrive.
  const isShown = status === 'ready' && uri !== '';
  return (
    <Pressable role="button" aria-label={text.preview} disabled={!isShown} onPress={() => onShow(uri)} style={style}>
      {children}
    </Pressable>
  );
}

const TEXTS = texts({
  close: ['Close preview', '关闭预览'],
  preview: ['Preview attachment', '预览附件'],
});

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  photo: { width: '100%', height: '80%' },
  close: { position: 'absolute', right: 8, width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  sign: { ...commerceFonts.regular, fontSize: 28, lineHeight: 36, color: 'white' },
});
