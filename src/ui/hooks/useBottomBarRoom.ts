import { usePathname } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { showsPersistentBottomNav } from '@/ui/navigation/paths';

const BAR_ROOM = 112;

/** How much the persistent bar covers at the bottom of this page: 0 where it doesn't show. */
export function useBottomBarRoom(): number {
  const { bottom } = useSafeAreaInsets();
  return showsPersistentBottomNav(usePathname()) ? BAR_ROOM + bottom : 0;
}
