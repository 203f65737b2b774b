import { useState } from 'react';
import { Keyboard, StyleSheet, Text, TextInput } from 'react-native';
import { texts } from '@/core/rules/texts';
import { SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = { query: string; onClose(): void; onSearch(query: string): void };

/** Searches the warehouse. An empty text shows everything again. */
export function WarehouseSearchSheet({ query, onClose, onSearch }: Props) {
  const text = useTexts(TEXTS);
  const [typed, setTyped] = useState(query);
  const submit = () => {
    Keyboard.dismiss();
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
        <TextInput
          aria-label={text.label}
          placeholder={text.placeholder}
          placeholderTextColor={warehouseColors.muted}
          maxLength={200}
          returnKeyType="search"
          value={typed}
          onChangeText={setTyped}
          onSubmitEditing={submit}
          style={styles.field}
        />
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
  field: {
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 8,
    ...warehouseFonts.regular,
    fontSize: 16,
    color: warehouseColors.ink,
    backgroundColor: warehouseColors.canvas,
  },
});
