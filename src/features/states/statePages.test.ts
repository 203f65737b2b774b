/*
 * Checks that a lookup needs the exact id, with undefined for anything else, and that the list
 * holds 50 distinct ids.
 */
import { getVelmoraStatePage, VELMORA_STATE_PAGES } from './statePages';

test('finds a state only by its exact id', () => {
  expect(getVelmoraStatePage('G03-S04')?.name).toBe('Price and availability changed');
  for (const id of ['g03-s04', 'G3-S4', 'G14-S01', '', undefined]) expect(getVelmoraStatePage(id)).toBeUndefined();
  expect(new Set(VELMORA_STATE_PAGES.map(({ id }) => id)).size).toBe(50);
});
