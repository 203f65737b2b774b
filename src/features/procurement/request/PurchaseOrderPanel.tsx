/*
 * Shows an order right after it was created, with its price and the actions to pay or cancel it.
 * It begins with the order it was given and loads it again by its id. Everything below uses the
 * loaded state, which `PurchaseActions` also gets, so status, total and buttons speak of the same
 * order.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { texts } from '@/core/rules/texts';
import { PurchaseActions } from '@/features/procurement/orders/PurchaseActions';
import { PurchasePrice } from '@/features/procurement/orders/PurchasePrice';
import { totalText } from '@/features/procurement/orders/usePurchaseActions';
import { textStyles } from '@/ui/brand/textStyles';
import { Image } from '@/platform/image';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { resolveMediaSource } from '@/ui/productImages';

type Props = {
  /**
   * The order as it was when the screen got it. It may be out of date after a payment or a
   * cancellation, so the panel reads only its id and uses the rest as a first state.
   */
  order: PurchaseOrder;
  /**
   * `getLatestQuote` may be absent; the panel passes the repository on and never calls it itself.
   */
  repository: Pick<PurchasingRepository, 'applyAction' | 'get'> & Partial<Pick<PurchasingRepository, 'getLatestQuote'>>;
};

/** The new order, which can be paid or cancelled at once. */
export function PurchaseOrderPanel({ order: created, repository }: Props) {
  const { canceled } = useTexts(TEXTS);
  // The id is in the key, so another order gets a load of its own. With `initial`, the panel is
  // complete at once, without a blank moment while the request runs.
  const loaded = useLoad(['purchase order', created.id], () => repository.get(created.id), { initial: created });
  // Falls back to the given order when the load has no data, so the customer still sees the order
  // number.
  const order = loaded.data ?? created;
  return (
    <VelmoraCard>
      <View style={styles.created}>
        <MaterialIcon name="check-circle" size={40} color={colors.success} />
        <Text role="heading" style={styles.title}>
          Product order created
        </Text>
        <Text selectable style={textStyles.muted}>
          {order.orderNo}
        </Text>
        {order.status === 'cancelled' && (
          <Text role="status" accessibilityLiveRegion="polite" style={textStyles.strong}>
            {canceled}
          </Text>
        )}
      </View>
      {order.imageUrl !== '' && (
        <Image
          accessibilityLabel="Purchase product image"
          source={resolveMediaSource(order.imageUrl)}
          contentFit="contain"
          style={styles.picture}
        />
      )}
      <Text style={textStyles.strong}>{order.title}</Text>
      <Text style={textStyles.muted}>{order.specification}</Text>
      <Text style={styles.title}>{totalText(order)}</Text>
      <PurchasePrice order={order} repository={repository} />
      <PurchaseActions
        order={order}
        loaded={loaded}
        repository={repository}
        payLabel={(due) => `Pay ${due}`}
        cancelLabel="Cancel order"
      />
      <VelmoraButton secondary onPress={() => openPage({ pathname: '/purchase-orders/[id]', params: { id: order.id } })}>
        View order details
      </VelmoraButton>
    </VelmoraCard>
  );
}

/**
 * English first, then Chinese; `useTexts` picks one.
 */
const TEXTS = texts({ canceled: ['Order canceled', '订单已取消'] });

/**
 * The ratio reserves the picture's height before it has loaded: 300 wide gives 225 high, and the
 * text below doesn't jump.
 */
const styles = StyleSheet.create({
  created: { gap: 4, alignItems: 'center' },
  title: { ...velmoraTypography.title, color: colors.ink },
  picture: { width: '100%', aspectRatio: 4 / 3, borderRadius: velmoraRadius.xl, backgroundColor: colors.surfaceMuted },
});
