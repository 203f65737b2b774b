/*
 * Draws the ordered cart lines in groups, one for each pair of platform and shop, and gives each
 * line its product facts, its services and its note. Selections and notes arrive as records that
 * are looked up by the line's key, and a press goes back to the caller together with its line.
 * Nothing is edited or stored here; the one thing kept between renders is a deferred copy of the
 * lines, which makes the first render short.
 */
import { useDeferredValue } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { toProductImageKey } from '@/core/rules/productCartLine';
import { includedServiceSelections } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import type { CheckoutNoteValue } from '@/core/state/checkoutEdits';
import { LineServices } from '@/features/checkout/LineServices';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Price } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = {
  lines: CartLine[];
  services: RetailServiceDefinition[];
  loading: boolean;
  /** By line key. A line without an entry has the included services. */
  selections: Record<string, ServiceSelection[]>;
  /** By line key. A line without an entry has the note from the cart. */
  notes: Record<string, CheckoutNoteValue>;
  onViewServices: (line: CartLine, serviceId?: string) => void;
  onEditNote: (line: CartLine) => void;
};

/** The ordered lines by shop, with their services and notes. */
export function CheckoutItems({ lines, services, loading, selections, notes, onViewServices, onEditNote }: Props) {
  const text = useTexts(TEXTS);
  // Shared by the lines that have no entry of their own. The lookup below uses `??`, so an entry
  // with an empty array stays empty: a customer who removed all services doesn't get the included
  // ones back.
  const included = includedServiceSelections(services);
  // the others are below the edge of the screen
  const drawn = useDeferredValue(lines, lines.slice(0, 3));
  // The first render groups at most three lines, and React then renders the full list in the
  // background. With five lines, a shop whose second item is the fifth line therefore grows after
  // the first render. An empty cart gives no groups at all.
  return byShop(drawn).map(([first, ...others]) => (
    <View key={checkoutLineKey(first)} style={styles.group}>
      <View style={styles.shop}>
        <Image source={markOf(first)} style={styles.mark} />
        <Text numberOfLines={1} style={[ui.heading, styles.grow]}>
          {first.shopName || text.sellers}
        </Text>
      </View>
      {[first, ...others].map((line) => {
        // The same function makes the keys under which CheckoutLayers saves services and notes.
        // With another key here, the saved edits would no longer be found and the line would fall
        // back to its defaults.
        const key = checkoutLineKey(line);
        return (
          <View key={key} style={styles.line}>
            <Product line={line} />
            <LineServices
              title={line.title}
              services={services}
              loading={loading}
              chosen={selections[key] ?? included}
              onOpen={(serviceId) => onViewServices(line, serviceId)}
            />
            <Note line={line} kept={notes[key]} onPress={() => onEditNote(line)} />
          </View>
        );
      })}
    </View>
  ));
}

/** The shops are in the order of their first lines. */
function byShop(lines: readonly CartLine[]): [CartLine, ...CartLine[]][] {
  // A Map returns its values in the order in which the keys were first set, which gives the order
  // of the shops. The tuple type says that a group has at least one line, so the caller can take
  // `first` without a check.
  const shops = new Map<string, [CartLine, ...CartLine[]]>();
  for (const line of lines) {
    // The platform is part of the key, so shops with the same name on two platforms stay apart:
    // 'JD:Home' and 'TAOBAO:Home'. A missing name and an empty name count as the same, so unnamed
    // lines of one platform share a group.
    const shop = `${line.sourcePlatform ?? ''}:${line.shopName ?? ''}`;
    const known = shops.get(shop);
    // Adds to the array that the Map already holds, so it needs no second `set`. The array was
    // created here, so the caller's list of lines is not changed.
    if (known) known.push(line);
    else shops.set(shop, [line]);
  }
  return [...shops.values()];
}

/**
 * TAOBAO and TMALL share one mark. Another platform, or none, gets the general store mark.
 */
function markOf({ sourcePlatform }: CartLine) {
  if (sourcePlatform === 'JD') return commerceAssets.jd;
  return sourcePlatform === 'TAOBAO' || sourcePlatform === 'TMALL' ? commerceAssets.taobao : commerceAssets.store;
}

function Product({ line }: { line: CartLine }) {
  const text = useTexts(TEXTS);
  // Sets how many lines the option text may take: a scale of 1 gives one line, 1.3 is rounded up
  // to two, and 0.85 still gives one.
  const { fontScale } = useWindowDimensions();
  // An empty variantValue gives way to the sku, and a line without a currency has its price shown
  // in USD.
  const { imageUrl, imageKey, title, variantValue, sku, quantity } = line;
  return (
    <View style={styles.product}>
      <Image source={resolveProductImageSource(imageUrl, toProductImageKey(imageKey))} style={styles.photo} />
      <View style={styles.facts}>
        <Text numberOfLines={2} style={ui.body}>
          {title}
        </Text>
        <View style={styles.option}>
          {/* large text needs a second line, because the end can be the chosen color */}
          <Text numberOfLines={Math.ceil(fontScale)} style={[ui.muted, styles.grow]}>
            {variantValue || sku}
          </Text>
          <Text style={ui.muted}>{`${text.quantity} ${quantity}`}</Text>
        </View>
        <Price lineItem minor={line.unitPriceMinor} currency={line.currency ?? 'USD'} reference={line.referencePriceCnyMinor} />
      </View>
    </View>
  );
}

type NoteProps = { line: CartLine; kept: CheckoutNoteValue | undefined; onPress: () => void };

function Note({ line, kept, onPress }: NoteProps) {
  const text = useTexts(TEXTS);
  // A kept note replaces the one from the cart as a whole, not field by field. If the customer
  // emptied the note, `kept` has no text and no photos, and the row shows "Add" although the cart
  // line still has its note.
  const { note = '', mediaIds = [] } = kept ?? line;
  // Text goes before photos: 'Blue' with two photos shows 'Blue', two photos alone show '2
  // images', and nothing at all shows 'Add'. The same words are the button's accessible value.
  const written = note || (mediaIds.length > 0 ? `${mediaIds.length} ${text.images}` : text.add);
  return (
    <Pressable
      role="button"
      aria-label={`Edit note for ${line.title}`}
      aria-valuetext={written}
      onPress={onPress}
      style={styles.note}
    >
      <Text style={ui.body}>{text.notes}</Text>
      <Text numberOfLines={2} style={[ui.muted, styles.written]}>
        {written}
      </Text>
    </Pressable>
  );
}

const TEXTS = texts({
  sellers: ['Items from sellers', '卖家商品'],
  quantity: ['Qty', '数量'],
  notes: ['Notes', '备注'],
  images: ['images', '张图片'],
  add: ['Add', '添加'],
});

const styles = StyleSheet.create({
  group: { paddingVertical: 12, gap: 12, backgroundColor: commerceColors.surface },
  shop: { paddingHorizontal: 16, gap: 8, flexDirection: 'row', alignItems: 'center' },
  mark: { width: 16, height: 16 },
  grow: { flex: 1 },
  line: { gap: 12 },
  product: { paddingHorizontal: 16, gap: 12, flexDirection: 'row' },
  photo: { width: 72, height: 72, borderRadius: 4 },
  facts: { flex: 1, gap: 4 },
  option: { flexDirection: 'row', gap: 12 },
  note: { minHeight: 44, paddingHorizontal: 16, gap: 16, flexDirection: 'row', alignItems: 'center' },
  written: { flex: 1, textAlign: 'right' },
});
