/*
 * Puts a form into a frame with a header, a body that follows the focused field and an optional
 * footer. `ShipmentFormPage` decides whether the frame opens in a modal surface or is drawn in
 * place, and `Panel` draws it in both cases. The body is a `FieldScroll`, which gives the fields
 * inside it the page they report their focus to. The same context tells a form that it was opened
 * from within another one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { FieldScroll, useIsInPage } from '@/ui/shipment/FieldScroll';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  title: string;
  /**
   * Called by the header's button and, in a modal, by the modal surface. The form has no open
   * state of its own, so the caller must stop rendering it.
   */
  onBack: () => void;
  children: ReactNode;
  /** Stays fixed below the scrolling content, above the keyboard. */
  footer?: ReactNode;
  /**
   * Read by screen readers for the back arrow and also for the cross of a sheet.
   */
  backLabel?: string;
  /**
   * Has no effect on a sheet, which has its own thin line below the header.
   */
  headerDivider?: boolean;
  contentBackground?: string;
  /** "page" and "sheet" open above the current screen. Use "screen" when the form is the route's own screen. */
  presentation?: 'page' | 'sheet' | 'screen';
  /**
   * Takes the place to the right of the title. A sheet doesn't show it, because its cross is
   * there.
   */
  headerAction?: ReactNode;
  /** Set to false when the children scroll themselves. */
  scroll?: boolean;
};

/** The frame of every form about addresses and shipments. It keeps the focused field above the keyboard. */
export function ShipmentFormPage({ presentation = 'page', onBack, ...props }: Props) {
  // Reads the context around this form, not the one its own `FieldScroll` provides. A form
  // rendered in another form's content gets a transparent backdrop, so that the screen isn't
  // darkened twice.
  const isAboveAnother = useIsInPage();
  // Nothing is opened above the screen here, so there is no backdrop, and the modal's keyboard
  // lifting doesn't apply.
  if (presentation === 'screen') return <Panel {...props} onBack={onBack} />;
  const isSheet = presentation === 'sheet';
  return (
    <ModalSurface
      label={props.title}
      visible
      onClose={onBack}
      enter="slide"
      place={isSheet ? 'bottom' : 'full'}
      backdrop={isAboveAnother ? 'transparent' : colors.sheetOverlay}
      liftWithKeyboard
    >
      <Panel {...props} isSheet={isSheet} onBack={onBack} />
    </ModalSurface>
  );
}

type PanelProps = Omit<Props, 'presentation'> & { isSheet?: boolean };

/**
 * A sheet has a handle, a cross on the right and a fixed height; a page has a back arrow on the
 * left and fills the space. Without an action, a page puts an empty view with the button's style
 * on the right, to balance the arrow beside the title.
 */
function Panel({
  title,
  onBack,
  children,
  footer,
  backLabel = 'Back',
  headerDivider = true,
  contentBackground,
  isSheet = false,
  headerAction,
  scroll = true,
}: PanelProps) {
  // The bottom inset is used once. With a footer, the footer takes it, but at least 16: an inset
  // of 34 gives 34, none gives 16. Without a footer, it becomes the space below the content. The
  // top inset matters only to a page, since a sheet doesn't reach the top.
  const { top, bottom } = useSafeAreaInsets();
  // A sheet takes 90% of the window, for example 720 of 800.
  const { height } = useWindowDimensions();
  return (
    <View
      testID="shipment-form-page"
      style={isSheet ? [styles.sheet, { height: height * 0.9 }] : [styles.page, { paddingTop: top }]}
    >
      {isSheet && <View style={styles.handle} />}
      <View style={[s.header, isSheet ? styles.sheetHeader : headerDivider && styles.divided]}>
        {!isSheet && <HeaderButton icon="arrow-back-ios-new" label={backLabel} onPress={onBack} />}
        <FittedText
          role="heading"
          {...oneLineTitle}
          style={[s.headerTitle, (isSheet || headerAction !== undefined) && styles.leftTitle]}
        >
          {title}
        </FittedText>
        {isSheet ? (
          <HeaderButton icon="close" label={backLabel} onPress={onBack} />
        ) : (
          (headerAction ?? <View style={s.iconButton} />)
        )}
      </View>
      <FieldScroll scroll={scroll} room={footer ? 0 : bottom} style={{ backgroundColor: contentBackground }}>
        {children}
      </FieldScroll>
      {footer && (
        <View style={[styles.footer, isSheet && styles.sheetFooter, { paddingBottom: Math.max(16, bottom) }]}>{footer}</View>
      )}
    </View>
  );
}

type HeaderButtonProps = { icon: 'arrow-back-ios-new' | 'close'; label: string; onPress: () => void };

/**
 * The icon has no text, so the label is what a screen reader says.
 */
const HeaderButton = ({ icon, label, onPress }: HeaderButtonProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={s.iconButton}>
    <MaterialIcon name={icon} size={20} color={colors.ink} />
  </Pressable>
);

/**
 * The sheet cuts off its content at the rounded top corners with `overflow`.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.surface },
  sheet: {
    flexShrink: 1,
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.surface,
  },
  handle: { width: 36, height: 4, marginTop: 10, alignSelf: 'center', borderRadius: 2, backgroundColor: colors.border },
  sheetHeader: { minHeight: 56, paddingLeft: 20, borderBottomWidth: 1, borderBottomColor: colors.canvas },
  divided: { minHeight: 52, borderBottomWidth: 8, borderBottomColor: colors.canvas },
  leftTitle: { textAlign: 'left' },
  footer: { paddingTop: 12, paddingHorizontal: 16, backgroundColor: colors.surface },
  sheetFooter: { borderTopWidth: 1, borderTopColor: colors.border },
});
