/*
 * Fills the purchase sheet with the product summary, delivery facts, options, note, photos and
 * messages about the terms. All choices live in `purchase`; the parts here read them and report
 * changes through its functions. Until a variant is chosen, the picture and price come from the
 * product itself. The note and the terms are not edited here: their rows ask `open` for another
 * sheet.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { AttachmentPicker } from '@/features/attachments/AttachmentPicker';
import { inLanguage } from '@/features/products/productTitle';
import { OptionPicker } from '@/features/purchase/OptionPicker';
import type { Purchase } from '@/features/purchase/usePurchase';
import { Image } from '@/platform/image';
import { Notice, Price } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = { purchase: Purchase; product: ProductDetail };

/** The product, with everything that the customer can choose. */
export function PurchaseContents({ purchase, product }: Props) {
  const { variant, busy } = purchase;
  const { variants } = product;
  const copy = useTexts(TEXTS);
  // The number of variants decides what appears: none gives a notice that can refresh the product,
  // one needs no picker as there is nothing to choose, and two or more show it. The chosen variant
  // is also spelled out below, which covers a product with a single one.
  return (
    <View style={styles.contents}>
      <Summary purchase={purchase} product={product} />

      <View style={styles.block}>
        <Text style={ui.heading}>{copy.delivery}</Text>
        <View style={[styles.row, styles.fact]}>
          <Text style={[ui.body, styles.label]}>{copy.shipping}</Text>
          <Text style={ui.muted}>{copy.atCheckout}</Text>
        </View>
      </View>

      {variants.length === 0 && <Notice message={copy.noOptions} onRetry={() => void purchase.refresh()} />}
      {variants.length > 1 && (
        <OptionPicker
          product={product}
          dimensions={purchase.dimensions}
          selection={purchase.selection}
          disabled={busy}
          onChoose={purchase.choose}
          isGrid={purchase.isGrid}
          onLayoutChange={purchase.setGrid}
        />
      )}
      {variant && <Text style={[ui.body, styles.block]}>{`${copy.selected}: ${variant.value}`}</Text>}

      <NoteRow purchase={purchase} />
      <View style={styles.block}>
        <AttachmentPicker value={purchase.photos} disabled={busy} />
      </View>
      <TermsMessages purchase={purchase} />
    </View>
  );
}

function Summary({ purchase, product }: Props) {
  // Follows the chosen variant, so the picture changes with the selection. A variant without a
  // picture keeps the product's.
  const source = resolveProductImageSource(purchase.variant?.imageUrl ?? product.imageUrl, product.imageKey);
  return (
    <View style={[styles.block, styles.summary]}>
      <Image source={source} contentFit="contain" style={styles.picture} />
      <View style={styles.grow}>
        <Text numberOfLines={2} style={ui.body}>
          {inLanguage(product, useLanguage()).title}
        </Text>
        <PurchasePrice purchase={purchase} product={product} />
      </View>
    </View>
  );
}

/**
 * The variant's price replaces the product's once there is a variant: with 8000 for the product
 * and 7500 for the variant, 7500 is shown. `??` keeps a price of 0 and falls back only if the
 * value is missing. The yuan reference falls back on its own, separately from the price. The
 * currency is the product's in both cases, so variant prices must be in that currency.
 */
export function PurchasePrice({ purchase: { variant }, product }: Props) {
  const minor = variant?.priceMinor ?? product.priceMinor;
  const reference = variant?.referencePriceCnyMinor ?? product.referencePriceCnyMinor;
  return <Price compact minor={minor} reference={reference} currency={product.currency} />;
}

/**
 * An empty note shows the placeholder in a muted colour. Screen readers get `undefined` instead of
 * an empty value, and otherwise the full note, although just two lines of it are visible.
 */
function NoteRow({ purchase: { note, busy, open } }: Omit<Props, 'product'>) {
  const copy = useTexts(TEXTS);
  return (
    <Pressable
      role="button"
      aria-label="Edit note to seller"
      aria-valuetext={note || undefined}
      disabled={busy}
      onPress={() => open('note')}
      style={[styles.block, styles.row]}
    >
      <View style={styles.grow}>
        <Text style={ui.heading}>{copy.note}</Text>
        <Text numberOfLines={2} style={note ? ui.body : ui.muted}>
          {note || copy.notePlaceholder}
        </Text>
      </View>
      <FeatherIcon name="chevron-right" size={20} color={commerceColors.muted} />
    </Pressable>
  );
}

/** Messages about the terms, before the customer accepts them. */
function TermsMessages({ purchase: { consent, open } }: Omit<Props, 'product'>) {
  const { agreement, fallback, error, load } = consent;
  const language = useLanguage();
  // The load isn't awaited, so the terms sheet opens at once and shows its loading text until the
  // English version arrives. Errors appear there as well.
  const readInEnglish = () => {
    void load('en-US');
    open('terms');
  };
  // The messages don't exclude each other. If the Chinese terms fail to load, the customer sees
  // the error with a retry and also the link to the English original. The retry names no language,
  // unlike the link, and the link goes away once any agreement has loaded.
  return (
    <>
      {fallback && (
        <Text style={[ui.muted, styles.block]}>
          中文译本暂未发布，当前提供已发布的英文原文。请阅读后自行决定是否同意；同意记录对应这份英文版本。
        </Text>
      )}
      {error !== '' && <Notice message={error} onRetry={() => void load()} />}
      {language === 'zh' && !agreement && (
        <Pressable role="link" hitSlop={8} onPress={readInEnglish} style={styles.block}>
          <Text style={ui.link}>查看英文原文</Text>
        </Pressable>
      )}
    </>
  );
}

/**
 * English comes first and Chinese second. The messages about the English original are written in
 * place instead, as they exist in Chinese only.
 */
const TEXTS = texts({
  delivery: ['From Seller to Velmora Warehouse', '从卖家送往 Velmora 仓库'],
  shipping: ['China Domestic Shipping', '中国境内运费'],
  atCheckout: ['Confirmed at checkout', '结算时确认'],
  noOptions: ['Product options are unavailable. Refresh this product.', '暂时没有可购买规格，请刷新商品。'],
  selected: ['Selected', '已选'],
  note: ['Note to Seller', '卖家备注'],
  notePlaceholder: ['Add a note for the seller (optional).', '添加卖家备注（可选）'],
});

/**
 * `contents` has no side padding, so each section brings its own through `block`. `OptionPicker`
 * has the same 16 built in and computes its tiles from the full window width; padding added here
 * would make its rows too narrow for three tiles.
 */
const styles = StyleSheet.create({
  contents: { gap: 16 },
  block: { paddingHorizontal: 16 },
  summary: { flexDirection: 'row', gap: 12 },
  picture: { width: 80, height: 80, borderRadius: 8, backgroundColor: commerceColors.field },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  // in large text, the value moves below the label
  fact: { rowGap: 0, flexWrap: 'wrap' },
  label: { flex: 1, minWidth: '45%' },
});
