/*
 * Stacks a header, the page's content and a bottom bar in a column that fills the screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { VelmoraFrameHeader } from '@/ui/brand/VelmoraFrameHeader';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

/** A page with a title and its own bottom bar, for pages outside the tabs. */
export function VelmoraFrame({ title = 'Home', children }: { title?: string; children?: ReactNode }) {
  // Only the top inset is read here; the header turns it into padding.
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.frame}>
      <VelmoraFrameHeader title={title} topInset={top} />
      <View style={styles.body}>{children}</View>
      <VelmoraConnectedNavigation />
    </View>
  );
}

/**
 * `body` takes the height between the header and the bar, which gives a scrolling child its limit.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, backgroundColor: '#F0F0F0' },
  body: { flex: 1 },
});
