/*
 * Draws a centred title in a band that continues below the status bar: the inset becomes padding,
 * so the colour fills that area and the title starts under it.
 */
import { StyleSheet, View } from 'react-native';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle, velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

export function VelmoraFrameHeader({ title, topInset }: { title: string; topInset: number }) {
  return (
    <View testID="velmora-top-chrome" style={[styles.band, { paddingTop: topInset }]}>
      <View style={styles.row}>
        <FittedText role="heading" {...oneLineTitle} style={styles.title}>
          {title}
        </FittedText>
      </View>
    </View>
  );
}

/**
 * The band is the inset plus 44 high: 91 with an inset of 47.
 */
const styles = StyleSheet.create({
  band: { backgroundColor: velmoraColors.surface },
  row: { height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { ...velmoraFonts.semibold, fontSize: 20, lineHeight: 28, color: '#121212' },
});
