/*
 * Shows the routes for a parcel as cards, together with a filter bar, the cost promise and two
 * overlays: the filter sheet and the issue page. The parent owns the routes and the chosen id,
 * while the filters and the state of the overlays live here and are lost when the component
 * unmounts. Each render derives the shown routes, the chosen route and whether it is hidden, so
 * these can't get out of step. An eligible route is selected through its quote, and a refused one
 * leads to the issue page instead.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentQuote, ShipmentRoute, ShipmentRouteDiagnosis } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { costPromiseTexts } from '@/features/shipment/review/ShipmentCostPromise';
import { ShipmentCarrierCard, ShipmentUnavailableCarrierCard } from '@/features/shipment/routes/CarrierCards';
import { DEFAULT_ROUTE_FILTERS, filterShipmentRoutes, routeFilterCount } from '@/features/shipment/routes/routeFilters';
import { ShipmentRouteFilterEmpty, ShipmentRouteFilterResults } from '@/features/shipment/routes/ShipmentRouteFilterResults';
import { ShipmentRouteFilterSheet } from '@/features/shipment/routes/ShipmentRouteFilterSheet';
import { type RouteIssueItem, ShipmentRouteIssues } from '@/features/shipment/routes/ShipmentRouteIssues';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ShipmentSection } from '@/ui/shipment/controls';
import { NOTICE_BACKGROUND, s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  /** In the order in which the backend recommends them. */
  routes: readonly ShipmentRoute[];
  /** The routes are loading, or could not be loaded. So an empty list doesn't mean that there are none. */
  isPending: boolean;
  /** The id of the chosen route, or an empty text. */
  selected: string;
  packagingType: string;
  /**
   * Where the cost promise is drawn, 'before-routes' when missing. The place also decides the
   * look: a bordered notice before the cards, a section after them.
   */
  costPromisePlacement?: 'before-routes' | 'after-routes';
  /**
   * For the issue page, which finds the refused items by their ids in this list.
   */
  issueItems: RouteIssueItem[];
  /** Where the parcel goes. A route is checked again for another place. */
  destination: string;
  /** Missing while there is no address, because only then a route can be checked. */
  loadRouteIssues?(routeId: string): Promise<ShipmentRouteDiagnosis>;
  /**
   * Called with the quote of an eligible route. The card of a refused route has no select action.
   */
  onSelect(quote: ShipmentQuote): void;
  onDetails(route: ShipmentRoute): void;
  onEditAddress(): void;
  onReviewItems(): void;
  onRemoveItem(itemId: string): void;
  onRestoreItem(itemId: string): void;
};

/** All routes for the parcel, with filters. A chosen route stays chosen when a filter hides it. */
export function ShipmentCarriers({ routes, isPending, selected, packagingType, onSelect, onDetails, ...props }: Props) {
  const text = useTexts(TEXTS);
  const [filters, setFilters] = useState(DEFAULT_ROUTE_FILTERS);
  const { costPromisePlacement: placement = 'before-routes' } = props;
  const [isFiltering, setFiltering] = useState(false);
  // The refused route whose issue page is open, or undefined while it is closed. It holds the
  // route object itself, so a later change of `routes` doesn't replace it.
  const [troubled, setTroubled] = useState<ShipmentRoute>();
  const shown = filterShipmentRoutes(routes, filters);
  // Looked up in the full list and not in `shown`, so the filter bar can still name a chosen route
  // that a filter hides.
  const chosen = routes.find(({ routeId }) => routeId === selected);
  // Also true when the id matches no route at all, for example while the list is still empty. Then
  // `chosen` is undefined, and the filter bar draws no hint, because it needs both.
  const isHidden = selected !== '' && !shown.some(({ routeId }) => routeId === selected);
  // The promise is about the chosen route, so it is left out while that route isn't among the
  // cards, and also while any filter counts. `promise` is then false, which React draws as
  // nothing.
  const promise = routeFilterCount(filters) === 0 && !isHidden && (
    <CostPromise route={chosen} isSection={placement === 'after-routes'} />
  );
  // Closes the issue page before going elsewhere, so that it doesn't stay open over the next step.
  // Removing and restoring an item are passed on without this wrapper, so the page stays open and
  // can check the remaining items.
  const leaveFor = (go: () => void) => () => {
    setTroubled(undefined);
    go();
  };
  // An empty list has two answers: no routes at all gives the plain message once loading is over,
  // and routes that the filters all hide give the panel that clears them. The overlays are mounted
  // only while open, so the filter sheet starts from the current filters each time.
  return (
    <View>
      {!isPending && (
        <ShipmentRouteFilterResults
          filters={filters}
          count={shown.length}
          selectedRoute={chosen}
          hiddenSelection={isHidden}
          onOpen={() => setFiltering(true)}
          onChange={setFilters}
        />
      )}
      {placement === 'before-routes' && promise}
      {!isPending && routes.length === 0 && <Text style={[s.muted, styles.none]}>{text.noRoutes}</Text>}
      {routes.length > 0 && shown.length === 0 && <ShipmentRouteFilterEmpty onClear={() => setFilters(DEFAULT_ROUTE_FILTERS)} />}
      <View style={styles.cards}>
        {shown.map((route) => {
          // a route keeps its number when the customer sorts or filters
          const shared = { index: routes.indexOf(route), packagingType, onDetails: () => onDetails(route) };
          // `eligible` also tells the type checker which kind of route this is, so `route.quote`
          // can be read in the first branch.
          return route.eligible ? (
            <ShipmentCarrierCard
              key={route.routeId}
              {...shared}
              quote={route.quote}
              selected={route.routeId === selected}
              onSelect={() => onSelect(route.quote)}
            />
          ) : (
            <ShipmentUnavailableCarrierCard key={route.routeId} {...shared} route={route} onIssues={() => setTroubled(route)} />
          );
        })}
      </View>
      {placement === 'after-routes' && promise}
      {troubled && (
        <ShipmentRouteIssues
          route={troubled}
          items={props.issueItems}
          destination={props.destination}
          load={props.loadRouteIssues}
          onClose={() => setTroubled(undefined)}
          onEditAddress={leaveFor(props.onEditAddress)}
          onReviewItems={leaveFor(props.onReviewItems)}
          onRemoveItem={props.onRemoveItem}
          onRestoreItem={props.onRestoreItem}
        />
      )}
      {isFiltering && (
        <ShipmentRouteFilterSheet
          routes={routes}
          value={filters}
          onClose={() => setFiltering(false)}
          onApply={(applied) => {
            // The sheet hands back a complete set of filters, so it replaces the old one without a
            // merge.
            setFilters(applied);
            setFiltering(false);
          }}
        />
      )}
    </View>
  );
}

function CostPromise({ route, isSection }: { route?: ShipmentRoute; isSection: boolean }) {
  const text = useTexts(costPromiseTexts);
  // A missing route, a refused one and a quote without channel details all end as undefined here.
  const promise = route?.eligible ? route.quote.channelDetails?.costPromise : undefined;
  // At least one of the two promises must hold, otherwise there would be a title with an empty
  // body.
  if (!promise?.coverWeightOverage && !promise?.refundSavingsToBalance) return null;
  // With both flags set, the two sentences are joined by a space. With one, filter(Boolean) drops
  // the other entry, so no stray space is left.
  const body = [promise.coverWeightOverage && text.more, promise.refundSavingsToBalance && text.less].filter(Boolean).join(' ');
  if (isSection) return <ShipmentSection title={text.title} subtitle={body} />;
  return (
    <View accessible aria-label={text.title} style={styles.promise}>
      <View style={styles.promiseTitle}>
        <MaterialIcon name="verified-user" size={18} color={colors.ink} />
        <Text style={s.strong}>{text.title}</Text>
      </View>
      <Text style={s.smallBody}>{body}</Text>
    </View>
  );
}

/**
 * Each text is a pair, English first and Chinese second.
 */
const TEXTS = texts({
  noRoutes: [
    'No routes are available for this destination and parcel. Change the address or contact support.',
    '此地址和包裹没有可用线路，请修改收货地址或联系支持。',
  ],
});

const styles = StyleSheet.create({
  none: { padding: 16 },
  cards: { padding: 16, gap: 12 },
  promise: {
    marginHorizontal: 16,
    padding: 12,
    gap: 6,
    borderWidth: 1,
    borderColor: colors.accent,
    borderRadius: 10,
    backgroundColor: NOTICE_BACKGROUND,
  },
  promiseTitle: { gap: 8, flexDirection: 'row', alignItems: 'center' },
});
