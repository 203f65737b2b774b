/*
 * Lays out a panel at the bottom of the screen, with a title, free content and an optional footer.
 * `ModalSurface` handles showing, sliding and the backdrop, and the parent decides through
 * `visible` when the sheet is open. The backdrop and the header both lead to `onClose`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useAuthInsets } from '@/features/auth/kit/layout';
import { authColors, authFonts } from '@/features/auth/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = {
  visible: boolean;
  title: string;
  onClose: () => void;
  /** They must scroll themselves if they can be long. */
  children: ReactNode;
  footer?: ReactNode;
  /**
   * The preferred height. The window can reduce it.
   */
  height?: number;
  /** The colour behind the sheet. With `authColors.scrim`, the page below is visible. */
  backdrop?: string;
};

export function AuthSheet({ visible, title, onClose, children, footer, height = 700, backdrop = authColors.ink }: Props) {
  const window = useWindowDimensions();
  const { bottom } = useAuthInsets();
  // The panel takes at most 94% of the window: with 600 it is 564 high, with 800 it keeps the
  // default of 700. The bottom inset is part of that height. The whole header closes the sheet,
  // not just the handle.
  return (
    <ModalSurface
      label={title}
      visible={visible}
      onClose={onClose}
      enter="slide"
      place="bottom"
      backdrop={backdrop}
      backdropLabel="Dismiss dialog"
      liftWithKeyboard
    >
      <View style={[styles.panel, { height: Math.min(height, window.height * 0.94), paddingBottom: bottom }]}>
        <Pressable role="button" aria-label={`Close ${title}`} onPress={onClose} style={styles.header}>
          <View style={styles.handle} />
          <Text style={styles.title}>{title}</Text>
        </Pressable>
        {children}
        {footer && <View style={styles.footer}>{footer}</View>}
      </View>
    </ModalSurface>
  );
}

/**
 * The panel clips what does not fit, so long content needs its own scrolling to remain reachable.
 */
const styles = StyleSheet.create({
  panel: {
    width: '100%',
    maxWidth: 600,
    flexShrink: 1,
    alignSelf: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: authColors.surface,
  },
  header: { paddingTop: 12, paddingBottom: 16, gap: 16, alignItems: 'center' },
  handle: { width: 35, height: 5, borderRadius: 3, backgroundColor: authColors.disabled },
  title: { ...authFonts.medium, fontSize: 18, lineHeight: 23, color: authColors.ink, textAlign: 'center' },
  footer: { paddingTop: 8, paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: '#F5F5F5' },
});
