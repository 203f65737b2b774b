/*
 * Renders one product of an order: picture, title, spec, quantity and unit price, followed by its
 * own services and notes. The parent passes lists that can cover other items too, and the item's
 * `id` selects what belongs here. Nothing is stored or changed, so the output follows from the
 * props and the language alone.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailItemNote, RetailItemService, RetailOrderItem } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { OrderAttachments } from '@/features/orders/OrderAttachments';
import { notesOf, serviceInstructions } from '@/features/orders/orderFacts';
import { orderPageMoney } from '@/features/orders/orderView';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { Image } from '@/platform/image';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = {
  item: RetailOrderItem;
  /** All services of the order. */
  services: RetailItemService[];
  /**
   * May hold notes of other items; `notesOf` picks by item id. The rows are keyed by position, so
   * they rely on a stable order.
   */
  notes: RetailItemNote[];
  /**
   * Applies to the unit price of the item. Each service is formatted in its own currency.
   */
  currency: string;
};

export function OrderedItem({ item, services, notes, currency }: Props) {
  const text = useTexts(TEXTS);
  // An item without services gives an empty array, and then no service row is drawn.
  const own = services.filter(({ orderItemId }) => orderItemId === item.id);
  // An empty `spec` also drops the separator: "Red" with quantity 2 reads "Red · Qty 2", and
  // without a spec just "Qty 2". The picture is hidden from screen readers, which get the product
  // from its title.
  return (
    <View style={receiptLayout.product}>
      <View aria-hidden>
        <Image
          source={resolveProductImageSource(item.imageUrl, 'electronics')}
          contentFit="cover"
          style={receiptLayout.picture}
        />
      </View>
      <View style={receiptLayout.productText}>
        <Text style={ui.body}>{item.title}</Text>
        <Text style={ui.muted}>{`${item.spec && `${item.spec} · `}${text.quantity} ${item.quantity}`}</Text>
        <Text style={styles.price}>{orderPageMoney(item.unitPriceMinor, currency)}</Text>
        {own.map((service) => {
          // The amount after the charged quantity is the total, so it must not be read as a price
          // per piece.
          const { id, serviceName, chargedQuantity, totalPriceMinor } = service;
          const instructions = serviceInstructions(service);
          return (
            <View key={id}>
              <Text style={ui.muted}>
                {`${serviceName} × ${chargedQuantity} · ${commerceMoney(totalPriceMinor, service.currency)}`}
              </Text>
              {instructions !== '' && <Text style={[ui.muted, styles.instructions]}>{instructions}</Text>}
            </View>
          );
        })}
        {notesOf(notes, item.id).map(({ note, mediaIds }, index) => (
          <View key={index} style={styles.note}>
            <Text style={ui.muted}>{text.note + note}</Text>
            {mediaIds.length > 0 && <OrderAttachments ids={mediaIds} />}
          </View>
        ))}
      </View>
    </View>
  );
}

const TEXTS = texts({
  quantity: ['Qty', '数量'],
  note: ['Notes: ', '备注：'],
});

const styles = StyleSheet.create({
  price: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  instructions: { marginLeft: 12 },
  note: { gap: 6 },
});
