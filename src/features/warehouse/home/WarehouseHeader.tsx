/*
 * Draws the top bar of the warehouse page, with a title and two icon buttons that pass their
 * presses to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

export function WarehouseHeader({ onSearch, onNotifications }: { onSearch(): void; onNotifications(): void }) {
  const copy = useTexts(warehouseCopy);
  // The inset becomes padding within the bar, which keeps the title and buttons clear of the
  // status bar or a notch.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <Text role="heading" numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
        {copy.title}
      </Text>
      <Pressable role="button" aria-label={copy.search} onPress={onSearch} style={styles.button}>
        <WarehouseIcon name="search" />
      </Pressable>
      <Pressable role="button" aria-label={copy.notifications} onPress={onNotifications} style={styles.button}>
        <WarehouseIcon name="notifications" />
      </Pressable>
    </View>
  );
}

/**
 * `title` takes the width that the buttons leave, which pushes them to the right edge. A long
 * title is cut to one line instead of squeezing them. The buttons hold only an icon, so a screen
 * reader depends on their `aria-label`.
 */
const styles = StyleSheet.create({
  header: { paddingLeft: 16, paddingRight: 6, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...warehouseFonts.semibold, fontSize: 20, lineHeight: 28, color: warehouseColors.ink },
  button: { width: 44, height: 48, alignItems: 'center', justifyContent: 'center' },
});
