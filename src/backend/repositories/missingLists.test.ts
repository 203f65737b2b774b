/*
 * Checks how the repositories' list reads treat an answer that lacks its list. Every read runs on
 * a scripted client whose '*' entry gives the same answer to any request, so paths play no part
 * here. Two kinds of absence are kept apart: null in place of the list resolves to an empty array,
 * while a missing or malformed list rejects.
 */
import type { HttpClient } from '@/backend/client/http';
import { envelope, scriptedClient } from '@/backend/client/scripted';
import { createAccountRepository } from '@/backend/repositories/account';
import { createMemberActivityRepository } from '@/backend/repositories/memberActivity';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createRetailOrderRepository } from '@/backend/repositories/retail';

/** After a deletion, an order or a message without an answer, these lists show whether it was done. */
test.each<[string, (client: HttpClient) => Promise<unknown>]>([
  ['addresses', (client) => createAccountRepository(client).listAddresses()],
  ['viewed products', (client) => createMemberActivityRepository(client).listViews()],
  ['orders', (client) => createRetailOrderRepository(client).listOrders()],
  ['shipments', (client) => createRetailOrderRepository(client).listRetailConsolidations()],
])('an answer without a list of %s is a failure, not an empty list', async (_, read) => {
  // A successful envelope alone isn't enough: with undefined or text as its data, the read must
  // still reject.
  for (const answer of ['', {}, envelope(undefined), envelope('gone')])
    await expect(read(scriptedClient({ '*': answer }).client)).rejects.toBeDefined();
});

test('a ticket may have no messages, but an answer without a ticket is a failure', async () => {
  // Messages sit inside a ticket, so null is refused one level higher than in the lists:
  // envelope(null) has no ticket, but { messages: null } is a ticket with none.
  const read = (answer: unknown) => createMessagingRepository(scriptedClient({ '*': answer }).client).getMessages('consult:1');
  for (const answer of ['', envelope(null), envelope('gone')]) await expect(read(answer)).rejects.toBeDefined();
  expect(await read(envelope({ messages: null }))).toEqual([]);
});

test.each<[string, (client: HttpClient) => Promise<unknown>]>([
  ['addresses', (client) => createAccountRepository(client).listAddresses()],
  ['viewed products', (client) => createMemberActivityRepository(client).listViews()],
  ['orders', (client) => createRetailOrderRepository(client).listOrders()],
  ['shipments', (client) => createRetailOrderRepository(client).listRetailConsolidations()],
])('null in place of a list of %s means that there are none', async (_, read) => {
  expect(await read(scriptedClient({ '*': envelope(null) }).client)).toEqual([]);
});
