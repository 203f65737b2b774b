/*
 * Advises the customer when a shipment has a problem or when its items are already in a paid one,
 * and finds that paid shipment. The search tries the unbooked shipments first, then loads the
 * other candidates one by one in batches. Its result goes to `ShippedAdvice`, which still shows
 * its text when nothing was found.
 */
import { StyleSheet, Text } from 'react-native';
import { mapInBatches } from '@/backend/client/pages';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { sharesItems } from '@/features/parcels/parcelFacts';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/** The carrier has a problem with the shipment, or has lost it. */
export function ExceptionAdvice() {
  const text = useTexts(TEXTS);
  return (
    <VelmoraCard>
      <Text style={styles.text}>{text.exception}</Text>
      <VelmoraButton onPress={() => openPage('/messages')}>{text.messages}</VelmoraButton>
      <VelmoraButton secondary onPress={openSupport}>
        {text.support}
      </VelmoraButton>
    </VelmoraCard>
  );
}

/** An unpaid shipment with items that are in a paid one, which isn't always found. */
export function ShippedAdvice({ paid }: { paid?: Consolidation }) {
  const text = useTexts(TEXTS);
  // Opens the same kind of page for the paid shipment, with its own id.
  const view = ({ id }: Consolidation) => openPage({ pathname: '/parcels/[id]', params: { id } });
  return (
    <VelmoraCard>
      <Text style={styles.text}>{text.shipped}</Text>
      {paid && <VelmoraButton onPress={() => view(paid)}>{text.view}</VelmoraButton>}
    </VelmoraCard>
  );
}

type Repository = Pick<ShippingRepository, 'listConsolidations' | 'getConsolidation' | 'listUnbooked'>;

/** Finds the paid shipment with the items of an unpaid one. */
export async function findShipped(repository: Repository, shipment: Consolidation): Promise<Consolidation | undefined> {
  const hasThem = (other: Consolidation) => sharesItems(shipment, other);
  // `listUnbooked` is optional. Without it, `found` is undefined and the flag decides whether to
  // go on.
  const found = (await repository.listUnbooked?.())?.find(hasThem);
  // The longer search below needs one request for each candidate, so it runs only if the shipment
  // is marked as shipped elsewhere.
  if (found || !shipment.isShippedElsewhere) return found;
  const { items } = await repository.listConsolidations();
  // Unpaid and cancelled shipments can't be the paid one, and retail parcels are left out too.
  // Filtering first saves their requests.
  const paid = items.filter((other) => !other.retailParcel && !isUnpaidShipment(other) && other.status !== 'cancelled');
  // Items are compared on the loaded details, not on the list entries. All candidates are loaded
  // before the first match is picked.
  return (await mapInBatches(paid, 6, (one) => repository.getConsolidation(one.id, { withContents: false }))).find(hasThem);
}

/**
 * Each pair holds the English text first, then the Chinese one.
 */
const TEXTS = texts({
  exception: [
    'There is a problem with this shipment. Your messages say what happens next.',
    '此运单出现异常，后续处理请查看消息。',
  ],
  messages: ['View messages', '查看消息'],
  support: ['Contact support', '联系客服'],
  shipped: [
    'Some or all of these items are in another shipment that you have paid. Cancel this one: you have paid nothing for it. If items are left, create a new shipment.',
    '部分或全部商品已在另一张已付款的运单中。此运单未扣款，请取消。如有剩余商品，请重新创建运单。',
  ],
  view: ['View paid shipment', '查看已付款运单'],
});

const styles = StyleSheet.create({ text: { fontSize: 14, lineHeight: 20, color: colors.ink } });
