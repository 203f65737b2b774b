/*
 * A panel that slides up from the bottom edge over a page. `Sheet` works out how tall the panel
 * may be and leaves the animation, the backdrop and closing to `ModalSurface`; `Content` fills it
 * with a handle, title, pinned part, body and footer. The parent owns `visible`: the handle only
 * calls `onClose`, and the sheet stays open until the parent changes that value. When space runs
 * out, the scrolling body shrinks and the other parts keep their place.
 */
import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, Text, type TextStyle, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = {
  visible: boolean;
  title?: string;
  /** The name for screen readers of a sheet without a title. */
  label?: string;
  onClose: () => void;
  /** Called when the closing animation has ended. */
  onClosed?: () => void;
  children: ReactNode;
  footer?: ReactNode;
  /** Set to false when the children scroll themselves. */
  scroll?: boolean;
  height?: number;
  avoidKeyboard?: boolean;
  /** Stays fixed above the scrolling content. */
  pinned?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
  compactHeading?: boolean;
  backdropLabel?: string;
};

export function Sheet(props: Props) {
  const {
    visible,
    onClose,
    onClosed,
    avoidKeyboard = false,
    height,
    backdropLabel = 'Close overlay',
    label = '',
    ...content
  } = props;
  const room = useAvailableHeight(avoidKeyboard);
  // Never taller than 700, even on a tablet. A window of 800 with 50 at the top leaves 726, so the
  // limit is 700; with a keyboard of 300 to avoid, it is 426.
  const maxHeight = Math.min(700, room.available);
  // Without a `height` the sheet is as tall as its content, up to the limit. A given height is cut
  // to the limit too: 500 becomes 426 in the case above.
  const size = { height: height ? Math.min(height, maxHeight) : undefined, maxHeight, paddingBottom: room.below };
  return (
    <ModalSurface
      label={content.title ?? label}
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      enter="slide"
      place="bottom"
      backdrop={commerceColors.overlay}
      backdropLabel={backdropLabel}
      liftWithKeyboard={avoidKeyboard}
    >
      <View style={[styles.sheet, size]}>
        <Content {...content} hasFixedHeight={height !== undefined} onClose={onClose} />
      </View>
    </ModalSurface>
  );
}

/**
 * Leaves out what `Sheet` uses up itself. `onClose` stays in, because both need it: `Sheet` takes
 * it from the props and passes it on again by hand.
 */
type ContentProps = Omit<Props, 'visible' | 'label' | 'onClosed' | 'avoidKeyboard' | 'height' | 'backdropLabel'> & {
  hasFixedHeight: boolean;
};

function Content({
  title,
  onClose,
  children,
  footer,
  scroll = true,
  pinned,
  titleStyle,
  compactHeading = false,
  hasFixedHeight,
}: ContentProps) {
  // The pinned part and the footer are outside the `ScrollView`, so they stay in view while the
  // body scrolls. With `scroll` off, the children stand directly in the sheet and get none of the
  // body’s styles, so they must fit themselves to the height. “handled” lets a button in the body
  // react to the first tap while the keyboard is open.
  return (
    <>
      <Pressable
        role="button"
        aria-label="Close"
        onPress={onClose}
        style={[styles.handleTouch, compactHeading && styles.compactHandle]}
      >
        <View style={styles.handle} />
      </Pressable>
      {title && (
        <Text role="heading" style={[styles.title, compactHeading && styles.compactTitle, titleStyle]}>
          {title}
        </Text>
      )}
      {pinned}
      {scroll ? (
        <ScrollView
          style={[styles.body, hasFixedHeight && styles.filling]}
          contentContainerStyle={styles.scrolled}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={!compactHeading}
        >
          {children}
        </ScrollView>
      ) : (
        children
      )}
      {footer}
    </>
  );
}

/** The space that the sheet can use, above the keyboard if `avoidKeyboard` is set. */
function useAvailableHeight(avoidKeyboard: boolean) {
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  // Hooks must run on every render, so the keyboard is measured even when the next line ignores
  // it.
  const keyboard = useKeyboardSpace();
  const lift = avoidKeyboard ? keyboard : 0;
  // At least 160 remains, however little room there is: a window of 360 with a keyboard of 220
  // would leave 116. A sheet above the keyboard needs no space for the phone’s bottom edge;
  // otherwise it gets the inset, or 12 on phones where that is 0.
  return { available: Math.max(160, height - top - 24 - lift), below: lift > 0 ? 0 : bottom || 12 };
}

/**
 * `overflow` cuts the content off at the rounded corners. The body may shrink but doesn’t grow, so
 * a short sheet stays short; only a fixed height adds `filling`.
 */
const styles = StyleSheet.create({
  sheet: {
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: commerceColors.surface,
  },
  handleTouch: { height: 26, alignItems: 'center', justifyContent: 'center' },
  compactHandle: { height: 18 },
  handle: { width: 36, height: 4, borderRadius: 2, backgroundColor: commerceColors.border },
  title: {
    paddingHorizontal: 16,
    paddingBottom: 12,
    ...commerceFonts.medium,
    fontSize: 18,
    lineHeight: 24,
    color: commerceColors.ink,
    textAlign: 'center',
  },
  compactTitle: { paddingBottom: 4 },
  body: { flexGrow: 0, flexShrink: 1 },
  // keeps the footer at the bottom edge when the content is short
  filling: { flexGrow: 1 },
  scrolled: { paddingBottom: 16 },
});
