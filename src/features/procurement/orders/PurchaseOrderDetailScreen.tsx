/*
 * Loads one order by the id in the route and shows its price, items, progress and payment. A
 * missing id or a not-found error ends in the same empty page, while other failures offer a retry.
 * `Detail` gets the order that was read and also the handle it was loaded with. Polling reloads
 * through that handle and `PurchaseActions` changes the order through it, so the whole page
 * follows one loaded value.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isNotFound } from '@/core/rules/failure';
import { mobileRepositories } from '@/backend/app/repositories';
import type { PurchaseOrder, PurchaseProduct, PurchasingRepository } from '@/core/contracts/purchasing';
import { texts } from '@/core/rules/texts';
import { isFilled } from '@/core/rules/values';
import { openSupport } from '@/features/help/helpParts';
import { OrderItemExecutionList } from '@/features/orders/items/OrderItemExecutionList';
import { PurchaseActions } from '@/features/procurement/orders/PurchaseActions';
import { PurchasePrice } from '@/features/procurement/orders/PurchasePrice';
import { totalText } from '@/features/procurement/orders/usePurchaseActions';
import { textStyles } from '@/ui/brand/textStyles';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { VelmoraEmpty, VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { type LoadedData, useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { usePoll } from '@/ui/hooks/usePoll';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { goBack, leaveTo, openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * `getLatestQuote` is optional because `PurchasePrice` shows no rows without it. The other two are
 * required: `get` loads the page, and `applyAction` pays.
 */
type Repository = Pick<PurchasingRepository, 'get' | 'applyAction'> & Partial<Pick<PurchasingRepository, 'getLatestQuote'>>;

/** One order from a link: what we buy, how far it is, and its payment. */
export function PurchaseOrderDetailScreen({ repository = mobileRepositories.purchasing }: { repository?: Repository }) {
  const { id = '' } = useParams('id');
  // The hook stands before the early return because React needs the same hooks in the same order
  // on every render. `enabled` keeps an empty id from being requested.
  const order = useLoad(['purchase order', id], () => repository.get(id), { enabled: id !== '' });
  if (id === '') return <NotFound />;
  return (
    <Loaded
      of={order}
      loading={
        <VelmoraScreen>
          <VelmoraHeader />
          <VelmoraLoading label="Loading product order…" />
        </VelmoraScreen>
      }
      failure={
        isNotFound(order.error) ? (
          <NotFound />
        ) : (
          <VelmoraScreen>
            <VelmoraHeader />
            <VelmoraError description="This product order could not be loaded." retryLabel="Try again" onRetry={order.retry} />
          </VelmoraScreen>
        )
      }
    >
      {(read) => <Detail key={read.id} order={read} loaded={order} repository={repository} />}
    </Loaded>
  );
}

/**
 * Serves both a route without an id and an order the repository doesn't find. It offers the way to
 * the order list instead of a retry.
 */
const NotFound = () => (
  <VelmoraScreen>
    <VelmoraHeader />
    <VelmoraEmpty
      icon="error-outline"
      title="Product order not found"
      description="The order may have been removed or the link is invalid."
      action={{ label: 'Back to Product Orders', onPress: () => leaveTo('/buy-for-me/orders') }}
    />
  </VelmoraScreen>
);

type Props = { order: PurchaseOrder; loaded: LoadedData<PurchaseOrder>; repository: Repository };

/**
 * The caller uses the order id as `key`, so another order mounts a new `Detail`. Without that, the
 * payment method and the last pressed button kept inside `PurchaseActions` would carry over to it.
 */
function Detail({ order, loaded, repository }: Props) {
  const text = useTexts(TEXTS);
  // Reloads every five seconds while the order is being booked. Each answer arrives as a new
  // `order`, so polling ends by itself once the flag is gone. The progress list below stays hidden
  // for the same period.
  usePoll(loaded.reload, { every: 5000, enabled: order.isBeingBooked === true });
  // An order may come without `items`. The empty default then makes the page describe it by its
  // own platform, link, specification and quantity.
  const { id, orderNo, status, title, items = [], orderItemId } = order;
  // What the progress list follows: the items if there are some, otherwise the single
  // `orderItemId` under the title of the order. With no items, `orderItemId` 'a' and title 'Lamp',
  // this gives one entry with id 'a' and title 'Lamp'. With neither, the list is empty.
  const tracked = items.length > 0 ? items : orderItemId ? [{ id: orderItemId, title }] : [];
  return (
    <VelmoraScreen>
      <View style={styles.header}>
        <Pressable role="button" aria-label="Back from product order" onPress={goBack} style={styles.back}>
          <MaterialIcon name="arrow-back" size={22} color={colors.ink} />
        </Pressable>
        <Text role="heading" style={[textStyles.strong, styles.page]}>
          PRODUCT ORDER
        </Text>
      </View>
      <Text style={textStyles.muted}>{`${orderNo} / ${status.toUpperCase()}`}</Text>
      <Text style={styles.title}>{items.length > 1 ? text.items(items.length) : title}</Text>
      <Text style={styles.title}>{totalText(order)}</Text>
      {status === 'out_of_stock' && (
        <VelmoraCard>
          <Text style={textStyles.body}>{text.soldOut}</Text>
          <VelmoraButton secondary onPress={() => openPage('/wallet')}>
            {text.wallet}
          </VelmoraButton>
          <VelmoraButton secondary onPress={openSupport}>
            {text.support}
          </VelmoraButton>
        </VelmoraCard>
      )}
      <PurchasePrice order={order} repository={repository} />
      {items.map((item) => (
        <VelmoraCard key={item.id} title={item.title}>
          <Text style={textStyles.muted}>
            {[item.platform.toUpperCase(), item.specification, `${text.quantity} ${item.quantity}`].filter(isFilled).join(' · ')}
          </Text>
          <ProductLink of={item} />
        </VelmoraCard>
      ))}
      {items.length === 0 && (
        <>
          <VelmoraCard title="SOURCE">
            <Text style={textStyles.body}>{order.platform.toUpperCase()}</Text>
            <ProductLink of={order} />
          </VelmoraCard>
          <VelmoraCard title="SPECIFICATION">
            <Text style={textStyles.body}>{order.specification}</Text>
            <Text style={textStyles.muted}>{`Quantity ${order.quantity}`}</Text>
          </VelmoraCard>
        </>
      )}
      {!order.isBeingBooked && (
        <View style={styles.progress}>
          <OrderItemExecutionList
            orderId={id}
            orderVersion={order.version}
            isOver={status === 'cancelled'}
            items={tracked.map((item) => ({ id: item.id, title: item.title }))}
            repository={mobileRepositories.retail}
          />
        </View>
      )}
      <PurchaseActions order={order} loaded={loaded} repository={repository} payLabel={() => text.pay} />
    </VelmoraScreen>
  );
}

/**
 * Plain selectable text: the customer can copy the address, but pressing it opens nothing.
 */
const ProductLink = ({ of }: { of: Pick<PurchaseProduct, 'productUrl'> }) => (
  <Text selectable style={textStyles.muted}>
    {of.productUrl}
  </Text>
);

/**
 * Each pair holds the English text first, then the Chinese one. `items` is used only for more than
 * one item, so its English plural fits; a single item shows the title of the order.
 */
const TEXTS = texts({
  items: [(count: number) => `${count} items`, (count) => `${count} 个商品`],
  quantity: ['Qty', '数量'],
  pay: ['Pay order', '支付订单'],
  soldOut: [
    'The seller can’t deliver this order. If you don’t get the money back, contact support.',
    '卖家无法供应此订单的商品。如未收到退款，请联系客服。',
  ],
  wallet: ['View wallet', '查看钱包'],
  support: ['Contact support', '联系客服'],
});

/**
 * The 22 wide icon sits centered in a 44 wide press area, which leaves 11 on each side. The margin
 * of -8 takes back most of that, so the icon starts 3 from the edge of the header's place.
 * `overflow` in `progress` cuts the list off at the rounded corners.
 */
const styles = StyleSheet.create({
  header: { minHeight: 48, marginLeft: -8, gap: 4, flexDirection: 'row', alignItems: 'center' },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  page: { flexShrink: 1 },
  title: { ...velmoraTypography.title, color: colors.ink },
  progress: { overflow: 'hidden', borderRadius: velmoraRadius.card },
});
