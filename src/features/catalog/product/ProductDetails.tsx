/*
 * Shows the details of a product: its specifications, its category path and the seller's
 * description. The page itself lists only the first few specifications, and a sheet opened from
 * the link lists them all. Both lists are drawn by the same Attributes component. Pictures are
 * left to ProductDescription, which reports a pressed one through onImage.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { ProductDescription } from '@/features/catalog/product/ProductDescription';
import { ProductCategoryBreadcrumb } from '@/features/catalog/ProductCategoryBreadcrumb';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * A product with 12 attributes shows 5 on the page and all 12 in the sheet; with 5 or fewer both
 * show the same.
 */
const SHOWN_HERE = 5;

type Props = {
  product: ProductDetail;
  /**
   * Only handed on to the breadcrumb, which is drawn just for a product with a primary category.
   */
  catalog?: Pick<CatalogRepository, 'getCategories'>;
  onImage(images: string[], index: number): void;
};

/** The specifications, categories and description of a product. */
export function ProductDetails({ product, catalog, onImage }: Props) {
  const text = useTexts(TEXTS);
  // Only the link opens the sheet, and it is disabled without attributes, so a press can't open an
  // empty sheet.
  const [isOpen, setOpen] = useState(false);
  // The default covers a missing list only. A null would get through and fail at the next line.
  const { attributes = [] } = product;
  // Decides three things that must agree: the link is disabled, its arrow is hidden, and a
  // sentence replaces the list.
  const hasNone = attributes.length === 0;
  return (
    <View style={styles.details}>
      <Text role="heading" style={ui.heading}>
        {text.title}
      </Text>
      <Pressable
        role="button"
        aria-label="View specifications"
        disabled={hasNone}
        onPress={() => setOpen(true)}
        style={styles.link}
      >
        <Text style={ui.body}>{text.specifications}</Text>
        {!hasNone && <Image source={commerceAssets.chevron} style={styles.chevron} />}
      </Pressable>
      {product.primaryCategory && <ProductCategoryBreadcrumb category={product.primaryCategory} catalog={catalog} />}
      {hasNone ? <Text style={ui.muted}>{text.none}</Text> : <Attributes of={attributes.slice(0, SHOWN_HERE)} />}
      <ProductDescription {...product} onImage={onImage} />
      <Sheet visible={isOpen} title={text.specifications} onClose={() => setOpen(false)}>
        <View style={styles.sheet}>
          <Attributes of={attributes} />
        </View>
      </Sheet>
    </View>
  );
}

/**
 * The name is the React key, so names should be unique within a product. An empty list draws an
 * empty view; the sentence for that case belongs to the caller.
 */
const Attributes = ({ of: attributes }: { of: { name: string; value: string }[] }) => (
  <View>
    {attributes.map(({ name, value }) => (
      <View key={name} style={styles.attribute}>
        <Text style={[ui.body, styles.name]}>{name}</Text>
        <Text style={[ui.body, styles.value]}>{value}</Text>
      </View>
    ))}
  </View>
);

const TEXTS = texts({
  title: ['Product Details', '商品详情'],
  specifications: ['Specifications', '商品规格'],
  none: ['The seller has not provided specifications.', '卖家暂未提供规格信息。'],
});

const { border, muted } = commerceColors;

/**
 * The arrow is the same picture that ProductDescription uses for its toggle, given a quarter turn
 * here because it opens a sheet instead of unfolding text. The name column has a fixed share of
 * 48%, which keeps the values aligned across rows, and long values wrap in the remaining width.
 */
const styles = StyleSheet.create({
  details: { gap: 12 },
  link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  chevron: { width: 16, height: 16, transform: [{ rotate: '-90deg' }] },
  attribute: { paddingVertical: 8, flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, borderColor: border },
  name: { width: '48%', paddingRight: 8 },
  value: { flex: 1, color: muted },
  sheet: { paddingHorizontal: 16 },
});
