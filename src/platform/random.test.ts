/*
 * Holds the phone's and the page's generator to one rule: version 4 form, no immediate repeat.
 */
import { randomUuid } from './random';
import { randomUuid as randomUuidOnThePage } from './random.web';

test.each([randomUuid, randomUuidOnThePage])('identifiers are version 4 and differ', (uuid) => {
  expect(uuid()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
  expect(uuid()).not.toBe(uuid());
});
