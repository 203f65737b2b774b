/*
 * Draws a sheet that slides up from the bottom, with a header, the caller's content and a footer.
 * It keeps no open state of its own: `onClose` only asks the parent, which closes the sheet by no
 * longer rendering it. The footer holds either the caller's own node or a single button.
 */
import type { ReactNode } from 'react';
import {
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * Without a `footer`, pass `actionLabel` too: it is both the text of the button and its name for
 * screen readers, and the types do not ask for it.
 */
type Props = {
  title: string;
  /** The label of the button. Not used when there is a `footer`. */
  actionLabel?: string;
  closeLabel: string;
  /**
   * The least height in points. A larger title can still make the header grow.
   */
  headerHeight?: number;
  titleStyle?: StyleProp<TextStyle>;
  compact?: boolean;
  /** In points, or a percentage of the window. */
  height?: number | `${number}%`;
  /** Put it into a `SheetBody`, so that it scrolls when it is too long. */
  children?: ReactNode;
  /**
   * Replaces the button unless it is null or undefined. With `false` the footer stays, but empty.
   */
  footer?: ReactNode;
  /**
   * Applied last, so a `paddingBottom` in here replaces the one that keeps clear of the safe area.
   */
  footerStyle?: StyleProp<ViewStyle>;
  backdropColor?: string;
  onClose: () => void;
  /**
   * Called instead of `onClose`, not before it, so a handler that should also close the sheet must
   * do so itself.
   */
  onAction?: () => void;
  avoidKeyboard?: boolean;
};

/** It is open as long as it is rendered. */
export function WarehouseDetailSheet({
  title,
  actionLabel,
  closeLabel,
  headerHeight = 72,
  titleStyle,
  compact = false,
  height = '80%',
  children,
  footer,
  footerStyle,
  backdropColor = warehouseColors.sheetOverlay,
  onClose,
  onAction = onClose,
  avoidKeyboard = false,
}: Props) {
  // The footer takes the larger of this inset and 16: an inset of 34 gives 34, and 0 gives 16.
  const { bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  // `parseFloat` stops at the percent sign, so '80%' of a window 800 points high becomes 640. The
  // hook draws the sheet again when the window changes size, which keeps the share right.
  const points: DimensionValue = typeof height === 'number' ? height : (window.height * parseFloat(height)) / 100;
  return (
    <ModalSurface
      label={title}
      visible
      onClose={onClose}
      enter="slide"
      place="bottom"
      backdrop={backdropColor}
      backdropLabel={closeLabel}
      liftWithKeyboard={avoidKeyboard}
    >
      <View style={[styles.sheet, { height: points }]}>
        <View style={[styles.header, { minHeight: headerHeight }, compact && styles.compactHeader]}>
          <View style={styles.handle} />
          <FittedText role="heading" {...oneLineTitle} style={[styles.title, compact && styles.compactTitle, titleStyle]}>
            {title}
          </FittedText>
        </View>
        {children}
        <View style={[styles.footer, { paddingBottom: Math.max(16, bottom) }, footerStyle]}>
          {footer ?? (
            <Pressable role="button" aria-label={actionLabel} onPress={onAction} style={styles.action}>
              <Text style={styles.actionText}>{actionLabel}</Text>
            </Pressable>
          )}
        </View>
      </View>
    </ModalSurface>
  );
}

/**
 * `flexShrink` lets the sheet become lower than its set height when there is less room. The
 * automatic margin pushes the footer to the bottom under short content, and the handle is
 * positioned absolutely so that it does not move the title.
 */
const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: warehouseColors.surface,
    boxShadow: '0 0 24px rgba(34,34,34,0.16)',
  },
  header: {
    paddingTop: 16,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: warehouseColors.canvas,
  },
  compactHeader: { borderBottomWidth: 0 },
  handle: {
    position: 'absolute',
    top: 12,
    width: 36,
    height: 4,
    borderRadius: 2,
    backgroundColor: warehouseColors.border,
  },
  title: { ...warehouseFonts.medium, fontSize: 18, lineHeight: 24, color: warehouseColors.ink },
  compactTitle: { ...warehouseFonts.semibold },
  footer: { marginTop: 'auto', paddingTop: 16, paddingHorizontal: 16 },
  action: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: warehouseColors.accent,
  },
  actionText: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: warehouseColors.ink },
});
