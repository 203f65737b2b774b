/*
 * Checks how a list of routes is filtered, sorted and labelled. Four sample routes run through the
 * same table of cases, which compares the ids left over and the number of active filters. The
 * helpers build on `routeQuote`, so a case states only the fields that matter to it.
 */
import type { ShipmentQuote, ShipmentRoute } from '@/core/contracts/shipping';
import {
  DEFAULT_ROUTE_FILTERS,
  filterShipmentRoutes,
  routeFilterCount,
  shipmentRouteCarrier,
  shipmentRouteCarriers,
  shipmentRouteTransport,
} from '@/features/shipment/routes/routeFilters';
import { routeQuote } from '@/features/shipment/samples';

const route = (routeId: string, fields: Partial<ShipmentQuote> = {}): ShipmentRoute => ({
  routeId,
  eligible: true,
  quote: routeQuote({ routeId, ...fields }),
});
/**
 * Has no `details`, so its carrier is empty and its transport unknown.
 */
const closed: ShipmentRoute = { routeId: 'closed', eligible: false, reason: 'ROUTE_UNAVAILABLE' };
const days = (minimum: number, maximum: number) => ({ etaDays: { minimum, maximum } });

const routes = [
  closed,
  route('dear', { payableMinor: 1000, ...days(0, 5), carrierName: ' Fed-Ex ', tag: 'AIR FREIGHT' }),
  route('yuan', {
    payableMinor: 500,
    currency: 'CNY',
    ...days(9, 12),
    channelDetails: { carrierName: 'fedex' },
    tag: 'Sea or air',
  }),
  route('cheap', { payableMinor: 800, ...days(3, 4), carrierName: 'Zebra', tag: '空运' }),
];
const show = (filters: Partial<typeof DEFAULT_ROUTE_FILTERS>) =>
  filterShipmentRoutes(routes, { ...DEFAULT_ROUTE_FILTERS, ...filters }).map(({ routeId }) => routeId);

// By price, "yuan" leads because CNY sorts before the sample currency, not because 500 is less
// than 800. By speed, the 0 to 5 days of "dear" count as unknown, so it follows "yuan" with 9. By
// air, "Sea or air" drops out because it counts as ocean.
test.each<[string, Partial<typeof DEFAULT_ROUTE_FILTERS>, string[], number]>([
  ['the backend’s order', {}, ['closed', 'dear', 'yuan', 'cheap'], 0],
  ['by price, each currency for itself', { sort: 'price' }, ['yuan', 'cheap', 'dear', 'closed'], 0],
  ['by speed, unknown times last', { sort: 'speed' }, ['cheap', 'yuan', 'dear', 'closed'], 0],
  ['by air', { transport: 'air' }, ['dear', 'cheap'], 1],
  ['two filters', { availableOnly: true, carriers: ['FedEx'] }, ['dear', 'yuan'], 2],
])('%s', (_, filters, shown, count) => {
  expect(show(filters)).toEqual(shown);
  expect(routeFilterCount({ ...DEFAULT_ROUTE_FILTERS, ...filters })).toBe(count);
});

// "ups" and "UPS" merge into one entry, while "DHL Express" stays a carrier of its own because
// only whole names are matched. "constructor" must come back as plain text and not as an inherited
// property.
test('known carriers come first, each once', () => {
  const names = ['DHL', 'zeta', 'Alpha', 'ups', 'UPS', 'DHL Express', 'constructor'];
  const carriers = shipmentRouteCarriers([...names.map((carrierName) => route('r', { carrierName })), closed]);
  expect(carriers).toEqual(['UPS', 'DHL', 'Alpha', 'constructor', 'DHL Express', 'zeta']);
  expect(shipmentRouteCarrier(closed)).toBe('');
});

// Only whole words count in English, so neither "AIRMAIL" nor "YunExpress" reveals a transport.
test.each([
  ['AIR EXPRESS', 'express'],
  ['sea and air', 'ocean'],
  ['AIRMAIL', 'unknown'],
  ['YunExpress', 'unknown'],
  ['快递', 'express'],
])('"%s" travels by %s', (tag, transport) => expect(shipmentRouteTransport(route('r', { tag }))).toBe(transport));
