import {
  createContext,
  type ReactNode,
  type Ref,
  type RefObject,
  use,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  type HostInstance,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import type { Scroller } from '@/ui/brand/VelmoraList';
import { focusSoon } from '@/ui/focusSoon';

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

export const useIsInPage = (): boolean => use(FieldsContext) !== OUTSIDE;

type Props = {
  children: ReactNode;
  /** Set to false when the children scroll themselves. */
  scroll?: boolean;
  /** The `scroller` of a `VelmoraList` that is the child. */
  list?: RefObject<Scroller | null>;
  /** The space below the content. */
  room?: number;
  style?: StyleProp<ViewStyle>;
};

/** The body of a page with fields. It keeps the focused field above the keyboard. */
export function FieldScroll({ children, list, scroll = !list, room = 0, style }: Props) {
  const { bodyRef, scrollerRef, onScroll, onLayout, fields } = useVisibleField(list);
  const below = { paddingBottom: room };
  return (
    <FieldsContext value={fields}>
      <View ref={bodyRef} onLayout={onLayout} style={[styles.body, !scroll && below, style]}>
        {scroll ? (
          <ScrollView
            ref={scrollerRef}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            scrollEventThrottle={16}
            onScroll={onScroll}
            contentContainerStyle={below}
          >
            {children}
          </ScrollView>
        ) : (
          children
        )}
      </View>
    </FieldsContext>
  );
}

/** Scrolls to its content as soon as `when` is true, because the customer would not look for it below the edge. */
export function Revealed({ when, children }: { when: boolean; children: ReactNode }) {
  const page = useFormPage();
  const content = useRef<ViewInstance>(null);
  const reveal = useEffectEvent(() => content.current && page.reveal(content.current));
  useEffect(() => {
    if (when) reveal();
  }, [when]);
  return <View ref={content}>{children}</View>;
}

/** The `ref` of a text field that gets the focus as soon as `when` is true. */
export function useFocusWhen(when: boolean) {
  const field = useRef<TextInputInstance>(null);
  useEffect(() => (when ? focusSoon(field) : undefined), [when]);
  return field;
}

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

/** The distance between a field and the edge of the scrolling area, so that its label and its error are visible too. */
const SPACE = 48;

/** Scrolls to the focused field again whenever the keyboard makes the page smaller. */
function useVisibleField(list: Props['list']) {
  const bodyRef = useRef<ViewInstance>(null);
  const scrollerRef = useRef<ScrollViewInstance>(null);
  const offset = useRef(0);
  const inFocus = useRef<HostInstance>(null);

  const scrollBy = (distance: number) => {
    if (list) list.current?.scrollBy(distance);
    else scrollerRef.current?.scrollTo({ y: offset.current + distance, animated: true });
  };

  const reveal = (field: HostInstance, isWanted = () => true) => {
    requestAnimationFrame(() => {
      bodyRef.current?.measureInWindow((_x, bodyTop, _width, bodyHeight) => {
        field.measureInWindow((_left, top, _fieldWidth, height) => {
          const below = top + height + SPACE - (bodyTop + bodyHeight);
          const above = bodyTop + SPACE - top;
          const distance = below > 0 ? below : above > 0 ? -above : 0;
          if (distance && isWanted()) scrollBy(distance);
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

const styles = StyleSheet.create({ body: { flex: 1 } });
