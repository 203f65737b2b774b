import { createContext, type ReactNode, type Ref, use, useImperativeHandle, useRef } from 'react';
import {
  type HostInstance,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  useWindowDimensions,
  View,
  type ViewInstance,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  title: string;
  onBack: () => void;
  children: ReactNode;
  /** Stays fixed below the scrolling content, above the keyboard. */
  footer?: ReactNode;
  backLabel?: string;
  headerDivider?: boolean;
  contentBackground?: string;
  /** "page" and "sheet" open above the current screen. Use "screen" when the form is the route's own screen. */
  presentation?: 'page' | 'sheet' | 'screen';
  headerAction?: ReactNode;
  /** Set to false when the children scroll themselves. */
  scroll?: boolean;
};

/** The frame of every form about addresses and shipments. It keeps the focused field above the keyboard. */
export function ShipmentFormPage({ presentation = 'page', onBack, ...props }: Props) {
  const isAboveAnother = use(FieldsContext) !== OUTSIDE;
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
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const { bodyRef, scrollerRef, onScroll, onLayout, fields } = useVisibleField();
  const room = { paddingBottom: footer ? 0 : bottom };
  return (
    <View
      testID="shipment-form-page"
      style={isSheet ? [styles.sheet, { height: height * 0.9 }] : [styles.page, { paddingTop: top }]}
    >
      {isSheet && <View style={styles.handle} />}
      <View style={[s.header, isSheet ? styles.sheetHeader : headerDivider && styles.divided]}>
        {!isSheet && <HeaderButton icon="arrow-back-ios-new" label={backLabel} onPress={onBack} />}
        <Text role="heading" style={[s.headerTitle, (isSheet || headerAction !== undefined) && styles.leftTitle]}>
          {title}
        </Text>
        {isSheet ? (
          <HeaderButton icon="close" label={backLabel} onPress={onBack} />
        ) : (
          (headerAction ?? <View style={s.iconButton} />)
        )}
      </View>
      <FieldsContext value={fields}>
        <View ref={bodyRef} onLayout={onLayout} style={[styles.body, { backgroundColor: contentBackground }, !scroll && room]}>
          {scroll ? (
            <ScrollView
              ref={scrollerRef}
              showsVerticalScrollIndicator={false}
              keyboardShouldPersistTaps="handled"
              scrollEventThrottle={16}
              onScroll={onScroll}
              contentContainerStyle={room}
            >
              {children}
            </ScrollView>
          ) : (
            children
          )}
        </View>
      </FieldsContext>
      {footer && (
        <View style={[styles.footer, isSheet && styles.sheetFooter, { paddingBottom: Math.max(16, bottom) }]}>{footer}</View>
      )}
    </View>
  );
}

type HeaderButtonProps = { icon: 'arrow-back-ios-new' | 'close'; label: string; onPress: () => void };

const HeaderButton = ({ icon, label, onPress }: HeaderButtonProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={s.iconButton}>
    <MaterialIcon name={icon} size={20} color={colors.ink} />
  </Pressable>
);

type Fields = {
  /** Called with the field that has the focus, or null. */
  focused(field: HostInstance | null): void;
  /** Scrolls to a field that can't get the focus. */
  reveal(field: HostInstance): void;
};

const OUTSIDE: Fields = { focused() {}, reveal() {} };
const FieldsContext = createContext(OUTSIDE);

/** The page that contains a field. Without one, its functions do nothing. */
export const useFormPage = (): Fields => use(FieldsContext);

/** A text field that its page keeps visible. */
export function ShipmentFormTextInput({ ref, onFocus, onBlur, ...input }: TextInputProps & { ref?: Ref<TextInputInstance> }) {
  const page = useFormPage();
  const own = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => own.current!, []);
  return (
    <TextInput
      {...input}
      ref={own}
      onFocus={(event) => {
        page.focused(own.current);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        page.focused(null);
        onBlur?.(event);
      }}
    />
  );
}

/** The distance between a field and the edge of the scrolling area. */
const SPACE = 16;

/** Scrolls to the focused field again whenever the keyboard makes the page smaller. */
function useVisibleField() {
  const bodyRef = useRef<ViewInstance>(null);
  const scrollerRef = useRef<ScrollViewInstance>(null);
  const offset = useRef(0);
  const inFocus = useRef<HostInstance>(null);

  const reveal = (field: HostInstance, isWanted = () => true) => {
    requestAnimationFrame(() => {
      bodyRef.current?.measureInWindow((_x, bodyTop, _width, bodyHeight) => {
        field.measureInWindow((_left, top, _fieldWidth, height) => {
          const below = top + height + SPACE - (bodyTop + bodyHeight);
          const above = bodyTop + SPACE - top;
          const distance = below > 0 ? below : above > 0 ? -above : 0;
          if (distance && isWanted()) scrollerRef.current?.scrollTo({ y: offset.current + distance, animated: true });
        });
      });
    });
  };

  const revealFocused = () => {
    const field = inFocus.current;
    if (field) reveal(field, () => inFocus.current === field);
  };

  return {
    bodyRef,
    scrollerRef,
    onLayout: revealFocused,
    onScroll: (event: { nativeEvent: { contentOffset: { y: number } } }) => {
      offset.current = event.nativeEvent.contentOffset.y;
    },
    fields: {
      focused(field: HostInstance | null) {
        inFocus.current = field;
        revealFocused();
      },
      reveal: (field: HostInstance) => reveal(field),
    },
  };
}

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
  body: { flex: 1 },
  footer: { paddingTop: 12, paddingHorizontal: 16, backgroundColor: colors.surface },
  sheetFooter: { borderTopWidth: 1, borderTopColor: colors.border },
});
