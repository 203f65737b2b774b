import { useGlobalSearchParams, usePathname, useSegments } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/ui/hooks/useKeyboardHeight';
import { showsPersistentBottomNav } from '@/ui/navigation/paths';

export const BAR_HEIGHT = 68;
/** Higher than the bar, so that the last line of a page ends well above it. */
const BAR_ROOM = 112;

const TABS = '(tabs)';

/** Whether the persistent bar lies over the page that the customer sees. */
export function useHasBottomBar(): boolean {
  const path = usePathname();
  const [group] = useSegments() as string[];
  const { channel } = useGlobalSearchParams();
  const isConsulting = path === '/messages' && [channel].flat()[0] === 'consult';
  // the tab group draws a bar of its own, and an unknown page has none
  const hasNone = group === TABS || group === '[...slug]';
  return showsPersistentBottomNav(path) && !hasNone && !isConsulting;
}

/** The space below the content of a scrolling page, so that the bar covers none of it; 0 without a bar. */
export function useBottomBarRoom(): number {
  const { bottom } = useSafeAreaInsets();
  return useHasBottomBar() ? BAR_ROOM + bottom : 0;
}

/**
 * The space below buttons or fields that are fixed to the bottom edge of a page. It is 0 while the keyboard is open: then
 * the page ends above the keyboard, which covers the bar.
 */
export function useBottomEdge(): number {
  const { bottom } = useSafeAreaInsets();
  const barHeight = useHasBottomBar() ? BAR_HEIGHT : 0;
  const isTyping = useKeyboardHeight() > 0;
  // a page of the tabs ends above their bar
  const isTab = useSegments()[0] === TABS;
  return isTab || isTyping ? 0 : barHeight + bottom;
}
