/*
 * Wraps a cart line in a row that slides to the left and uncovers a panel with four actions.
 * `SwipeableCartRow` builds the row and the panel and passes them through a context to
 * `SwipeArea`, which owns the gesture. `revealed` decides whether the panel contains any buttons:
 * the start of a swipe or a press on the small button sets it, and the end of closing clears it.
 * An action closes the row and then calls the handler that the parent gave.
 */
import { useRecyclingState } from '@shopify/flash-list';
import { createContext, type ReactNode, type Ref, use, useEffect, useRef } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import type { CartLine } from '@/core/contracts/cart';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { texts } from '@/core/rules/texts';
import type { CartRowActions } from '@/features/cart/CartRow';
import { Image } from '@/platform/image';
import { cartAssets } from '@/ui/assets/cart';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * Paired by index with `ACTIONS`, so both lists need the same order and length. For example, the
 * third colour, #FF6200, is the background of `onShare`.
 */
export const cartActionColors = ['#FFCC00', '#FFDE59', '#FF6200', '#FF0008'];

type Actions = Pick<CartRowActions, 'onFavorite' | 'onSimilar' | 'onShare' | 'onRemove'>;

type Props = Actions & {
  line: CartLine;
  disabled: boolean;
  children: ReactNode;
};

/** A row with actions. They appear after a swipe to the left, or with the button below the photo. */
export function SwipeableCartRow({ line, disabled, children, ...actions }: Props) {
  const swipe = useRef<SwipeableMethods>(null);
  // The panel takes half of the window, so a window 390 wide gives a panel 195 wide. The hook
  // recalculates this when the window changes its size.
  const width = useWindowDimensions().width / 2;

  // The list reuses a row for another line. Then the row must be closed.
  const key = checkoutLineKey(line);
  // The reset sits in the cleanup, so it runs when the key changes from one line to the next, not
  // on the first render. `reset` closes without an animation, so the new line doesn't appear with
  // a row sliding shut.
  useEffect(() => () => swipe.current?.reset(), [key]);
  // While the row is closed, its actions can't be pressed or read aloud.
  const [revealed, setRevealed] = useRecyclingState(false, [key]);

  // The gesture reports a start only for a drag, so this path has to fill the panel itself before
  // it slides open.
  const open = () => {
    setRevealed(true);
    swipe.current?.openRight();
  };
  const row = (
    <>
      {children}
      <Pressable
        role="button"
        aria-label={`Actions for ${line.title}`}
        hitSlop={8}
        disabled={disabled}
        onPress={open}
        style={styles.more}
      >
        <Image source={cartAssets.more} style={styles.moreIcon} />
      </Pressable>
    </>
  );
  // The outer view keeps its width even while it has no buttons, because the swipeable measures
  // the panel to learn how far the row can open.
  const panel = (
    <View style={{ width }}>
      {revealed && <ActionPanel {...actions} title={line.title} close={() => swipe.current?.close()} />}
    </View>
  );
  return (
    <Parts value={{ row, panel }}>
      <SwipeArea ref={swipe} enabled={!disabled} onReveal={setRevealed} />
    </Parts>
  );
}

/**
 * What the swipe area shows. These parts aren't passed as children, because then the gesture would be set up again for
 * every line that scrolls into sight. That was a tenth of the work while scrolling.
 */
const Parts = createContext<{ row?: ReactNode; panel?: ReactNode }>({});
/**
 * `use` subscribes this small component to the context, so a new row or panel reaches the screen
 * without passing through the props of the swipeable.
 */
const Part = ({ name }: { name: 'row' | 'panel' }) => use(Parts)[name];

type AreaProps = { ref: Ref<SwipeableMethods>; enabled: boolean; onReveal(revealed: boolean): void };

/**
 * With a friction of 1.6 the row follows more slowly than the finger: a drag of 160 moves it by
 * 100. `onReveal(true)` comes at the start of the drag so that the buttons are there while the
 * panel slides into view, and `onReveal(false)` waits until the row has closed.
 */
const SwipeArea = ({ ref, enabled, onReveal }: AreaProps) => (
  <Swipeable
    ref={ref}
    enabled={enabled}
    friction={1.6}
    rightThreshold={45}
    overshootRight={false}
    onSwipeableOpenStartDrag={() => onReveal(true)}
    onSwipeableClose={() => onReveal(false)}
    renderRightActions={() => <Part name="panel" />}
  >
    <Part name="row" />
  </Swipeable>
);

/**
 * Taking out `title` and `close` leaves only the handlers in `actions`, so the names in `ACTIONS`
 * can index them directly.
 */
function ActionPanel({ title, close, ...actions }: Actions & { title: string; close(): void }) {
  const t = useTexts(TEXTS);
  return ACTIONS.map(({ name, icon, tint }, index) => (
    <Pressable
      key={name}
      role="button"
      aria-label={`${t[name]} ${title}`}
      onPress={() => {
        // The handler gets no argument, so the parent must already have bound it to this line.
        close();
        actions[name]();
      }}
      style={[styles.action, { backgroundColor: cartActionColors[index] }]}
    >
      <Image source={icon} tintColor={tint} style={styles.icon} />
      <Text style={[styles.label, { color: tint }]}>{t[name]}</Text>
    </Pressable>
  ));
}

/**
 * Each name serves as the React key, the key in `TEXTS` and the prop to call, so a new action
 * needs an entry in all of these and a colour. The order here is the order from top to bottom.
 */
const ACTIONS = [
  { name: 'onFavorite', icon: cartAssets.favorite, tint: commerceColors.ink },
  { name: 'onSimilar', icon: cartAssets.similar, tint: commerceColors.ink },
  { name: 'onShare', icon: cartAssets.share, tint: commerceColors.surface },
  { name: 'onRemove', icon: cartAssets.remove, tint: commerceColors.surface },
] as const;

const TEXTS = texts({
  onFavorite: ['Favorite', '收藏'],
  onSimilar: ['Search Similar', '找相似'],
  onShare: ['Share', '分享'],
  onRemove: ['Remove', '移除'],
});

const styles = StyleSheet.create({
  action: { flex: 1, paddingHorizontal: 16, gap: 16, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 20, height: 20 },
  more: {
    position: 'absolute',
    top: 88,
    left: 64,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
  },
  moreIcon: { width: 16, height: 16 },
  label: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20 },
});
