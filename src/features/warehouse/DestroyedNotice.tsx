/*
 * Draws a tinted box with an alert icon, a fixed heading in the current language and, below it,
 * the string given as children. Only the heading is looked up here, so the caller has to pass the
 * reason as one finished string in the right language.
 */
import { StyleSheet, Text, View } from 'react-native';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors } from '@/ui/warehouse/tokens';

/** Says that the warehouse has destroyed an item, and why. */
export function DestroyedNotice({ children }: { children: string }) {
  const { destroyed } = useTexts(warehouseCopy);
  return (
    <View style={styles.notice}>
      <WarehouseIcon name="alert" />
      <View style={styles.texts}>
        <Text style={sheet.strong}>{destroyed}</Text>
        <Text style={sheet.quiet}>{children}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { padding: 12, gap: 8, flexDirection: 'row', borderRadius: 8, backgroundColor: warehouseColors.destroyedSurface },
  texts: { flex: 1, gap: 4 },
});
