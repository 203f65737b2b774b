/*
 * Shows one shipment, from its id in the route to the actions that its state allows. The outer
 * component loads it and handles a missing id or a failed request. `Shipment` then shows the
 * details, lets the customer choose a route, and offers payment or cancellation. A chosen route
 * replaces the loaded shipment directly, while cancelling and refreshing the settlement use a
 * reload. For an unpaid shipment it also looks for a paid one with the same items, because finding
 * one hides the button for international freight.
 */
import { usePathname } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { isNotFound } from '@/core/rules/failure';
import { isRetailBackedConsolidation } from '@/backend/repositories/retailParcel';
import type { Consolidation, FreightSettlement, ShippingRepository } from '@/core/contracts/shipping';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import {
  freightPayment,
  freightStatus,
  needsSupplement,
  packagingOf,
  parcelWeight,
  warehouseProgress,
} from '@/features/parcels/parcelFacts';
import { useCancellation } from '@/features/parcels/list/useCancellation';
import { DetailRow, FreightRouteCard, PackagingSummary, spokenRoute, StatusPill } from '@/features/parcels/parcelParts';
import { ExceptionAdvice, findShipped, ShippedAdvice } from '@/features/parcels/ShipmentAdvice';
import { shipmentRejectionReason } from '@/features/shipment/rules/failures';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { Loaded } from '@/ui/Loaded';
import { openPage } from '@/ui/navigation/openPage';

/**
 * `paySupplement` is not called here. Its presence alone decides whether the button for additional
 * freight can appear, and the payment itself happens on the page that the button opens.
 */
type Repository = Pick<
  ShippingRepository,
  'getConsolidation' | 'listConsolidations' | 'listUnbooked' | 'selectRoute' | 'paySupplement' | 'cancelUnpaid'
>;

/** One shipment: how far it is, what it costs, and what the customer can do next. */
export function ParcelDetailScreen({ repository = mobileRepositories.shipping }: { repository?: Repository }) {
  const { id = '' } = useParams('id');
  // The id falls back to an empty string, which switches the request off.
  const shipment = useLoad(['shipment', id], () => repository.getConsolidation(id), { enabled: id !== '' });
  // Applies to the error page alone: on this one path it leaves out its sub header.
  const hasHeader = usePathname() !== '/member-center/packageDetails';
  // Separates a parcel that doesn't exist from one that failed to load, so the customer gets the
  // matching description. Both cases keep the button to try again.
  const isMissing = id === '' || isNotFound(shipment.error);
  // Built before the loading state is known because it is used twice: for an empty id and as the
  // failure view of `Loaded`.
  const error = (
    <VelmoraScreen>
      {hasHeader && <VelmoraSubHeader />}
      <VelmoraError
        description={isMissing ? 'This parcel could not be found.' : 'This parcel could not be loaded.'}
        retryLabel="Try again"
        onRetry={shipment.retry}
      />
    </VelmoraScreen>
  );
  // Without an id no request starts, so the error can't wait for an answer.
  if (id === '') return error;
  return (
    <Loaded
      of={{ ...shipment, failed: Boolean(shipment.error) }}
      loading={<VelmoraLoading label="Loading shipment…" />}
      failure={error}
    >
      {(loaded) => <Shipment shipment={loaded} repository={repository} onChanged={shipment.replace} onReload={shipment.reload} />}
    </Loaded>
  );
}

type Props = {
  shipment: Consolidation;
  repository: Repository;
  /**
   * Puts a shipment that is already at hand in place of the loaded one, without another request.
   */
  onChanged(shipment: Consolidation): void;
  /**
   * Asks the repository for the shipment again. The promise lets a command wait until that is
   * done.
   */
  onReload(): Promise<unknown>;
};

function Shipment({ shipment, repository, onChanged, onReload }: Props) {
  const { status, warehouseStage: stage, destinationCountry, routes, selectedRouteId, freightSettlement } = shipment;
  const { lengthCm, widthCm, heightCm } = shipment;
  const isRetail = isRetailBackedConsolidation(shipment);
  // One missing size makes the product 0, and the row then says that the warehouse measures it.
  // Sizes of 40, 30 and 20 give 24000 and are shown. A retail shipment doesn't show its sizes even
  // if it has them.
  const isMeasured = !isRetail && lengthCm * widthCm * heightCm > 0;
  const packaging = packagingOf(shipment);
  // While a choice is running, all routes are disabled, so a second tap can't send another route
  // with the same version.
  const choosing = useCommand(
    async (routeId: string) => {
      // Sends the version that the customer has on screen, so the choice refers to that state of
      // the shipment.
      const answer = await repository.selectRoute(shipment.id, routeId, shipment.version);
      // the answer lacks the sizes of the parcels
      onChanged({ ...answer, lengthCm, widthCm, heightCm });
    },
    {
      changes: { data: shipment, reload: onReload },
      // The selected route alone isn't proof, because a shipment can name a route and still be
      // quoted. The choice counts as done when the status has moved on and the route is the wanted
      // one.
      worked: (now, routeId) => now.status !== 'quoted' && now.selectedRouteId === routeId,
    },
  );
  // Decides three things below: whether to search for a paid shipment, whether to use its result,
  // and whether cancelling is offered.
  const isUnpaid = isUnpaidShipment(shipment);
  const search = () => findShipped(repository, shipment);
  // The search can take several requests, so it runs just for unpaid shipments that aren't backed
  // by retail orders.
  const found = useLoad(['paid shipment with its items', shipment.id], search, { enabled: isUnpaid && !isRetail });
  // Once this shipment is no longer unpaid, an earlier search result must not bring up the advice
  // again.
  const paid = isUnpaid ? found.data : undefined;
  // Either source is enough. If the shipment has the flag but the search finds nothing, the advice
  // appears without a button to the paid one. The value also removes the hint about choosing a
  // route and the button for international freight, so the customer isn't asked to pay twice for
  // the same items.
  const isShippedElsewhere = shipment.isShippedElsewhere || paid !== undefined;
  // `cancel` can be absent, and then there is no button for it. The button passes the combined
  // `isShippedElsewhere` on, so the cancellation also knows about a paid shipment that only the
  // search has found.
  const { busy, notice, run: cancel } = useCancellation(repository, onReload);
  // A route can be tapped only if it is eligible and the shipment is still quoted. In other states
  // the routes stay visible but disabled, with the selected one marked.
  return (
    <VelmoraScreen>
      <VelmoraHeader back title="Shipment details" />
      <View style={styles.title}>
        <View style={styles.name}>
          <Text style={styles.muted}>{shipment.consolidationNo}</Text>
          <Text role="heading" style={styles.heading}>{`${destinationCountry} shipment`}</Text>
        </View>
        <StatusPill status={status} label={stage && warehouseProgress(stage)} />
      </View>
      {status === 'exception' && <ExceptionAdvice />}
      {isShippedElsewhere && <ShippedAdvice paid={paid} />}
      <VelmoraCard title="Shipment overview">
        {stage && <DetailRow label="Warehouse progress" value={warehouseProgress(stage)} />}
        <DetailRow label="Origin" value="Shenzhen, China" />
        <DetailRow label="Destination" value={destinationCountry} />
        <DetailRow label="Weight" value={parcelWeight(shipment)} />
        <DetailRow
          label="Dimensions"
          value={isMeasured ? `${lengthCm} × ${widthCm} × ${heightCm} cm` : 'Measured by warehouse'}
        />
        <DetailRow label="Items" value={String(shipment.itemIds.length)} />
      </VelmoraCard>
      {freightSettlement && <Settlement settlement={freightSettlement} onReload={onReload} />}
      {packaging.length > 0 && (
        <VelmoraCard title="Packaging">
          <PackagingSummary value={packaging} />
        </VelmoraCard>
      )}
      <VelmoraCard title="Freight route">
        {routes.map((route) => (
          <Choice
            key={route.routeId}
            role="radio"
            label={`Select route ${route.routeId}`}
            aria-valuetext={spokenRoute(route)}
            chosen={route.routeId === selectedRouteId}
            disabled={!route.eligible || choosing.busy || status !== 'quoted'}
            onPress={() => void choosing.run(route.routeId)}
            style={[styles.route, route.routeId === selectedRouteId && styles.chosen]}
          >
            <FreightRouteCard route={route} />
          </Choice>
        ))}
        {status === 'quoted' && !isShippedElsewhere && (
          <Text style={styles.muted}>Tap a route to choose it. Then you can pay.</Text>
        )}
        <VelmoraFormError>
          {choosing.failure &&
            (shipmentRejectionReason(choosing.failure.error, 'en') ??
              'Could not choose this route. Refresh the shipment and try again.')}
        </VelmoraFormError>
      </VelmoraCard>
      {needsSupplement(shipment) && repository.paySupplement && (
        <VelmoraButton onPress={() => openPage(freightPayment(shipment, true))}>Pay additional freight</VelmoraButton>
      )}
      {status === 'awaiting_payment' && !isShippedElsewhere && (
        <VelmoraButton onPress={() => openPage(freightPayment(shipment, false))}>Pay international freight</VelmoraButton>
      )}
      {cancel && isUnpaid && (
        <VelmoraButton secondary disabled={busy} onPress={() => void cancel({ ...shipment, isShippedElsewhere }, false)}>
          Cancel shipment
        </VelmoraButton>
      )}
      <VelmoraFormError>{notice}</VelmoraFormError>
    </VelmoraScreen>
  );
}

/**
 * Shows how the final freight compares with what was paid, followed by the single payments and
 * refunds. It receives the reload of the whole shipment, because the settlement is a part of it.
 */
function Settlement({ settlement, onReload }: { settlement: FreightSettlement; onReload(): Promise<unknown> }) {
  // A settlement without entries gets an empty list, so the rows below need no check.
  const { status, currency, payable, netCollected, amountDue, refundDue, refunded, entries = [] } = settlement;
  // Has its own busy state, so a refresh disables this button but not the routes or the cancel
  // button.
  const refreshing = useCommand(onReload);
  // Amounts become numbers just for the comparison and are shown as they came. An amount due of
  // "0.00" is 0, so its row is left out, and so is one that isn't a number. The refunded row stays
  // even at zero.
  return (
    <VelmoraCard title="Freight settlement">
      <DetailRow label="Status" value={freightStatus(status)} />
      <DetailRow label="Final freight" value={`${currency} ${payable}`} />
      <DetailRow label="Net paid" value={`${currency} ${netCollected}`} />
      {Number(amountDue) > 0 && <DetailRow label="Additional payment" value={`${currency} ${amountDue}`} />}
      {Number(refundDue) > 0 && <DetailRow label="Refund due" value={`${currency} ${refundDue}`} />}
      <DetailRow label="Refunded" value={`${currency} ${refunded}`} />
      <Text style={styles.muted}>
        Additional freight requires your confirmation. Refunds return to the original payment method after finance approval.
      </Text>
      {entries.map((entry) => (
        <DetailRow
          key={entry.id}
          label={`${entry.type === 'REFUND' ? 'Refund' : 'Additional payment'} · ${entry.reference}`}
          value={`${entry.amount} ${currency} · ${freightStatus(entry.status)}`}
        />
      ))}
      <VelmoraButton secondary disabled={refreshing.busy} onPress={() => void refreshing.run()}>
        Refresh settlement
      </VelmoraButton>
    </VelmoraCard>
  );
}

/**
 * `chosen` comes after `route` in the style list, so its border colour wins. It leaves the border
 * width alone, so a row keeps its size when it is selected.
 */
const styles = StyleSheet.create({
  // the state moves below a name that would not fit next to it
  title: { columnGap: 12, rowGap: 4, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  name: { flexGrow: 1, flexShrink: 1 },
  heading: { ...velmoraTypography.title, color: colors.ink },
  muted: { fontSize: 12, lineHeight: 18, color: colors.secondary },
  route: {
    minHeight: 64,
    padding: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: velmoraRadius.lg,
  },
  chosen: { borderColor: colors.accent, backgroundColor: colors.accentSoft },
});
