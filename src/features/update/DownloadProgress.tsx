/*
 * Draws a bar whose width and accessibility value come from the same rounded percentage: 0.456
 * gives 46 for both. The value isn't limited here, so the caller has to keep it from 0 to 1.
 */
import { StyleSheet, View } from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';

/** How much of an update is downloaded, from 0 to 1. */
export function DownloadProgress({ value }: { value: number }) {
  const percent = Math.round(value * 100);
  return (
    <View role="progressbar" aria-valuemin={0} aria-valuemax={100} aria-valuenow={percent} style={styles.bar}>
      <View style={[styles.done, { width: `${percent}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 8, overflow: 'hidden', borderRadius: 4, backgroundColor: velmoraColors.surfacePressed },
  done: { height: 8, borderRadius: 4, backgroundColor: velmoraColors.accent },
});
