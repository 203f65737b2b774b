/*
 * Draws one order of the list as a card: number and status, date and amount, pictures with a short
 * summary, and two buttons. It holds no state and loads no order data; the facts come from the
 * order, and presses go back through onOpen and onBuyAgain. The status is used in two forms: the
 * exact one gives the words, and its bucket gives the colour and the choice of the main button.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailOrder } from '@/core/contracts/retail';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { piecesOf } from '@/features/orders/orderFacts';
import { orderListMoney, statusBucket, titlesOf } from '@/features/orders/ordersList';
import { retailStatusLabels } from '@/features/orders/orderStatus';
import { Image } from '@/platform/image';
import { velmoraColors, velmoraRadius, velmoraShadow } from '@/ui/brand/tokens';
import { commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = { order: RetailOrder; onOpen: () => void; onBuyAgain: () => void };

export function OrderCard({ order, onOpen, onBuyAgain }: Props) {
  const text = useTexts(TEXTS);
  const status = useTexts(retailStatusLabels)[order.status];
  const bucket = statusBucket(order.status);
  const isToPay = bucket === 'toPay';
  // Pay now doesn't start a payment from the card. It calls the same onOpen as View details, so
  // paying goes on from the opened order.
  const main = isToPay ? { label: text.pay, onPress: onOpen } : { label: text.buyAgain, onPress: onBuyAgain };
  // The card stays short for large orders: at most two pictures are drawn and the titles are cut
  // after two lines, while the item count comes from all items. If writeDate gives an empty text,
  // the words for a recent order stand in for the date. The details button names the order number
  // for screen readers, since each card has a button with the same visible label.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Text style={styles.orderNo}>{text.orderNo(order.orderNo)}</Text>
        <Text style={[styles.status, { color: STATUS_COLORS[bucket] }]}>{status}</Text>
      </View>
      <View style={styles.row}>
        {/* dates read in English in both languages here */}
        <Text style={styles.small}>{writeDate(order.createdAt, 'Jul 6, 2026, 04:05 PM', 'en') || text.recently}</Text>
        <Text style={styles.amount}>{orderListMoney(order.payableTotalMinor, order.currency)}</Text>
      </View>
      <View style={styles.goods}>
        <View aria-hidden style={styles.pictures}>
          {order.items.slice(0, 2).map(({ id, imageUrl }) => (
            <Image
              key={id}
              source={resolveProductImageSource(imageUrl, 'electronics')}
              contentFit="cover"
              style={styles.picture}
            />
          ))}
        </View>
        <View style={styles.facts}>
          <Text style={styles.strong}>{text.items(piecesOf(order.items))}</Text>
          <Text style={styles.small}>{text.seller}</Text>
          <Text style={[styles.small, isToPay && styles.due]}>{status}</Text>
          <Text numberOfLines={2} style={styles.small}>
            {titlesOf(order)}
          </Text>
        </View>
      </View>
      <View style={styles.actions}>
        <Pressable role="button" aria-label={`${text.details} ${order.orderNo}`} onPress={onOpen} style={styles.button}>
          <Text style={styles.buttonText}>{text.details}</Text>
        </Pressable>
        <Pressable role="button" aria-label={main.label} onPress={main.onPress} style={[styles.button, styles.main]}>
          <Text style={styles.buttonText}>{main.label}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const { ink, secondary, warning, success, surface, borderStrong, accent, surfacePressed } = velmoraColors;
/**
 * The colour is looked up by bucket with no fallback, so a bucket added to statusBucket needs an
 * entry here. Completed and cancelled orders share one colour.
 */
const STATUS_COLORS = { toPay: warning, paid: '#2878D0', completed: success, cancelled: success };

/**
 * Entries that need a value are functions. In English, 1 gives "1 item" and 3 gives "3 items"; the
 * Chinese form is the same for both.
 */
const TEXTS = texts({
  orderNo: [(orderNo: string) => `Order No. ${orderNo}`, (orderNo) => `订单号 ${orderNo}`],
  items: [(count: number) => `${count} ${count === 1 ? 'item' : 'items'}`, (count) => `${count} 件商品`],
  recently: ['Created recently', '刚刚创建'],
  seller: ['From Velmora Marketplace', '来自 Velmora 商城'],
  details: ['View details', '查看详情'],
  pay: ['Pay now', '立即付款'],
  buyAgain: ['Buy again', '再次购买'],
});

/**
 * The automatic left margin of status and amount keeps them at the right edge even after they wrap
 * onto a line of their own. In the button's style list, main comes after button, so its border
 * colour wins.
 */
const styles = StyleSheet.create({
  card: { padding: 16, gap: 8, borderRadius: velmoraRadius.card, backgroundColor: surface, ...velmoraShadow },
  // the right text moves below the left one if both are long
  row: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap' },
  orderNo: { flexShrink: 1, ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  status: {
    flexShrink: 1,
    marginLeft: 'auto',
    ...commerceFonts.semibold,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'right',
  },
  small: { ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: secondary },
  amount: { marginLeft: 'auto', ...commerceFonts.semibold, fontSize: 15, lineHeight: 20, color: ink },
  goods: { gap: 12, flexDirection: 'row' },
  pictures: { gap: 6, flexDirection: 'row' },
  picture: { width: 60, height: 60, borderRadius: velmoraRadius.lg, backgroundColor: surfacePressed },
  facts: { flex: 1 },
  strong: { ...commerceFonts.medium, fontSize: 13, lineHeight: 18, color: ink },
  due: { color: warning },
  actions: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end' },
  button: {
    minHeight: 40,
    paddingVertical: 8,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: borderStrong,
    borderRadius: velmoraRadius.lg,
  },
  main: { borderColor: accent, backgroundColor: accent },
  buttonText: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
