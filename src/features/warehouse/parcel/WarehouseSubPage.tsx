/*
 * Gives the warehouse's inner pages their frame: a bar with a back button and a centred title, and
 * the children below it. It pads the top for the status bar itself, but leaves the bottom inset to
 * the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { warehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { goBack } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The color fills the page behind the children and the top inset; the bar keeps its own surface
 * colour.
 */
type Props = { title: string; color?: string; testID?: string; children: ReactNode };

/** A page with a title and a button that leads back to the warehouse. */
export function WarehouseSubPage({ title, color = warehouseColors.canvas, testID, children }: Props) {
  const { top } = useSafeAreaInsets();
  const text = useTexts(warehouseItemCopy);
  // The empty view after the title is as wide as the back button, which keeps the title in the
  // middle of the page. At a width of 360, the two sides take 96 and leave 264 for the title.
  return (
    <View testID={testID} style={[styles.page, { paddingTop: top, backgroundColor: color }]}>
      <View style={styles.bar}>
        <Pressable role="button" aria-label={text.back} hitSlop={8} onPress={goBack} style={styles.side}>
          <MaterialIcon name="arrow-back" size={24} color={warehouseColors.ink} />
        </Pressable>
        <FittedText role="heading" {...oneLineTitle} style={styles.title}>
          {title}
        </FittedText>
        <View style={styles.side} />
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { minHeight: 52, flexDirection: 'row', alignItems: 'center', backgroundColor: warehouseColors.surface },
  side: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, ...warehouseFonts.semibold, fontSize: 17, lineHeight: 24, color: warehouseColors.ink, textAlign: 'center' },
});
