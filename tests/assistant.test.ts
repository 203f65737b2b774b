/*
 * Runs the assistant repository against a test backend, from the first question to feedback,
 * stopping, uploads and the history. The shared setup seeds the pace of the replies, creates a
 * conversation and returns a turn that fits its first version. Tests spread that turn and replace
 * what differs. Changes to a conversation move its version on, so a later call has to pass the
 * version from the previous answer, or it is refused with conversation_changed.
 */
import { readFileSync } from 'node:fs';

import type { AiTurnRequest } from '@/core/contracts/assistant';
import { createAiRepository } from '@/backend/repositories/assistant';
import { createCatalogRepository } from '@/backend/repositories/catalog';
import { createBackend } from './support/backend';

const signIn = createBackend();

/** An assistant that answers at once, with a new conversation. */
async function open(pace: object = { understanding: 0, generating: 0 }) {
  const { client, steering } = await signIn();
  // With both paces at 0, send itself returns the finished reply and no test has to poll. The pace
  // has to be seeded before the first send.
  await steering.seed('assistant', pace);
  const ai = createAiRepository(client);
  const { id, version } = await ai.create();
  // The expected version is that of the empty conversation, so this turn is good for one send. A
  // second question needs a new requestId and a newer version.
  const turn: AiTurnRequest = {
    requestId: 'r1',
    text: 'Canvas sneakers for the summer?',
    agent: 'shopping',
    mode: 'quick',
    attachmentIds: [],
    expectedVersion: version,
  };
  return { ai, id, turn };
}

test('answers a question once, with products', async () => {
  const { ai, id, turn } = await open();
  expect(await ai.capabilities()).toMatchObject({
    chat: true,
    vision: true,
    assistants: [{ agent: 'shopping', enabled: true }, {}, {}],
  });
  const answered = await ai.send(id, turn);
  expect(answered.messages).toMatchObject([
    { role: 'user', text: turn.text },
    { role: 'assistant', status: 'ready', products: [{ id: '5001', price: '108.90', currency: 'USD' }, {}, {}] },
  ]);
  // The version in this turn is outdated by now, yet the repeated requestId gets the stored answer
  // back. With r2, the same outdated version is refused.
  expect(await ai.send(id, turn)).toEqual(answered);
  await expect(ai.send(id, { ...turn, requestId: 'r2' })).rejects.toMatchObject({ code: 'conversation_changed' });

  const reply = answered.messages[1]!.id;
  const liked = await ai.feedback(id, reply, 'like', answered.version);
  expect(liked.messages[1]).toMatchObject({ feedback: 'like' });
  // Regenerating fills the existing reply again: its id stays and its feedback is cleared. An
  // array in toMatchObject also has to have the same length, so the question must not appear
  // twice.
  const again = await ai.send(id, { ...turn, requestId: 'r3', expectedVersion: liked.version, regenerateMessageId: reply });
  expect(again.messages).toMatchObject([{}, { id: reply, status: 'ready', feedback: null }]);
});

test('a running reply can be stopped, and blocks the next question', async () => {
  const { ai, id, turn } = await open({ understanding: 60_000 });
  // The reply stays in its first state for the whole test, because understanding takes 60,000 here
  // instead of 0.
  const { messages, version } = await ai.send(id, turn);
  const reply = messages[1]!;
  expect(reply.status).toBe('understanding');
  // The version is up to date, so the refusal can come from nothing but the running reply.
  await expect(ai.send(id, { ...turn, requestId: 'r2', expectedVersion: version })).rejects.toMatchObject({
    code: 'reply_running',
  });
  expect((await ai.stop(id, reply.id)).messages[1]).toMatchObject({ status: 'stopped' });
});

test('recognises a photo and a recording', async () => {
  const { ai, id, turn } = await open();
  const photo = { name: 'Product.jpg', mime: 'image/jpeg', base64: '/9j/AAAA' };
  const uploaded = await ai.upload(photo);
  expect(await ai.attachment(uploaded.id)).toEqual(photo);
  const text = 'Reply only with JSON: {"productFound":true}. Write description in English.';
  const { messages } = await ai.send(id, { ...turn, text, attachmentIds: [uploaded.id] });
  // The whole reply has to be JSON, because words around it would make JSON.parse throw. toEqual
  // also refuses additional keys.
  expect(JSON.parse(messages[1]!.text)).toEqual({
    productFound: true,
    query: expect.any(String),
    description: expect.any(String),
  });
  expect((await ai.transcribe(photo)).text).toContain('sneakers');
});

test('conversations can be named, pinned and deleted', async () => {
  const { ai, id, turn } = await open();
  await ai.send(id, turn);
  const other = await ai.create();
  // The turn carries the request id and version of the first conversation. It fits here because a
  // new conversation starts at the same version and request ids count per conversation.
  await ai.send(other.id, { ...turn, text: 'A bottle' });
  const find = async (query?: string) => (await ai.history(query)).items.map(({ title }) => title);
  // A conversation without a name is listed under its question, and the search ignores upper and
  // lower case.
  expect(await find('BOTTLE')).toEqual(['A bottle']);

  const { version } = await ai.get(id);
  const pinned = await ai.change(id, { pinned: true, expectedVersion: version });
  await ai.change(id, { title: ' Shoes ', expectedVersion: pinned.version });
  expect(await find()).toEqual(['Shoes', 'A bottle']);
  await expect(ai.remove(id, version)).rejects.toMatchObject({ code: 'conversation_changed' });
  // Renaming after pinning raised the version by exactly one. The version read before both changes
  // was refused above.
  await ai.remove(id, pinned.version + 1);
  expect(await find()).toEqual(['A bottle']);
});

const QUESTIONS: [agent: string, question: string, expected: RegExp][] = [
  ['shopping', 'Find a summer dress under CNY 300', /Dress/],
  ['shopping', 'Compare these products for me', /costs the least|cheapest/],
  ['shopping', 'Help me choose a mini or midi dress', /Midi/],
  ['logistics', 'Check my warehouse arrivals', /in your warehouse/],
  ['logistics', 'Can I combine my warehouse orders?', /you can ship these/],
  ['logistics', 'Help me compare shipping options', /Economy Sea/],
  ['support', 'Help me check my order status', /RO\d+/],
  ['support', 'I received a different item', /RO\d+/],
  ['support', 'How can I correct a delivery address?', /Addresses/],
  ['shopping', 'Where is my parcel?', /SH\d+.*way/],
  ['shopping', 'I want a refund for my lamp', /New request/],
  ['shopping', '找 300 元以内的夏季连衣裙', /裙/],
  ['shopping', '帮我对比这些商品', /价格最低/],
  ['shopping', '连衣裙选短款还是中长款？', /中长裙/],
  ['logistics', '哪些商品已到仓？', /仓库中/],
  ['logistics', '仓库里的商品可以合箱吗？', /件商品可以合箱/],
  ['logistics', '帮我对比运输线路', /经济海运/],
  ['support', '帮我查订单状态', /RO\d+/],
  ['support', '收到的商品不一样', /RO\d+/],
  ['support', '怎么修改收货地址？', /收货地址/],
];

test('answers the suggested questions from the customer’s own cart, parcels and orders', async () => {
  const { client, steering } = await signIn();
  await steering.seed('assistant', { understanding: 0, generating: 0 });
  await steering.seed('past', { customerId: '1' });
  const ai = createAiRepository(client);
  // A conversation per row keeps earlier questions out of the answer and gives a fresh version to
  // send. All rows share one sign-in, and so the same seeded orders and parcels.
  for (const [agent, text, expected] of QUESTIONS) {
    const { id, version } = await ai.create();
    const turn = { requestId: text, text, agent, mode: 'quick' as const, attachmentIds: [], expectedVersion: version };
    expect((await ai.send(id, turn)).messages.at(-1)?.text).toMatch(expected);
  }
});

test('a photo of one of our products leads to similar ones', async () => {
  const { ai, id, turn } = await open();
  // The path is relative to the working directory, so the tests have to be started in the
  // project's root.
  const base64 = readFileSync('assets/products/insulated-trail-bottle.jpg', 'base64');
  const { id: photo } = await ai.upload({ name: 'Product.jpg', mime: 'image/jpeg', base64 });
  const { messages } = await ai.send(id, { ...turn, text: '{"productFound":true}', attachmentIds: [photo] });
  const { query: search } = JSON.parse(messages[1]!.text);
  // A second sign-in provides the client for the catalog, since open() doesn't hand out its own.
  const { client } = await signIn();
  const found = await createCatalogRepository(client, () => 'USD').list({ search });
  // The length has to be checked as well, because every() is also true for an empty list.
  expect(found.items.length).toBeGreaterThan(2);
  expect(found.items.every(({ title }) => /水壶/.test(title))).toBe(true);
});
