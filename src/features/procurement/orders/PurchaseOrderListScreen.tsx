/*
 * Shows the orders as a paged list that can be narrowed by status and by typed text. Orders go
 * from `usePagedList` through `filterPurchases` and `useFiltered` into `VelmoraList`, and a press
 * on a card opens the detail route with the id of its order. Filter and search work on the orders
 * already held here, and the repository is asked for pages only.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { filterPurchases, PURCHASE_FILTERS, type PurchaseFilter } from '@/features/procurement/orders/purchaseOrders';
import { totalText } from '@/features/procurement/orders/usePurchaseActions';
import { textStyles } from '@/ui/brand/textStyles';
import { Image } from '@/platform/image';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { useFiltered } from '@/ui/hooks/useFiltered';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { SearchInput } from '@/ui/SearchInput';

/** The orders from links that we buy for the customer. */
export function PurchaseOrderListScreen({
  repository = mobileRepositories.purchasing,
}: {
  /**
   * Only `list` is needed, so a test can pass an object with that one method.
   */
  repository?: Pick<PurchasingRepository, 'list'>;
}) {
  // Neither the status nor the typed text is part of the key or of the request, so both can change
  // without loading the list under another key. `keyOf` is declared further down, which works
  // because this body runs only after the module has been evaluated.
  const orders = usePagedList(['purchase orders'], (page) => repository.list(page), { keyOf });
  const [filter, setFilter] = useState<PurchaseFilter>('all');
  const [typed, setTyped] = useState('');
  // Before the first answer `orders.data` is undefined and stays so here, which keeps "not loaded
  // yet" apart from "nothing matches". An empty array is truthy in JavaScript, so a loaded list
  // without orders still goes through the filter.
  const found = useFiltered(orders, orders.data && filterPurchases(orders.data, filter, typed));
  return (
    <VelmoraList
      isWholePage
      loadsAtEnd
      of={found}
      keyOf={keyOf}
      renderItem={(order) => <OrderCard order={order} />}
      header={
        <View style={styles.header}>
          <VelmoraHeader />
          <Text role="heading" style={styles.title}>
            Product orders
          </Text>
          <View style={styles.search}>
            <MaterialIcon name="search" size={20} color={colors.secondary} />
            <SearchInput
              aria-label="Search product orders"
              placeholder="Search by order no., product or link"
              placeholderTextColor={colors.muted}
              value={typed}
              onChangeText={setTyped}
              style={textStyles.body}
            />
            <MaterialIcon name="photo-camera" size={20} color={colors.secondary} />
          </View>
          <ChoiceRow role="radio" label="Status" options={PURCHASE_FILTERS} chosen={filter} onChoose={setFilter} />
        </View>
      }
      loading="Loading product orders…"
      failure="Unable to load product orders."
      empty={
        <VelmoraEmpty
          icon="inventory-2"
          title="No product orders yet"
          action={{ label: 'Start a Pomrel Shop order', onPress: () => openPage('/buy-for-me') }}
        />
      }
    />
  );
}

/**
 * Identifies an order both for paging and for the rendered rows. It uses the id alone, so an order
 * keeps its key when its status or version changes.
 */
const keyOf = ({ id }: PurchaseOrder) => id;

/**
 * The whole card is one button. Its accessible value repeats the status, title and total, and the
 * picture is hidden from screen readers. `replaceAll` matters for a status with two underscores:
 * 'out_of_stock' is read as 'out of stock' and shown as 'OUT OF STOCK'. An empty specification
 * counts as missing, because `||` also replaces an empty string.
 */
const OrderCard = ({ order }: { order: PurchaseOrder }) => (
  <Pressable
    role="button"
    aria-label={`Open ${order.orderNo}`}
    aria-valuetext={`${order.status.replaceAll('_', ' ')}, ${order.title}, ${totalText(order)}`}
    onPress={() => openPage({ pathname: '/purchase-orders/[id]', params: { id: order.id } })}
    style={styles.card}
  >
    <View style={[styles.row, styles.head]}>
      <Text style={[textStyles.strong, styles.number]}>{order.orderNo}</Text>
      <Text style={textStyles.muted}>{order.platform.toUpperCase()}</Text>
      <Text style={styles.pill}>{order.status.replaceAll('_', ' ').toUpperCase()}</Text>
    </View>
    <View style={styles.row}>
      <Image aria-hidden source={resolveMediaSource(order.imageUrl)} contentFit="cover" style={styles.picture} />
      <View style={styles.grow}>
        <Text numberOfLines={2} style={textStyles.body}>
          {order.title}
        </Text>
        <Text style={textStyles.muted}>{`${order.specification || 'No specification'} · Qty ${order.quantity}`}</Text>
        <Text style={textStyles.strong}>{totalText(order)}</Text>
      </View>
    </View>
  </Pressable>
);

/**
 * `number` takes the free width of its row and so pushes the platform and the status to the right.
 * `grow` gives the text what remains beside the 72 wide picture, so that a long title wraps there.
 * `overflow` in `pill` makes the background follow the rounded corners.
 */
const styles = StyleSheet.create({
  header: { gap: 12 },
  title: { ...velmoraTypography.heading, color: colors.ink },
  search: {
    minHeight: 48,
    paddingHorizontal: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surface,
  },
  card: {
    padding: 14,
    gap: 12,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: colors.surface,
  },
  row: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  // with large text, the state moves below the number
  head: { rowGap: 4, flexWrap: 'wrap' },
  number: { flexGrow: 1 },
  pill: {
    ...velmoraTypography.label,
    paddingVertical: 4,
    paddingHorizontal: 8,
    overflow: 'hidden',
    color: colors.ink,
    borderRadius: velmoraRadius.full,
    backgroundColor: colors.accentSoft,
  },
  picture: { width: 72, height: 72, borderRadius: velmoraRadius.lg, backgroundColor: colors.surfaceMuted },
});
