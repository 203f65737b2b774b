/*
 * Runs the repositories for customers against a test backend. The tests sign in, build the
 * repositories they need from the client, and call them as the app would. `steering` does what a
 * customer cannot, such as seeding data or reading a code that was sent. Changes to existing
 * records carry the version that was read before, and an outdated one is refused with status 409.
 */
import { createAccountRepository } from '@/backend/repositories/account';
import { createAffiliateRepository } from '@/backend/repositories/affiliate';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createForwardingRepository } from '@/backend/repositories/forwarding';
import { createMemberActivityRepository } from '@/backend/repositories/memberActivity';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createBackend } from './support/backend';

/**
 * Without an argument this signs in customer 1, to whom the seeds below belong. Another id, as in
 * `signIn('2')`, gives a different customer.
 */
const signIn = createBackend();

test('only one address is the default, and an old version changes nothing', async () => {
  const account = createAccountRepository((await signIn()).client);
  const [home] = await account.listAddresses();
  const work = { receiver: 'Ann', contact: '+1', countryCode: 'US', address: '1 Main St', defaultAddress: true };
  const { id } = await account.createAddress(work);
  expect(await account.listAddresses()).toMatchObject([{ defaultAddress: false }, { id, defaultAddress: true }]);
  // `home` was read before the new address took over as the default. That changed its version as
  // well, so the one in hand is outdated and the call must fail.
  const late = account.setDefaultAddress({ addressId: home!.id, expectedVersion: home!.version });
  await expect(late).rejects.toMatchObject({ details: { status: 409 } });
  // A new address starts at version 1. The refused call did not touch it, so 1 still matches here.
  await account.deleteAddress({ addressId: id, expectedVersion: 1 });
  expect(await account.listAddresses()).toHaveLength(1);
});

test('a customer changes the profile, verifies the phone, and cancels the closing of the account', async () => {
  const { client, steering } = await signIn();
  const account = createAccountRepository(client);
  const { version } = await account.getProfile();
  await account.updateProfile({ expectedVersion: version, displayName: 'Ann' });
  expect(await account.getProfile()).toMatchObject({ displayName: 'Ann', email: 'demo@velmora.example', status: 'active' });

  await account.startVerification({ channel: 'phone', target: '+12025550101' });
  // Reads the code from the backend by its target, in place of a phone that receives it.
  const [{ code } = { code: '' }] = await steering.codes('+12025550101');
  expect(await account.confirmVerification({ channel: 'phone', code })).toMatchObject({ channel: 'phone' });

  // Null means that no closing was requested. A request has its own id and version, and both are
  // needed to cancel it.
  expect(await account.getCancellation()).toBeNull();
  const { id: requestId, version: expectedVersion } = await account.requestCancellation({ reason: 'Moving' });
  expect(await account.abortCancellation({ requestId, expectedVersion })).toMatchObject({ status: 'cancelled' });
});

test('support answers, and messages can be marked as read one by one or all at once', async () => {
  const { client, steering } = await signIn();
  const messaging = createMessagingRepository(client);
  // This message becomes the newest in the system channel, so it supplies the preview, and it
  // brings the unread count to 3.
  await steering.seed('message', { customerId: '1', title: 'Parcel packed' });
  expect(await messaging.listChannels()).toMatchObject([
    { id: 'consult:new' },
    { id: 'system', preview: 'Parcel packed', unreadCount: 3 },
  ]);
  const [newest] = await messaging.getMessages('system');
  await messaging.markMessageRead(newest!.id);
  expect(await messaging.listChannels()).toMatchObject([{}, { unreadCount: 2 }]);
  await messaging.markRead('system');
  expect(await messaging.listChannels()).toMatchObject([{}, { unreadCount: 0 }]);

  // 'consult:new' only stands for a conversation that does not exist yet. The first message opens
  // one with an id of its own, which later messages must use to stay in the same thread.
  const thread = await messaging.sendMessage({ channelId: 'consult:new', text: 'Where is it?', idempotencyKey: 'k' });
  expect(thread.map(({ sender }) => sender)).toEqual(['customer', 'support']);
  const { channelId } = thread[0]!;
  // The key is the same as before, but this message goes to another channel and is not taken for a
  // repeat: two earlier entries, this one and its answer make 4.
  expect(await messaging.sendMessage({ channelId, text: 'Hello?', idempotencyKey: 'k' })).toHaveLength(4);
  expect((await messaging.listChannels())[0]).toMatchObject({ id: channelId, title: 'Where is it?' });
});

test('support opens one request for an order from a link, when the customer has told the problem and the number', async () => {
  const { client, steering } = await signIn();
  const { arrived } = (await steering.seed('purchases', { customerId: '1' })) as { arrived: string };
  const messaging = createMessagingRepository(client);
  let channelId = 'consult:new';
  // The first message tells the problem without a number, and the second adds the number, which
  // opens the request. The third repeats both and must not open another one. The last names no
  // order and gets a general reply.
  for (const text of ['My shoes are broken!', `It is PO${arrived}.`, `PO${arrived} is broken`, 'Thank you']) {
    const thread = await messaging.sendMessage({ channelId, text, idempotencyKey: text });
    channelId = thread[0]!.channelId;
    expect(thread.at(-1)!.text).toMatch(text.includes('PO') ? /opened request AS\d+/ : /New request|welcome/);
  }
  // `toMatchObject` also compares the length of arrays, so this proves that there is exactly one
  // request. Its description comes from the first message, although the number came later.
  const requests = await createAfterSaleRepository(client).list();
  expect(requests).toMatchObject([{ orderNo: arrived, reason: 'damaged', description: 'My shoes are broken!' }]);
});

test('support knows a parcel by each number that its customer has', async () => {
  const { client } = await signIn();
  const messaging = createMessagingRepository(client);
  const announced = await createForwardingRepository(client).createPreAlert({
    trackingNo: 'JD0042017731',
    parcelName: 'Shoes',
    declaredValueCnyMinor: 1250,
    category: 'fashion',
    note: '',
    idempotencyKey: 'k',
  });
  // The tracking number was announced in capitals and is asked for in small letters, so the search
  // must ignore case. The second number is the one that the backend gave to the announcement.
  for (const number of ['jd0042017731', announced.preAlertNo]) {
    const thread = await messaging.sendMessage({ channelId: 'consult:new', text: `Where is ${number}?`, idempotencyKey: number });
    expect(thread.at(-1)!.text).toMatch(/^This parcel has not reached our warehouse/);
  }
});

test('a product that is viewed again moves to the top of the history', async () => {
  const activity = createMemberActivityRepository((await signIn()).client);
  const [, second] = await activity.listViews();
  // Takes the second entry, because the first is at the top already and could not show a move. The
  // view raises the count of the existing entry instead of adding one, so a single entry is left
  // after the removal below.
  const again = await activity.recordView({ productId: second!.productId, idempotencyKey: 'k' });
  expect(again.viewCount).toBe(second!.viewCount + 1);
  expect((await activity.listViews())[0]).toEqual(again);
  await activity.removeView(again.id);
  expect(await activity.listViews()).toHaveLength(1);
  await activity.clearViews();
  expect(await activity.listViews()).toEqual([]);
});

test('an agent withdraws commission, and every customer has a code to share', async () => {
  const affiliate = createAffiliateRepository((await signIn()).client);
  // The amount is all that is available, which leaves 0. The second call has a new key, so it
  // counts as a separate withdrawal and not as a repeat, and it is refused.
  const request = { amountMinor: 1200, expectedVersion: 0, idempotencyKey: 'k' };
  expect(await affiliate.requestWithdrawal(request)).toMatchObject({ availableCommissionMinor: 0, referralCode: 'DEMO01' });
  await expect(affiliate.requestWithdrawal({ ...request, idempotencyKey: 'k2' })).rejects.toMatchObject({
    details: { status: 409 },
  });
  const other = createAffiliateRepository((await signIn('2')).client);
  expect(await other.getDashboard()).toMatchObject({ referralCode: 'DEMO02', totalCommissionMinor: 0 });
  expect(await other.listCommissions()).toEqual([]);
});
