/*
 * Renders one ordered item as a block of a receipt: the shop, the product with its price, then its
 * services and notes. Services are matched by `orderItemId`, and notes through `notesOf`. Shop and
 * reference price come from `source`, which can arrive later, so the item must render without it
 * and gains them on a later render. Services and notes get a titled block only if the item has
 * some.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailCheckoutContext, RetailItemNote, RetailItemService, RetailOrderItem } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { OrderAttachments } from '@/features/orders/OrderAttachments';
import { notesOf, serviceInstructions } from '@/features/orders/orderFacts';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Price } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = {
  item: RetailOrderItem;
  /** All services of the order. */
  services: RetailItemService[];
  /**
   * May hold notes of other items. A note can have text, pictures or both: empty text is left out,
   * and attachments are drawn only when there are media ids.
   */
  notes: RetailItemNote[];
  /** The shop and the original price, once they are loaded. */
  source: RetailCheckoutContext['lines'][number] | undefined;
  /**
   * Used for the unit prices of services. The price of the product uses `item.currency`.
   */
  currency: string;
};

export function ReceiptItem({ item, services, notes, source, currency }: Props) {
  const text = useTexts(TEXTS);
  // Its length also decides whether the services block and its title appear. The comparison `> 0`
  // matters there: a bare 0 would be rendered as text outside `Text`, which React Native rejects.
  const own = services.filter(({ orderItemId }) => orderItemId === item.id);
  // The shop line needs a name that isn't empty, and `null` keeps an empty string from landing
  // directly in the `View`. A `sourcePlatform` of "JD" gets the `jd` mark, and any other value the
  // `taobao` one.
  return (
    <View style={receiptLayout.items}>
      {source?.shopName ? (
        <View style={styles.shop}>
          <Image source={source.sourcePlatform === 'JD' ? commerceAssets.jd : commerceAssets.taobao} style={styles.mark} />
          <Text numberOfLines={1} style={[ui.body, styles.grows]}>
            {source.shopName}
          </Text>
        </View>
      ) : null}
      <View style={receiptLayout.product}>
        <Image
          source={resolveProductImageSource(item.imageUrl, 'electronics')}
          contentFit="cover"
          style={receiptLayout.picture}
        />
        <View style={receiptLayout.productText}>
          <Text numberOfLines={2} style={ui.body}>
            {item.title}
          </Text>
          <View style={receiptLayout.row}>
            <Text style={[ui.muted, styles.grows]}>{item.spec}</Text>
            <Text style={ui.muted}>{`${text.quantity} ${item.quantity}`}</Text>
          </View>
          <Price lineItem minor={item.unitPriceMinor} currency={item.currency} reference={source?.referencePriceCnyMinor} />
        </View>
      </View>

      {own.length > 0 && (
        <View style={styles.block}>
          <Text style={styles.blockTitle}>{text.services}</Text>
          {own.map((service) => {
            // The total decides what is free, not the unit price: with a total of 0 the row says
            // "Free" whatever the unit price is. Otherwise it shows the unit price and the charged
            // quantity, as in a formatted 500 minor units followed by "× 3", without adding them
            // up.
            const { id, serviceName, totalPriceMinor, unitPriceMinor, chargedQuantity } = service;
            // An empty string means no instructions, and then the indented line is left out.
            const instructions = serviceInstructions(service);
            return (
              <View key={id}>
                <View style={styles.service}>
                  <FeatherIcon name="package" size={16} color={commerceColors.ink} />
                  <Text style={[ui.body, styles.grows]}>{serviceName}</Text>
                  <Text style={ui.body}>
                    {totalPriceMinor === 0 ? text.free : `${commerceMoney(unitPriceMinor, currency)} × ${chargedQuantity}`}
                  </Text>
                  <Image source={commerceAssets.checked} style={styles.mark} />
                </View>
                {instructions !== '' && <Text style={[ui.muted, styles.instructions]}>{instructions}</Text>}
              </View>
            );
          })}
        </View>
      )}

      {notesOf(notes, item.id).map(({ note, mediaIds }, index) => (
        <View key={index} style={styles.block}>
          <Text style={styles.blockTitle}>{text.notes}</Text>
          {note !== '' && <Text style={ui.body}>{note}</Text>}
          {mediaIds.length > 0 && <OrderAttachments ids={mediaIds} />}
        </View>
      ))}
    </View>
  );
}

const TEXTS = texts({
  quantity: ['Qty', '数量'],
  services: ['Extra Customized Service', '增值定制服务'],
  free: ['Free', '免费'],
  notes: ['Notes', '备注'],
});

/**
 * `grows` takes the free width of a row, which pushes the quantity, price or mark to its end. The
 * indent of 24 for `instructions` is the icon's 16 plus the gap of 8, so the text starts under the
 * service name; change them together.
 */
const styles = StyleSheet.create({
  shop: { gap: 6, flexDirection: 'row', alignItems: 'center' },
  mark: { width: 16, height: 16 },
  grows: { flex: 1 },
  block: { padding: 12, gap: 8, borderRadius: 8, backgroundColor: commerceColors.divider },
  blockTitle: { ...commerceFonts.semibold, fontSize: 13, lineHeight: 20, color: commerceColors.ink },
  service: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  instructions: { marginLeft: 24 },
});
