/*
 * Small building blocks for the headers of the shop pages: heading, search field, chip, notice and
 * toolbar. They keep no state. ShopSearch works directly on the shop object, while the others get
 * their texts and callbacks from the header that uses them. Toolbar only reads the paged list for
 * its count and leaves filtering and sorting to its caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import type { Shop } from '@/features/catalog/shop/useShop';
import { velmoraColors, velmoraFonts, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraSearch } from '@/ui/brand/VelmoraSearch';
import type { PagedList } from '@/ui/hooks/usePagedList';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * Takes a plain string, so a caller has to choose the text before passing it in.
 */
export const Heading = ({ children }: { children: string }) => (
  <Text role="heading" style={styles.heading}>
    {children}
  </Text>
);

/** The key resets the field after each search, so it always shows the text of the current results. */
export function ShopSearch({ shop: { search, setSearch } }: { shop: Shop }) {
  const text = useTexts(SHOP_COPY);
  // The field keeps what is typed to itself until it is submitted. The key also changes when a
  // link brings another search, which then replaces unfinished input.
  return (
    <VelmoraSearch
      key={search}
      large
      defaultValue={search}
      onSubmit={setSearch}
      placeholder={text.searchPlaceholder}
      buttonLabel={text.search}
      imageSearchLabel={text.imageSearch}
    />
  );
}

export const Chip = ({ label, onPress }: { label: string; onPress(): void }) => (
  <Pressable role="button" onPress={onPress} style={styles.chip}>
    <Text style={styles.chipLabel}>{label}</Text>
  </Pressable>
);

/**
 * title is optional and decides where label is shown, see below.
 */
type NoticeProps = { icon: MaterialIconName; label: string; title?: string; children: string; onPress(): void };

export function NoticeLink({ icon, label, title, children, onPress }: NoticeProps) {
  // Screen readers get label as the name and the notice as the value. With a title, the title
  // stands in bold above the text and label is not visible. Without one, label is shown in bold
  // below the text, as with "Learn more" in the shop header.
  return (
    <Pressable role="button" aria-label={label} aria-valuetext={children} onPress={onPress} style={styles.notice}>
      <MaterialIcon name={icon} size={18} color={NOTICE_INK} />
      <View style={styles.noticeTexts}>
        {title && <Text style={styles.noticeTitle}>{title}</Text>}
        <Text style={styles.noticeText}>{children}</Text>
        {!title && <Text style={styles.noticeTitle}>{label}</Text>}
      </View>
      <MaterialIcon name="chevron-right" size={18} color={NOTICE_INK} />
    </Pressable>
  );
}

/**
 * sortLabel and onSort come from the header, because each page can offer its own order.
 */
type ToolbarProps = { products: PagedList<Product>; onFilter(): void; sortLabel: string; onSort(): void };

export function Toolbar({ products, onFilter, sortLabel, onSort }: ToolbarProps) {
  const text = useTexts(SHOP_COPY);
  // Before the first answer there is no count to show. After a failure the total is shown although
  // data may be undefined.
  const isCounted = products.data !== undefined || products.failed;
  // The count is drawn even when its text is empty, because it grows to fill the row and so keeps
  // the two buttons at the end.
  return (
    <View style={styles.toolbar}>
      <Text style={styles.count}>{isCounted ? text.results(products.total) : ''}</Text>
      <ToolButton icon="tune" label={text.filter} onPress={onFilter} />
      <ToolButton icon="swap-vert" label={sortLabel} onPress={onSort} />
    </View>
  );
}

/**
 * The smallest height is 32, and a hitSlop of 6 above and below makes the touch area 32 + 6 + 6 =
 * 44 high.
 */
const ToolButton = ({ icon, label, onPress }: { icon: MaterialIconName; label: string; onPress(): void }) => (
  <Pressable role="button" aria-label={label} hitSlop={6} onPress={onPress} style={styles.tool}>
    <MaterialIcon name={icon} size={16} color={velmoraColors.ink} />
    <Text style={styles.toolLabel}>{label}</Text>
  </Pressable>
);

/**
 * Shared by the icons and both text styles of a notice. It has to stand above the styles, which
 * read it as soon as the module loads.
 */
const NOTICE_INK = '#6B5200';

/**
 * heading may shrink, so a long category name wraps when it shares a row with other elements.
 * toolbar wraps its buttons to a second row when large text or a long label needs the width.
 */
const styles = StyleSheet.create({
  heading: { flexShrink: 1, ...velmoraTypography.heading, color: velmoraColors.ink },

  chip: {
    minHeight: 36,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  chipLabel: { ...velmoraFonts.medium, fontSize: 12, lineHeight: 17, color: velmoraColors.ink },

  notice: {
    padding: 12,
    gap: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.xl,
    backgroundColor: velmoraColors.accentSoft,
  },
  noticeTexts: { flex: 1, gap: 2 },
  noticeTitle: { ...velmoraFonts.bold, fontSize: 12, lineHeight: 17, color: NOTICE_INK },
  noticeText: { ...velmoraFonts.regular, fontSize: 12, lineHeight: 17, color: NOTICE_INK },

  toolbar: { minHeight: 36, gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  count: { flexGrow: 1, ...velmoraFonts.medium, fontSize: 13, lineHeight: 18, color: velmoraColors.secondary },
  tool: {
    minHeight: 32,
    paddingHorizontal: 10,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  toolLabel: { ...velmoraFonts.medium, fontSize: 12, lineHeight: 16, color: velmoraColors.ink },
});
