/*
 * Draws a bordered strip for controls and keeps them above the space that a hook reports for the
 * bottom of the screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';

/** The fixed part below a scrolling page: the `dock` of `VelmoraScreen` and `VelmoraList`. */
export function VelmoraDock({ children }: { children: ReactNode }) {
  const below = useFixedFooterSpace();
  // The space is added as padding, not as a margin, so the strip's own colour continues below the
  // controls.
  return <View style={[styles.dock, { paddingBottom: velmoraSpacing[2] + below }]}>{children}</View>;
}

const styles = StyleSheet.create({
  dock: {
    paddingTop: velmoraSpacing[2],
    paddingHorizontal: velmoraSpacing[4],
    borderTopWidth: 1,
    borderTopColor: velmoraColors.border,
    backgroundColor: velmoraColors.surface,
  },
});
