/*
 * Shows a titled panel in a modal surface, as a sheet at the bottom, a full page or a dialog in
 * the center. `presentation` decides the size, the animation, the place and which button closes
 * the panel. Only the body between the header and the footer scrolls. The panel doesn't close
 * itself: each way out calls `onClose`, and the caller then stops rendering it.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * Also the label of the modal surface.
   */
  title: string;
  onClose: () => void;
  children?: ReactNode;
  /** Stays fixed below the scrolling content. */
  footer?: ReactNode;
  closeLabel?: string;
  /**
   * A sheet and a page slide in, while a dialog fades in.
   */
  presentation?: 'sheet' | 'page' | 'dialog';
  /** A fraction of the window's height. */
  height?: number;
  /**
   * Has no effect on a page, which keeps its back arrow. An empty view stays in the button's
   * place, so the title doesn't move.
   */
  hideCloseButton?: boolean;
  headerMinHeight?: number;
  /**
   * Applies only while the panel scrolls its children itself.
   */
  bodyGap?: number;
  /** Set to false when the children scroll themselves. */
  scroll?: boolean;
};

/** It is open as long as it is rendered. */
export function ShipmentSheet({
  title,
  onClose,
  children,
  footer,
  closeLabel = 'Close',
  presentation = 'sheet',
  height = 0.8,
  hideCloseButton = false,
  headerMinHeight = 44,
  bodyGap = 16,
  scroll = true,
}: Props) {
  // Only a page reaches the top of the screen and needs the top inset. The bottom padding is the
  // larger of 16 and the inset, so an inset of 34 isn't added to the 16.
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const isPage = presentation === 'page';
  const isDialog = presentation === 'dialog';
  // A sheet has this height even with little content: a window of 800 gives 640 by default. A
  // dialog is as high as its content, up to 80% of the window, and ignores `height`. A page fills
  // the surface.
  const size = {
    sheet: { height: window.height * height },
    page: { flex: 1, paddingTop: top },
    dialog: { maxHeight: window.height * 0.8 },
  }[presentation];

  return (
    <ModalSurface
      label={title}
      visible
      onClose={onClose}
      enter={isDialog ? 'fade' : 'slide'}
      place={({ sheet: 'bottom', page: 'full', dialog: 'center' } as const)[presentation]}
      backdrop="rgba(0,0,0,0.32)"
      liftWithKeyboard
    >
      <View
        style={[styles.panel, isPage && styles.page, isDialog && styles.dialog, size, { paddingBottom: Math.max(16, bottom) }]}
      >
        {presentation === 'sheet' && <View style={styles.handle} />}
        <View style={[s.header, { minHeight: headerMinHeight }]}>
          {isPage ? (
            <HeaderButton icon="arrow-back-ios-new" label={closeLabel} onPress={onClose} />
          ) : (
            <View style={s.iconButton} />
          )}
          <Text role="heading" style={s.headerTitle}>
            {title}
          </Text>
          {isPage || hideCloseButton ? (
            <View style={s.iconButton} />
          ) : (
            <HeaderButton icon="close" label={closeLabel} onPress={onClose} />
          )}
        </View>
        {scroll ? (
          <ScrollView
            keyboardShouldPersistTaps="handled"
            style={styles.scroll}
            contentContainerStyle={[styles.body, { gap: bodyGap }]}
          >
            {children}
          </ScrollView>
        ) : (
          children
        )}
        {footer && <View style={styles.footer}>{footer}</View>}
      </View>
    </ModalSurface>
  );
}

type HeaderButtonProps = { icon: MaterialIconName; label: string; onPress: () => void };

/**
 * An arrow on the left for a page, a cross on the right for the others. Both call the same
 * `onClose`.
 */
const HeaderButton = ({ icon, label, onPress }: HeaderButtonProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={s.iconButton}>
    <MaterialIcon name={icon} size={20} color={colors.ink} />
  </Pressable>
);

/**
 * `page` and `dialog` come after `panel` in the style list and replace parts of it: a page loses
 * the rounded corners, and a dialog is narrower and also rounded at the bottom. `scroll` may
 * shrink, so that long content doesn't push the footer out of the panel.
 */
const styles = StyleSheet.create({
  panel: {
    flexShrink: 1,
    width: '100%',
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.surface,
  },
  page: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  dialog: { width: '90%', paddingTop: 8, alignSelf: 'center', borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  handle: {
    width: 36,
    height: 4,
    marginTop: 10,
    marginBottom: 4,
    alignSelf: 'center',
    borderRadius: 2,
    backgroundColor: colors.border,
  },
  scroll: { flexShrink: 1 },
  body: { padding: 16, paddingBottom: 30 },
  footer: {
    paddingTop: 16,
    paddingHorizontal: 16,
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
});
