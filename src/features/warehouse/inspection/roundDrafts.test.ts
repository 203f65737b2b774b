/*
 * Checks the drafts store and the rules for rounds with a fake picker, upload and request. Each
 * call of `open` creates its own store, so no draft leaks from one test into another. `review` and
 * `round` build only the fields that the tested code reads.
 */
import type { QcReview, QcReviewAction } from '@/core/contracts/warehouse';
import { createRoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { acceptsChoice, roundsOf } from '@/features/warehouse/inspection/rounds';

const photo = (base64: string) => ({ uri: 'file:///photo.jpg', base64 });

function open(picked: { uri: string; base64?: string } | null = photo('/9j/')) {
  const sent: QcReviewAction[] = [];
  const drafts = createRoundDrafts(async () => picked);
  let uploads = 0;
  return {
    ...drafts,
    sent,
    // Records the actions in order. `void` drops the number that `push` returns.
    send: async (action: QcReviewAction) => void sent.push(action),
    // Fails like a request whose answer was lost; the store can't tell whether the message
    // arrived.
    lose: async () => {
      throw new Error('offline');
    },
    // The ids count up from `image-1` in each store, so a test can name the image it detaches.
    upload: async () => ({ id: `image-${++uploads}` }),
    draft: (roundId: string) => drafts.store.getState().byRound.get(roundId),
  };
}

test('sends a list of images only after the first image was attached, and then always', async () => {
  const { change, write, attach, detach, sent, send, upload } = open();
  const say = async (body: string) => {
    change('1', { body });
    await write('1', review([]), send);
  };
  await say('  Is it whole? ');
  await attach('1', upload);
  await say('See here');
  await attach('1', upload);
  detach('1', 'image-2');
  await say('Never mind');
  // The version 6 comes from the task in `review`.
  const common = { action: 'MESSAGE', expectedVersion: 6, roundId: '1' };
  expect(sent).toEqual([
    { ...common, body: 'Is it whole?' },
    { ...common, body: 'See here', images: ['image-1'] },
    { ...common, body: 'Never mind', images: [] },
  ]);
  // `toEqual` ignores properties that are undefined, so the missing list needs a check of its own.
  expect(sent[0]).not.toHaveProperty('images');
});

test('sends only one request at a time, and keeps the drafts of other rounds', async () => {
  const { change, choose, write, sent, send, draft } = open();
  change('1', { choice: 'ACCEPT' });
  change('2', { body: 'Wait' });
  // Not awaited on purpose: `busy` is already set when `write` starts, so `write` returns without
  // sending and leaves the draft of round 2 alone.
  const first = choose('1', review([]), send);
  await write('2', review([]), send);
  await first;
  expect(sent).toEqual([{ action: 'CHOOSE', expectedVersion: 6, roundId: '1', choice: 'ACCEPT' }]);
  expect(draft('2')).toEqual({ body: 'Wait' });
});

test('accepts at most four images, and no image that is too large', async () => {
  const small = open();
  // The fifth try returns before it picks a photo.
  for (let tries = 0; tries < 5; tries++) await small.attach('1', small.upload);
  expect(small.draft('1')?.images).toHaveLength(4);

  // One photo is a single character over the limit, the other has no base64 at all. Both fail
  // before the upload, so no draft is created.
  for (const unusable of [photo('x'.repeat(11_200_001)), { uri: 'file:///photo.jpg' }]) {
    const { attach, upload, store, draft } = open(unusable);
    await attach('1', upload);
    expect([store.getState().failed, draft('1')]).toEqual([true, undefined]);
  }
});

test.each([
  ['arrived', [{ id: 'old' }, { id: 'new' }], undefined],
  ['did not arrive, even if an older one has the same text', [{ id: 'old' }], { body: 'Hello?' }],
])('after a lost answer, drops the message if it %s', async (_, ids, kept) => {
  const { change, write, settle, lose, store, draft } = open();
  // Both messages have the same text, so only their ids can tell the old one from the new one.
  const messages = ids.map((id) => ({ ...id, roundId: '1', kind: 'CUSTOMER', body: 'Hello?' }));
  change('1', { body: 'Hello?' });
  change('2', { body: 'Not sent yet', choice: 'ACCEPT' });
  // Only "old" is known when the message is sent, so `write` remembers `['old']` as the messages
  // before it.
  await write('1', review(messages.slice(0, 1)), lose);
  expect(store.getState()).toMatchObject({ failed: true, busy: false });
  // With "new" in the reloaded review the draft counts as arrived and is dropped. With "old" alone
  // it is kept.
  settle(review(messages));
  expect([draft('1'), draft('2')]).toEqual([kept, { body: 'Not sent yet', choice: 'ACCEPT' }]);
  expect(store.getState().failed).toBe(false);
});

const review = (messages: object[]) =>
  ({
    task: { id: '20', version: 6 },
    items: [{ id: '101', title: 'Lamp' }],
    workflow: { rounds: [round('1'), round('2')], messages },
  }) as unknown as QcReview;

/**
 * Round 2 points to the item 999, which `review` doesn't list, so its title falls back to that id.
 */
const round = (id: string) => ({ id, state: 'WAITING', item: { parcelItemId: id === '1' ? '101' : '999' } });

test('shows the newest round first, with its messages and the name of the item', () => {
  const rounds = roundsOf(review([{ roundId: '1', body: 'Hello' }]));
  expect(rounds).toMatchObject([
    { round: { id: '2' }, title: '999', messages: [] },
    { round: { id: '1' }, title: 'Lamp', messages: [{ body: 'Hello' }] },
  ]);
});

test.each([
  ['WAITING', '2026-10-11T12:00:01Z', true],
  ['WAITING', '2026-10-11T12:00:00Z', false],
  ['WAITING', '', false],
  ['ACCEPTED', '2026-12-01T00:00:00Z', false],
])('a round in %s until %s accepts a choice: %s', (state, deadline, accepts) => {
  // The clock is fixed at 12:00:00, so the first two rows test one second before the deadline and
  // the deadline itself. An empty deadline accepts nothing, nor does an accepted round whose
  // deadline is still ahead.
  expect(acceptsChoice({ ...round('1'), state, deadline } as never, Date.parse('2026-10-11T12:00:00Z'))).toBe(accepts);
});
