import { createContext, type ReactNode, startTransition, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Modal, Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFocused } from '@/ui/hooks/useFocused';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { OpenedAt, Pressable } from '@/ui/Pressable';

type Props = {
  visible: boolean;
  /** The name of the dialog in a browser. A phone reads its heading. */
  label: string;
  /** Called for every way of closing: a press beside the panel, the back button, Escape. */
  onClose(): void;
  /** Called when the closing animation has ended. */
  onClosed?(): void;
  enter: 'slide' | 'fade';
  place: 'bottom' | 'center' | 'full';
  backdrop: string;
  /** What screen readers call the area beside the panel, which closes it. Without it, they skip that area. */
  backdropLabel?: string;
  liftWithKeyboard?: boolean;
  /**
   * The panel, with its own background and its own space for the bottom safe area. To make it scroll when it is too
   * high, give it `flexShrink: 1` and put a ScrollView inside.
   */
  children: ReactNode;
};

/** The base of every sheet and dialog. While another page covers its own, it is hidden. */
export function ModalSurface({ onClosed, ...props }: Props) {
  const isPageInView = useFocused();
  const isOuterOpen = use(IsOpen);
  const [mounted, setMounted] = useState(props.visible);
  if (props.visible && !mounted) setMounted(true);
  const leave = () => {
    setMounted(false);
    onClosed?.();
  };
  // Mounted again at each opening, so that it lies above everything that is already open.
  return isOuterOpen && mounted && (isPageInView || !props.visible) && <Surface {...props} onClosed={leave} />;
}

/** Whether the dialog around a component is open. True outside dialogs. */
const IsOpen = createContext(true);

/**
 * A dialog inside another one waits for it. React creates the inner one first, and Android shows dialogs in the order in
 * which they were created: the outer one would cover it. A deferred value would wait only once, however deep they lie.
 */
function OneAfterAnother({ children }: { children: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => startTransition(() => setIsOpen(true)), []);
  return <IsOpen value={isOpen}>{children}</IsOpen>;
}

function Surface({ visible, onClose, onClosed, enter, place, backdrop, ...props }: Props & { onClosed(): void }) {
  const progress = useProgress(visible, onClosed);
  const { paddingTop, paddingBottom } = useSpaceAround(place, props.liftWithKeyboard);
  const [height, setHeight] = useState(useWindowDimensions().height);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height + paddingBottom, 0] });
  const entering = { fade: { opacity: progress }, slide: { transform: [{ translateY }] } }[enter];

  // Callers often clear the content when they close. The last content stays visible while the panel closes.
  const [shown, setShown] = useState(props.children);
  if (visible && shown !== props.children) setShown(props.children);

  const openedAt = useRef(Infinity);
  useEffect(() => {
    openedAt.current = performance.now();
  }, []);
  const close = () => {
    if (visible) onClose();
  };

  return (
    <Modal aria-label={props.label} transparent statusBarTranslucent navigationBarTranslucent onRequestClose={close}>
      <OpenedAt value={openedAt}>
        {/* In a browser the surface gets the focus. Otherwise the first button would get it, with a frame around it. */}
        <View
          aria-modal
          tabIndex={-1}
          style={[styles.window, visible ? styles.open : styles.leaving, { paddingTop, paddingBottom }]}
        >
          <Animated.View
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
            style={[styles.open, styles[place], entering]}
          >
            <OneAfterAnother>{visible ? props.children : shown}</OneAfterAnother>
          </Animated.View>
          {/* Placed after the panel, so that keyboard and screen reader start with the panel. */}
          <Animated.View style={[styles.backdrop, { backgroundColor: backdrop, opacity: progress }]}>
            <Pressable
              role="button"
              aria-label={props.backdropLabel}
              aria-hidden={!props.backdropLabel}
              tabIndex={props.backdropLabel ? 0 : -1}
              onPress={close}
              style={styles.beside}
            />
          </Animated.View>
        </View>
      </OpenedAt>
    </Modal>
  );
}

/** The progress of the opening, from 0 (hidden) to 1 (open). */
function useProgress(visible: boolean, onClosed: () => void): Animated.Value {
  const reduced = useReducedMotion();
  const [progress] = useState(() => new Animated.Value(0));
  const closed = useEffectEvent(onClosed);
  useEffect(() => {
    const animation = Animated.timing(progress, {
      toValue: visible ? 1 : 0,
      duration: reduced ? 0 : 250,
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start(({ finished }) => finished && !visible && closed());
    return () => animation.stop();
  }, [visible, reduced, progress]);
  return progress;
}

/**
 * The space around the panel: the safe area, a strip above a sheet that can be pressed, and the keyboard if the panel
 * moves up with it.
 */
function useSpaceAround(place: Props['place'], liftWithKeyboard = false) {
  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardSpace();
  const room = {
    bottom: { paddingTop: top + 24, paddingBottom: 0 },
    center: { paddingTop: top, paddingBottom: bottom },
    full: { paddingTop: 0, paddingBottom: 0 },
  }[place];
  return liftWithKeyboard && keyboard > 0 ? { ...room, paddingBottom: keyboard } : room;
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end', outlineStyle: 'solid', outlineWidth: 0 },
  open: { pointerEvents: 'box-none' },
  leaving: { pointerEvents: 'none' },
  backdrop: { ...StyleSheet.absoluteFill, zIndex: -1 },
  beside: { flex: 1 },
  bottom: { flexShrink: 1 },
  center: { flexShrink: 1, marginVertical: 'auto' },
  full: { flex: 1 },
});
