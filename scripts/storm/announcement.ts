import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createForwardingRepository } from '@/backend/repositories/forwarding';
import { createKeyRing } from '@/core/state/keyRing';
import { createAnnouncements, detailsOf, EMPTY_PRE_ALERT, preAlertInput } from '@/features/forwarding/preAlert';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { arrivingLate } from './weather';

/**
 * Announces a few parcels, and corrects the number or the value after a failure. The warehouse must have exactly the parcels
 * of which the app has said so, with the details that it has shown. When the app ends, it remembers only the newest form. So
 * nobody ends it here after a correction.
 */
export async function announcement(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const connect = (fetchImpl: typeof fetch) =>
    createForwardingRepository(createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken }));
  const backend = connect(fetch);
  await createSteering(url).seed('new-customer', { customerId: session.customerId });
  const type = () => ({
    ...EMPTY_PRE_ALERT,
    trackingNo: chance.pick(['YT111111', 'YT222222', 'YT333333']),
    parcelName: 'Shoes',
    declaredValueCny: chance.pick(['12', '120']),
  });
  /** The details of each parcel, by its number. */
  const shown = new Map<string, string>();

  for (let visits = 1 + chance.below(3); visits > 0; visits -= 1) {
    let announcements = createAnnouncements(connect(transport));
    const keys = createKeyRing('mobile_forwarding_', () => `${visits}-${chance.below(2 ** 31)}`);
    let form = type();
    let isCorrected = false;
    for (let tries = 0, isDone = false; !isDone; tries += 1) {
      assert(tries < 200, 'The parcel can not be announced');
      if (tries > 0 && !isCorrected && chance.happens(0.1)) {
        log('-- the app starts again, and the form comes back');
        announcements = createAnnouncements(connect(transport));
        announcements.remember(form.trackingNo);
        keys.clear();
      }
      if (chance.happens(0.3)) {
        // takes longer than a late request
        await allArrived();
        form = type();
        isCorrected = true;
      }
      const request = preAlertInput(form);
      log(`-- announces ${request.trackingNo}, ${detailsOf(request)}`);
      try {
        const parcel = await announcements.send({ ...request, idempotencyKey: keys.keyFor(form) });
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
  await allArrived();
  const announced = (await backend.list()).map((parcel) => [parcel.trackingNo, detailsOf(parcel)]);
  assert.deepEqual(announced.sort(), [...shown].sort(), 'The warehouse expects other parcels than the app has said');
}
