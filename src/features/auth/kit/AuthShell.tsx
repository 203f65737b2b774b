/*
 * Frames a page with a toolbar, scrolling content and an optional footer that stays above the
 * keyboard. The keyboard's height becomes padding below the frame, so everything else shares the
 * space that is left. If that is too little, the footer moves into the scrolling content. Children
 * reach the scroll view through a context.
 */
import { createContext, type ReactNode, type RefObject, use, useRef } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { AuthIcon } from '@/features/auth/kit/controls';
import { useAuthInsets } from '@/features/auth/kit/layout';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { Pressable } from '@/ui/Pressable';

type Props = {
  children: ReactNode;
  /** Stays fixed below the scrolling content, above the keyboard. */
  footer?: ReactNode;
  onBack?: () => void;
  onClose?: () => void;
  /** Replaces the close button. */
  right?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  background?: string;
};

const MIN_HEIGHT = 420;

/**
 * Carries the ref and not the view, which does not exist yet during the first render.
 */
const Scrolling = createContext<RefObject<ScrollViewInstance | null> | null>(null);

/** Lets a child scroll the page, for example to stay visible above the keyboard. */
export function useScrollTo(): (y: number) => void {
  // Outside the content of an `AuthShell` this is null, and scrolling does nothing. That includes
  // the footer.
  const view = use(Scrolling);
  return (y) => view?.current?.scrollTo({ y });
}

/** The frame of all sign-in and onboarding pages. */
export function AuthShell({ children, footer, contentStyle, background = authColors.surface, ...toolbar }: Props) {
  const { top, bottom } = useAuthInsets();
  const keyboard = useKeyboardSpace();
  const isTyping = keyboard > 0;
  const { height } = useWindowDimensions();
  // On a small screen, the keyboard leaves no space for both the field and the footer.
  const isLow = isTyping && height - top - keyboard < MIN_HEIGHT;
  const scroller = useRef<ScrollViewInstance>(null);
  return (
    <View style={[styles.frame, { backgroundColor: background, paddingTop: top, paddingBottom: keyboard }]}>
      <Toolbar {...toolbar} />
      <ScrollView
        ref={scroller}
        style={authStyles.flex}
        contentContainerStyle={[styles.content, contentStyle]}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Scrolling value={scroller}>{children}</Scrolling>
        {isLow && <View style={styles.scrollingFooter}>{footer}</View>}
      </ScrollView>
      {footer && !isLow ? (
        <View style={[styles.footer, { paddingBottom: isTyping ? 12 : bottom }]}>{footer}</View>
      ) : (
        <View style={{ height: isTyping ? 0 : bottom }} />
      )}
    </View>
  );
}

function Toolbar({ onBack, onClose, right }: Pick<Props, 'onBack' | 'onClose' | 'right'>) {
  // The empty view keeps the left place, so that the close button stays on the right when there is
  // no back button.
  return (
    <View style={styles.toolbar}>
      {onBack ? (
        <Pressable role="button" aria-label="Back" hitSlop={10} onPress={onBack}>
          <AuthIcon source={authAssets.back} />
        </Pressable>
      ) : (
        <View />
      )}
      {right ??
        (onClose && (
          <Pressable role="button" aria-label="Close sign-in" hitSlop={10} onPress={onClose}>
            <AuthIcon source={authAssets.close} />
          </Pressable>
        ))}
    </View>
  );
}

/**
 * `scrollingFooter` has no padding at the sides because `content` already adds it.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center' },
  toolbar: {
    height: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  content: { flexGrow: 1, padding: 16, gap: 16 },
  scrollingFooter: { paddingTop: 8, gap: 8 },
  footer: { paddingTop: 8, paddingHorizontal: 16, gap: 8, backgroundColor: authColors.surface },
});
