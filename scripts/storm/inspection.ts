import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import type { QcReview } from '@/core/contracts/warehouse';
import { createRoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { parcelState } from '@/features/warehouse/parcel/parcelState';
import { answerInspection, readParcel } from '@/features/warehouse/parcel/readParcel';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { arrivingLate } from './weather';

/**
 * Writes to the warehouse about a damaged item, sometimes the same words again, and accepts the item. In the end the
 * warehouse must have each message once, and the page must offer the next step.
 */
export async function inspection(day: Day): Promise<void> {
  const { chance, url, session, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const { customerId } = session;
  const backend = connect(day, fetch);
  const app = connect(day, transport);
  const steering = createSteering(url);
  await steering.seed('new-customer', { customerId });
  const { dented } = (await steering.seed('warehouse', { customerId })) as { dented: string };
  const drafts = createRoundDrafts();
  let parcel = await open();
  const roundId = parcel.review!.workflow.rounds.at(-1)!.id;

  async function open() {
    for (;;) {
      log('-- loads the page');
      const loaded = await readParcel(dented, app.warehouse, app.retail).catch(() => undefined);
      if (!loaded?.review) continue;
      drafts.settle(loaded.review);
      return loaded;
    }
  }

  /** After a failure, the buttons only work again when the page has been loaded. */
  async function press(run: (review: QcReview, send: Parameters<typeof drafts.write>[2]) => Promise<void>) {
    const send = async (action: Parameters<typeof answerInspection>[1]) => {
      parcel = await answerInspection(parcel, action, app.warehouse, app.retail);
    };
    await run(parcel.review!, send);
    if (drafts.store.getState().failed) parcel = await open();
  }

  const written = Array.from({ length: 1 + chance.below(4) }, () => chance.pick(['Is it whole?', 'Hello?']));
  for (const body of written) {
    drafts.change(roundId, { body });
    log(`-- writes "${body}"`);
    for (let tries = 0; drafts.store.getState().byRound.get(roundId)?.body; tries += 1) {
      assert(tries < 200, 'The message can not be sent');
      await press((review, send) => drafts.write(roundId, review, send));
    }
  }
  await allArrived();
  const { workflow } = (await backend.warehouse.getQcReview!(dented))!;
  const received = workflow.messages.filter(({ kind }) => kind === 'CUSTOMER').map(({ body }) => body);
  assert.deepEqual(received, written, 'The warehouse has other messages');

  for (let tries = 0; parcel.review!.workflow.rounds.at(-1)!.state === 'WAITING'; tries += 1) {
    assert(tries < 200, 'The item can not be accepted');
    drafts.change(roundId, { choice: 'ACCEPT' });
    await press((review, send) => drafts.choose(roundId, review, send));
  }
  while (parcelState(parcel.item, parcel.contents).isUnknown) parcel = await open();
  assert.equal(parcelState(parcel.item, parcel.contents).status, 'awaiting_user_decision', 'The page shows another state');
}

function connect({ url, session }: Day, fetchImpl: typeof fetch) {
  const client = createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken });
  return { warehouse: createWarehouseRepository(client), retail: createRetailOrderRepository(client, url) };
}
