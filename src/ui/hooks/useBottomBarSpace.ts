import { useGlobalSearchParams, usePathname, useSegments } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/ui/hooks/useKeyboardHeight';
import { showsPersistentBottomNav } from '@/ui/navigation/paths';

export const BAR_HEIGHT = 68;
/** More than the bar's height, so that the end of a page is well above the bar. */
const BAR_SPACE = 112;

const TABS = '(tabs)';

/** Whether the bottom bar covers a part of the current page. */
export function useHasBottomBar(): boolean {
  const path = usePathname();
  const [group] = useSegments() as string[];
  const { channel } = useGlobalSearchParams();
  const isConsulting = path === '/messages' && [channel].flat()[0] === 'consult';
  // the tabs have their own bar, and an unknown page has none
  const hasNone = group === TABS || group === '+not-found';
  return showsPersistentBottomNav(path) && !hasNone && !isConsulting;
}

/** The space to leave below scrolling content, so that the bar doesn't cover it. 0 without a bar. */
export function useBottomBarSpace(): number {
  const { bottom } = useSafeAreaInsets();
  return useHasBottomBar() ? BAR_SPACE + bottom : 0;
}

/**
 * The space below buttons or fields that are fixed to the bottom edge of a page. It is 0 while the keyboard is open,
 * because the page then ends above the keyboard.
 */
export function useFixedFooterSpace(): number {
  const { bottom } = useSafeAreaInsets();
  const barHeight = useHasBottomBar() ? BAR_HEIGHT : 0;
  const isTyping = useKeyboardHeight() > 0;
  // the pages of the tabs already end above their bar
  const isTab = useSegments()[0] === TABS;
  return isTab || isTyping ? 0 : barHeight + bottom;
}
