/*
 * Plays the customer on the page of a damaged parcel: first the messages are sent, then the item
 * is accepted. `press` is the path for both. It runs a draft action, and after a failure it lets
 * the customer change their mind and loads the page again. The shared `parcel` is what the page
 * shows now, and `drafts` holds what is typed or chosen. The messages are compared with the
 * backend only after all late requests have arrived.
 */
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
 * Writes to the warehouse about a damaged item, sometimes the same words again, and accepts the item, sometimes after more
 * photos. Customers change their words and their choice when a request has failed. In the end the warehouse must have each
 * message once, and the page must offer the next step.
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
  // `drafts` must exist before this, because `open` settles the loaded review into it.
  let parcel = await open();
  const roundId = parcel.review!.workflow.rounds.at(-1)!.id;

  async function open() {
    // Tries without limit until a review is loaded, so the code after it can rely on
    // `parcel.review`.
    for (;;) {
      log('-- loads the page');
      const loaded = await readParcel(dented, app.warehouse, app.retail).catch(() => undefined);
      if (!loaded?.review) continue;
      drafts.settle(loaded.review);
      return loaded;
    }
  }

  /** After a failure, the buttons only work again when the page has been loaded. */
  async function press(
    run: (review: QcReview, send: Parameters<typeof drafts.write>[2]) => Promise<void>,
    changeMind = () => {},
  ) {
    const send = async (action: Parameters<typeof answerInspection>[1]) => {
      // Replaced only when the answer arrives. If the request fails, the page keeps showing the
      // old parcel until `press` loads it again.
      parcel = await answerInspection(parcel, action, app.warehouse, app.retail);
    };
    await run(parcel.review!, send);
    // A failure is read from the drafts' store. The new words are typed before the page is loaded,
    // so the reload has to cope with a changed draft.
    if (!drafts.store.getState().failed) return;
    changeMind();
    parcel = await open();
  }

  /** All that was sent for each message. Only the last words must arrive. */
  const written = Array.from({ length: 1 + chance.below(4) }, () => [chance.pick(['Is it whole?', 'Hello?'])]);
  for (const [index, words] of written.entries()) {
    const type = (body: string) => {
      log(`-- writes "${body}"`);
      drafts.change(roundId, { body });
    };
    type(words[0]!);
    // Runs only after a failed press. The earlier words may have arrived all the same, so they
    // stay in the list and the new ones are added.
    const correct = () => {
      if (chance.happens(0.8)) return;
      words.push(`Question ${index}, again ${words.length}`);
      type(words.at(-1)!);
    };
    // An empty draft is the sign that the message was sent. Until then the customer presses again
    // with the words typed last.
    for (let tries = 0; drafts.store.getState().byRound.get(roundId)?.body; tries += 1) {
      assert(tries < 200, 'The message can not be sent');
      await press((review, send) => drafts.write(roundId, review, send), correct);
    }
  }
  await allArrived();
  const { workflow } = (await backend.warehouse.getQcReview!(dented))!;
  const received = workflow.messages.filter(({ kind }) => kind === 'CUSTOMER').map(({ body }) => body);
  const expected: string[] = [];
  for (const words of written) {
    // Last words must always be there, earlier ones only if they are next in what was received.
    // For 'Hello?' corrected to 'Question 0, again 1', both are expected if 'Hello?' arrived
    // first. If only the correction arrived, 'Hello?' is skipped.
    for (const body of words) if (body === words.at(-1) || body === received[expected.length]) expected.push(body);
  }
  assert.deepEqual(received, expected, 'The warehouse has other messages');

  const latest = () => parcel.review!.workflow.rounds.at(-1)!;
  for (let tries = 0; latest().state === 'WAITING'; tries += 1) {
    assert(tries < 200, 'The item can not be accepted');
    // Read anew for each try, because a request for more evidence can lead to another round with
    // its own id and choice.
    const { id } = latest();
    const choice = chance.happens(0.2) ? 'MORE_EVIDENCE' : 'ACCEPT';
    log(`-- chooses ${choice}`);
    drafts.change(id, { choice });
    await press((review, send) => drafts.choose(id, review, send));
  }
  // The state can be unknown when part of the page failed to load, so it is loaded until there is
  // something to compare.
  while (parcelState(parcel.item, parcel.contents).isUnknown) parcel = await open();
  assert.equal(parcelState(parcel.item, parcel.contents).status, 'awaiting_user_decision', 'The page shows another state');
}

function connect({ url, session }: Day, fetchImpl: typeof fetch) {
  const client = createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken });
  return { warehouse: createWarehouseRepository(client), retail: createRetailOrderRepository(client, url) };
}
