/*
 * Loads one product, lets the customer choose a variant and puts it into the cart without leaving
 * the page. The variant in use is worked out from the loaded product and the chosen `sku`; it
 * decides the price, the highlighted option and whether the button works. When adding fails, a
 * signed-in customer sees a notice, and a guest is sent to the login. After a success the same
 * button closes the sheet.
 */
import { isNotFound } from '@/core/rules/failure';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useState } from 'react';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { ProductDetail, ProductVariant } from '@/core/contracts/catalog';
import { decimalOf } from '@/core/rules/money';
import { productCartLine } from '@/core/rules/productCartLine';
import { inLanguage } from '@/features/products/productTitle';
import { Image } from '@/platform/image';
import { aiAssets } from '@/ui/assets/assistant';
import { Choice } from '@/ui/Choice';
import { Action, Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = {
  /** The slug or id of the product. Give the sheet the same `key`, so that it begins again for another product. */
  id: string;
  onClose(): void;
  catalog?: Pick<typeof mobileRepositories.catalog, 'getBySlug'>;
  cartStore?: typeof mobileCartStore;
};

/** Puts one piece of a product into the cart, from a list of products. The page of the product offers more. */
export function AiProductSheet({ id, onClose, catalog = mobileRepositories.catalog, cartStore = mobileCartStore }: Props) {
  const language = useLanguage();
  // Closing takes two steps: `close` hides the sheet, and the parent's `onClose` is called through
  // `onClosed`. If the parent removed the sheet at once, there would be nothing left to animate.
  const [open, setOpen] = useState(true);
  const [chosen, setChosen] = useState<string>();
  // The id is part of the key, so that two products don't share one result.
  const loading = useLoad(['product to add', id], () => catalog.getBySlug(id), { isPublic: true });
  const { data: product, failed } = loading;
  // A missing product gets no button to try again, as another try would find the same; other
  // failures do.
  const isGone = isNotFound(loading.error);
  const close = () => setOpen(false);

  const variants = product?.variants ?? [];
  // A single variant is chosen without a tap. With two or more, this is undefined until the
  // customer taps one, and with none it stays undefined, which keeps the button disabled.
  const option = variants.length === 1 ? variants[0] : variants.find(({ sku }) => sku === chosen);
  const add = useCommand(async () => {
    if (!product || !option) return false;
    try {
      // Takes the product as it was loaded: the translated copy is made just for display.
      await cartStore.getState().add(productCartLine(product, option.sku));
      return true;
    } catch (error) {
      // Thrown again for a signed-in customer, so that the command reports a failure and the
      // notice appears.
      if (mobileSessionStore.getState().customerId) throw error;
      // a guest has no cart yet
      close();
      // Uses the slug of the loaded product, because `id` may be either a slug or an id. The login
      // gets the product's page as `next`.
      openPage({ pathname: '/login', params: { next: `/product/${product.slug}` } });
      // Not an error, but not a success either: the button must not say that something was added.
      return false;
    }
  });
  // Before the first run there is no result, and a guest's run gives false; neither may count.
  // Once true, the options are locked and the button closes the sheet, so a second tap can't add
  // another piece.
  const added = add.result === true;

  // The sheet's own scrolling is off and the list of options scrolls by itself, so the price and
  // the button stay in place however many variants there are.
  return (
    <Sheet
      visible={open}
      label="Choose an option"
      backdropLabel="Dismiss product options"
      onClose={close}
      onClosed={onClose}
      scroll={false}
      pinned={<Heading onClose={close} />}
    >
      <View style={styles.content}>
        {!product && !failed && <ActivityIndicator accessibilityLabel="Loading product" color={commerceColors.ink} />}
        {product && <Facts product={inLanguage(product, language)} option={option} />}
        {product && variants.length === 0 && <Text style={ui.body}>No purchasable options are available.</Text>}
        <ScrollView style={styles.options} contentContainerStyle={styles.optionList}>
          {variants.map((variant) => (
            <Option
              key={variant.sku}
              variant={variant}
              chosen={variant === option}
              disabled={add.busy || added}
              onPress={() => setChosen(variant.sku)}
            />
          ))}
        </ScrollView>
        {product && (
          <Action
            label={added ? 'Added to cart · Done' : add.busy ? 'Adding…' : 'Add to cart'}
            disabled={!option || isSoldOut(option) || add.busy}
            onPress={added ? close : () => void add.run()}
          />
        )}
        {failed && (
          <Notice
            message={isGone ? 'This product is unavailable. Please try again later.' : 'This product could not be loaded.'}
            onRetry={isGone ? undefined : loading.retry}
            style={styles.failure}
          />
        )}
        {add.failure && <Notice message="Could not add this item to the cart. Please try again." style={styles.failure} />}
      </View>
    </Sheet>
  );
}

/**
 * Compares with exactly 0, so any other value counts as available.
 */
const isSoldOut = ({ stockQuantity }: ProductVariant) => stockQuantity === 0;

const Heading = ({ onClose }: { onClose(): void }) => (
  <View style={styles.heading}>
    <Text role="heading" style={styles.title}>
      Choose an option
    </Text>
    <Pressable role="button" aria-label="Close product options" onPress={onClose} style={ui.iconButton}>
      <Image source={aiAssets.close} style={styles.close} />
    </Pressable>
  </View>
);

/**
 * Shows the product before a variant is chosen, and the variant's price afterwards.
 */
function Facts({ product, option }: { product: ProductDetail; option?: ProductVariant }) {
  const { currency, imageUrl, imageKey, title } = product;
  // `??` keeps a variant's price of 0 instead of falling back to the product's. A price of 0 is
  // then shown as a dash, not as free.
  const minor = option?.priceMinor ?? product.priceMinor;
  return (
    <View style={styles.facts}>
      <Image source={resolveProductImageSource(imageUrl, imageKey)} contentFit="cover" style={styles.photo} />
      <View style={styles.words}>
        <Text numberOfLines={3} style={ui.body}>
          {title}
        </Text>
        <Text style={styles.price}>{minor > 0 ? `${currency} ${decimalOf(minor)}` : '—'}</Text>
      </View>
    </View>
  );
}

type OptionProps = { variant: ProductVariant; chosen: boolean; disabled: boolean; onPress(): void };

/**
 * A sold-out variant stays in the list, faint and locked, so the customer sees that it exists.
 */
function Option({ variant, chosen, disabled, onPress }: OptionProps) {
  const soldOut = isSoldOut(variant);
  // `||` also skips empty strings: with value '', name 'Large' and a stock of 0, the label is
  // 'Large · Sold out'. The same text is shown and read aloud.
  const label = `${variant.value || variant.name || variant.sku}${soldOut ? ' · Sold out' : ''}`;
  return (
    <Choice
      role="radio"
      label={label}
      chosen={chosen}
      disabled={disabled || soldOut}
      onPress={onPress}
      style={[styles.option, chosen && styles.chosen, soldOut && styles.soldOut]}
    >
      <Text style={ui.body}>{label}</Text>
    </Choice>
  );
}

const { accent, border, divider, ink } = commerceColors;

/**
 * Four options of the least height fit into the 240 of the list, 4 × 44 + 3 × 8 = 200; a fifth
 * makes 252, and the list scrolls. `flexGrow: 0` keeps a short list from taking more room than it
 * needs.
 */
const styles = StyleSheet.create({
  heading: { paddingLeft: 16, paddingRight: 4, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...commerceFonts.semibold, fontSize: 18, lineHeight: 24, color: ink },
  close: { width: 20, height: 20 },
  content: { paddingTop: 4, paddingHorizontal: 16, paddingBottom: 20, gap: 16 },
  facts: { flexDirection: 'row', gap: 12 },
  photo: { width: 72, height: 72, borderRadius: 8, backgroundColor: divider },
  words: { flex: 1, gap: 4 },
  price: { ...commerceFonts.semibold, fontSize: 16, lineHeight: 22, color: commerceColors.price },
  options: { maxHeight: 240, flexGrow: 0 },
  optionList: { gap: 8 },
  option: {
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 8,
  },
  chosen: { borderColor: ink, backgroundColor: accent },
  soldOut: { opacity: 0.4 },
  failure: { margin: 0 },
});
