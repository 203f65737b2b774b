import { StyleSheet, View } from 'react-native';
import { useHasBottomBar } from '@/ui/hooks/useBottomBarSpace';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

/** The bottom bar for pages outside the tabs, if their path is meant to have one. */
export function VelmoraPersistentBottomNav() {
  if (!useHasBottomBar()) return null;
  return (
    <View style={styles.bar}>
      <VelmoraConnectedNavigation />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 50 } });
