/*
 * Follows the key of a command through lost answers, refusals, successes and a clear. The uuid is
 * a counter, so each new number in `sent` means that a new key was made.
 */
import { createKeyRing } from '@/core/state/keyRing';

const offline = { details: { reason: 'network' } };
const refusal = { details: { status: 402 } };

test('a command keeps its key while its result is unclear, and gets a new one after a refusal', async () => {
  let count = 0;
  const keys = createKeyRing('order-', () => String(++count));
  const sent: string[] = [];
  const send = (intent: object, failure?: object) =>
    keys
      .send(intent, async (key) => {
        sent.push(key);
        if (failure) throw failure;
      })
      .catch(() => {});

  await send({ quantity: 2 }, offline);
  // the first request can still be running, so this refusal says nothing
  await send({ quantity: 2 }, refusal);
  // A success keeps the key too, so only a refusal that counts or `clear` ends it.
  await send({ quantity: 2 });
  expect(sent).toEqual(['order-1', 'order-1', 'order-1']);

  // This command had no earlier request, so its refusal is final and order-2 is dropped.
  await send({ quantity: 3 }, refusal);
  await send({ quantity: 3 });
  keys.clear();
  await send({ quantity: 3 });
  expect(sent.slice(3)).toEqual(['order-2', 'order-3', 'order-4']);
});
