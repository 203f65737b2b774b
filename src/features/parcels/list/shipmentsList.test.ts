/*
 * Checks the pure rules of the shipment list: tab membership, the tabs on offer, search and order.
 * Shipments are built from a few defaults and cast to the full type, so a rule that reads another
 * field needs it added here.
 */
import type { Consolidation } from '@/core/contracts/shipping';
import { inOrder, matchesStatus, SHIPMENT_TABS, searchShipments, tabOf, tabsFor } from '@/features/parcels/list/shipmentsList';

const shipment = (fields: Partial<Consolidation>) =>
  ({ consolidationNo: 'SH1', destinationCountry: 'DE', status: 'quoted', routes: [], ...fields }) as Consolidation;
const heavier = { status: 'SUPPLEMENT_REQUIRED' } as Consolidation['freightSettlement'];

// A shipment can be in several tabs at once. The expected tabs stand in the order of
// SHIPMENT_TABS, because filter keeps it and toEqual compares it.
test.each([
  ['quoted', {}, ['all', 'consolidation']],
  ['awaiting_payment', {}, ['all', 'consolidation', 'toPay']],
  ['delivered', {}, ['all', 'completed']],
  ['delivered', { freightSettlement: heavier }, ['all', 'toPay', 'completed']],
  ['exception', {}, ['all', 'exception']],
] as const)('a shipment that is %s %j is in %j', (status, fields, tabs) =>
  expect(SHIPMENT_TABS.filter((tab) => matchesStatus(shipment({ status, ...fields }), tab))).toEqual(tabs),
);

test('only other pages lead to the tab of goods that wait', () => {
  expect(tabsFor(tabOf('consolidation')).slice(0, 3)).toEqual(['all', 'consolidation', 'toPay']);
  // An unknown status falls back to "all", which drops "consolidation": 8 - 1 = 7. Plain objects
  // inherit this word, so a lookup in an object would find it.
  expect(tabsFor(tabOf('constructor'))).toHaveLength(7);
});

test('finds a shipment by number, route or destination', () => {
  const list = [shipment({ selectedRouteId: 'air' }), shipment({ consolidationNo: 'SH2', destinationCountry: 'US' })];
  // Every country reads Germany here, so "germ" finds SH2 as well.
  const names = { country: () => 'Germany', route: (one: Consolidation) => one.selectedRouteId && 'Air Express' };
  const find = (typed: string) => searchShipments(list, typed, names).map(({ consolidationNo }) => consolidationNo);
  expect([find(' sh2 '), find('express'), find('us'), find('germ'), find(' ')]).toEqual([
    ['SH2'],
    ['SH1'],
    ['SH2'],
    ['SH1', 'SH2'],
    ['SH1', 'SH2'],
  ]);
});

test('shipments of purchased items that are older than the loaded pages wait for the next page', () => {
  const retailParcel = {} as Consolidation['retailParcel'];
  const list = [
    shipment({ id: 'own', createdAt: '2026-05-02' }),
    shipment({ id: 'old', createdAt: '2026-05-01', retailParcel }),
    shipment({ id: 'new', createdAt: '2026-05-03', retailParcel }),
  ];
  // Sorted, the list is new, own, old. Until it is complete, it ends at the last shipment without
  // a retailParcel: 3 - 1 = 2 remain.
  const ids = (isComplete: boolean) => inOrder(list, isComplete).map(({ id }) => id);
  expect([ids(false), ids(true)]).toEqual([
    ['new', 'own'],
    ['new', 'own', 'old'],
  ]);
});
