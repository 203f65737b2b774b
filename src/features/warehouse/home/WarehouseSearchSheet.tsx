/*
 * Keeps the search text as a local draft and hands it to the caller only on submit. The draft
 * starts as the current query, and the sheet's action and the keyboard's submit key run the same
 * handler. Closing goes straight to `onClose`, so no search is made with a draft that was not
 * sent.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';
import { SearchInput } from '@/ui/SearchInput';

type Props = { query: string; onClose(): void; onSearch(query: string): void };

/** Searches the warehouse. An empty text shows everything again. */
export function WarehouseSearchSheet({ query, onClose, onSearch }: Props) {
  const text = useTexts(TEXTS);
  // `query` is only the starting value. If it changes while the sheet stays mounted, the typed
  // text is kept.
  const [typed, setTyped] = useState(query);
  const submit = () => {
    Keyboard.dismiss();
    // Trimmed, so " red bag " searches for "red bag", and blanks alone count as the empty text.
    // `onClose` is not called here, so the caller decides whether the sheet closes after a search.
    onSearch(typed.trim());
  };
  return (
    <WarehouseDetailSheet
      title={text.title}
      titleStyle={styles.title}
      actionLabel={text.search}
      closeLabel={text.close}
      height={280}
      avoidKeyboard
      onClose={onClose}
      onAction={submit}
    >
      <SheetBody>
        <Text style={sheet.small}>{text.label}</Text>
        <View style={styles.field}>
          <SearchInput
            aria-label={text.label}
            placeholder={text.placeholder}
            placeholderTextColor={warehouseColors.muted}
            maxLength={200}
            value={typed}
            onChangeText={setTyped}
            onSubmitEditing={submit}
            style={styles.input}
          />
        </View>
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

const TEXTS = texts({
  title: ['Search Warehouse', '搜索仓库'],
  search: ['Search', '搜索'],
  close: ['Close warehouse search', '关闭仓库搜索'],
  label: ['Product or color', '商品或颜色'],
  placeholder: ['Search warehouse items', '搜索仓库商品'],
});

const styles = StyleSheet.create({
  title: { ...warehouseFonts.medium, fontSize: 20, lineHeight: 28 },
  field: { minHeight: 48, flexDirection: 'row', paddingHorizontal: 12, borderRadius: 8, backgroundColor: warehouseColors.canvas },
  input: { ...warehouseFonts.regular, fontSize: 16, color: warehouseColors.ink },
});
