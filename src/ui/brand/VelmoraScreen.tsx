/*
 * Puts the children of a page into a scroll view, or into a plain view when `scroll` is false, and
 * keeps them clear of the status bar, the bottom bar and the keyboard. The three spaces come from
 * hooks. Top and bar space become padding of the content, keyboard space a margin of the outermost
 * element.
 */
import type { ReactElement, ReactNode, Ref } from 'react';
import {
  type RefreshControlProps,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraDock } from '@/ui/brand/VelmoraDock';
import { useBottomBarSpace } from '@/ui/hooks/useBottomBarSpace';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';

type Props = {
  children: ReactNode;
  /**
   * `dock`, `scroller` and `refreshControl` have an effect only while this is true.
   */
  scroll?: boolean;
  scroller?: Ref<ScrollViewInstance>;
  /** Buttons that stay below the scrolling page. */
  dock?: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** The body of an ordinary page. Its styles can be changed, but it always leaves space for the bottom bar. */
export function VelmoraScreen({ children, scroll = true, scroller, dock, refreshControl, style, contentContainerStyle }: Props) {
  const { top } = useSafeAreaInsets();
  const barRoom = useBottomBarSpace();
  const aboveKeyboard = { marginBottom: useKeyboardSpace() };
  // Later styles win: the caller can replace the default padding, but the room for the bar comes
  // after it. With a dock that room is left out, because the content ends above the dock.
  const content = [
    styles.content,
    { paddingTop: Math.max(top, velmoraSpacing[2]) },
    contentContainerStyle,
    barRoom > 0 && !dock && { paddingBottom: barRoom },
  ];

  if (!scroll) return <View style={[styles.page, content, style, aboveKeyboard]}>{children}</View>;
  const body = (
    <ScrollView
      ref={scroller}
      style={[styles.page, style, !dock && aboveKeyboard]}
      contentContainerStyle={content}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      refreshControl={refreshControl}
    >
      {children}
    </ScrollView>
  );
  // With a dock the keyboard margin is on the outer view, so that the dock rises too. On both
  // views it would count twice.
  if (!dock) return body;
  return (
    <View style={[styles.page, aboveKeyboard]}>
      {body}
      <VelmoraDock>{dock}</VelmoraDock>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.canvas },
  content: {
    gap: velmoraSpacing[2],
    paddingBottom: velmoraSpacing[4],
    paddingHorizontal: velmoraSpacing[4],
  },
});
