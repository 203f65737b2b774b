import { useLocalSearchParams, usePathname, useSegments } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { showsPersistentBottomNav } from '@/ui/navigation/paths';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

/** The bar over the pages of the root stack, wherever they leave room for it. */
export function VelmoraPersistentBottomNav() {
  const path = usePathname();
  const [group] = useSegments() as string[];
  const { channel } = useLocalSearchParams();
  const isConsulting = path === '/messages' && [channel].flat()[0] === 'consult';
  // the tab group draws a bar of its own, and an unknown page has none
  const hasNone = group === '(tabs)' || group === '[...slug]';
  if (hasNone || isConsulting || !showsPersistentBottomNav(path)) return null;
  return (
    <View style={styles.bar}>
      <VelmoraConnectedNavigation />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 50 } });
