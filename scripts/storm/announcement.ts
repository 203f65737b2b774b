import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createForwardingRepository } from '@/backend/repositories/forwarding';
import { createKeyRing } from '@/core/state/keyRing';
import { announceParcel, detailsOf, EMPTY_PRE_ALERT, preAlertInput } from '@/features/forwarding/preAlert';
import { createUnsettled } from '@/features/payments/unsettled';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { arrivingLate } from './weather';

/**
 * Announces a few parcels, and corrects the number, the value or the note after a failure, while the app can end at any
 * moment. The warehouse must have exactly the parcels of which the app has said so, with the details that it has shown.
 */
export async function announcement(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  /** Also those on which the backend still works. */
  const allEnded = () => Promise.all([allArrived(), pause(60)]);
  const connect = (fetchImpl: typeof fetch) =>
    createForwardingRepository(createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken }));
  const backend = connect(fetch);
  const app = connect(transport);
  const phone = createPhone(day, 0);
  await createSteering(url).seed('new-customer', { customerId: session.customerId });
  const type = () => ({
    ...EMPTY_PRE_ALERT,
    trackingNo: chance.pick(['YT111111', 'YT222222', 'YT333333']),
    parcelName: 'Shoes',
    declaredValueCny: chance.pick(['12', '120']),
    note: chance.pick(['', 'Fragile']),
  });
  /** The details of each parcel, by its number. */
  const shown = new Map<string, string>();

  for (let visits = 1 + chance.below(3); visits > 0; visits -= 1) {
    const keys = createKeyRing('mobile_forwarding_', () => `${visits}-${chance.below(2 ** 31)}`);
    let form = type();
    for (let tries = 0, isDone = false; !isDone; tries += 1) {
      assert(tries < 200, 'The parcel can not be announced');
      if (chance.happens(0.1)) {
        log('-- the app starts again, and the form comes back');
        keys.clear();
      }
      if (chance.happens(0.3)) {
        // takes longer than any request
        await allEnded();
        form = type();
      }
      const request = preAlertInput(form);
      log(`-- announces ${request.trackingNo}, ${detailsOf(request)}`);
      try {
        const last = createUnsettled('parcel', session.customerId, phone);
        const parcel = await keys.send(form, (idempotencyKey) => announceParcel({ ...request, idempotencyKey }, app, last));
        assert(parcel.isEarlier || detailsOf(parcel) === detailsOf(request), 'The page is silent about other details');
        shown.set(parcel.trackingNo, detailsOf(parcel));
        isDone = true;
      } catch (error) {
        if (error instanceof assert.AssertionError) throw error;
        log(`-- ${(error as Error).message}`);
        // the customer looks at the warehouse
        if ((error as Error).message === 'OTHER_NUMBER_ANNOUNCED')
          for (const parcel of await backend.list()) shown.set(parcel.trackingNo, detailsOf(parcel));
      }
    }
  }
  await allEnded();
  const announced = (await backend.list()).map((parcel) => [parcel.trackingNo, detailsOf(parcel)]);
  assert.deepEqual(announced.sort(), [...shown].sort(), 'The warehouse expects other parcels than the app has said');
}
