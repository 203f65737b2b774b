/*
 * Walks through the repositories of the app in long visits and then asks whether damaged answers
 * were handled properly. Opening signs in, builds the repositories around a replaceable fetch and
 * passes that builder to the damaging helper, which returns the repositories together with
 * findFaults. A visit calls the methods of one area in an order in which earlier answers supply
 * the ids, versions and codes that later calls need. Steering fills in what a customer cannot do
 * alone, such as moving goods on. A visit has to succeed first, and findFaults must then return an
 * empty list.
 */
import { createHttpClient } from '@/backend/client/http';
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import { createAdminHandoffRepository } from '@/backend/repositories/adminHandoff';
import { createAiRepository } from '@/backend/repositories/assistant';
import { createAuthFlowRepository } from '@/backend/repositories/authFlow';
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import { createScreenshotSharingRepository } from '@/backend/repositories/screenshotSharing';
import { createBackend } from './support/backend';
import { damaging } from './support/damage';

const signIn = createBackend();

async function open() {
  const { url: baseUrl, token, steering } = await signIn();
  // Builds the whole set of repositories over whichever fetch it is given. All of them must use
  // that fetch, since a repository with its own connection would escape the damage.
  const connect = (fetchImpl: typeof fetch) => {
    const options = { baseUrl, getToken: () => token, fetchImpl };
    const client = createHttpClient(options);
    const customer = { baseUrl, tenantId: '000000', isSignedIn: () => true, currency: () => 'USD' };
    // These three are taken out of the rest because their types are adjusted below; the other
    // domains pass through unchanged.
    const { retail, shipping, warehouse, ...domains } = createHttpRepositories({ ...options, getCurrency: () => 'USD' });
    // Required removes the optional marks from the types, so the visits can call these methods
    // without a check. It changes nothing at run time, and a method that is absent would still
    // fail when called.
    return {
      ...domains,
      retail: retail as Required<typeof retail>,
      shipping: shipping as Required<typeof shipping>,
      warehouse: warehouse as Required<typeof warehouse>,
      home: createAccountHomeRepository(client),
      handoff: createAdminHandoffRepository(client),
      assistant: createAiRepository(client),
      authFlow: createAuthFlowRepository(client),
      shop: createProductCommerceRepository(client, customer),
      sharing: createScreenshotSharingRepository(client),
    };
  };
  return { steering, ...damaging(connect) };
}

type Opened = Awaited<ReturnType<typeof open>>;

/**
 * Shared by different kinds of request within a visit. Where two requests could be taken for the
 * same one, a separate key is used, as with the second order in the visit that buys from a link.
 */
const idempotencyKey = 'k';
const sneakers = { productId: '5001', sku: 'SKU-001-1', quantity: 1 };

/**
 * The keys become the test titles, and the functions receive the repositories and the steering. A
 * new repository method is covered here once a visit calls it, after the steps that create the
 * data it reads.
 */
const visits: Record<string, (r: Opened['repositories'], steering: Opened['steering']) => Promise<unknown>> = {
  async account({ account, home, sharing }, steering) {
    // Updates carry the version that was last read, so the profile and the address are fetched
    // before they are changed.
    const { version } = await account.getProfile();
    await account.updateProfile({ expectedVersion: version, displayName: 'Ann' });
    const [address] = await account.listAddresses();
    await account.setDefaultAddress({ addressId: address!.id, expectedVersion: address!.version });
    await account.startVerification({ channel: 'phone', target: '+12025550101' });
    // The code that was sent to the phone is read through steering, so it exists only after
    // startVerification.
    const [sent] = await steering.codes('+12025550101');
    await account.confirmVerification({ channel: 'phone', code: sent!.code });
    await account.bindIdentity({ provider: 'google', externalId: 'x' });
    // Undoes the binding made just before, so the identity to unbind is there.
    await account.unbindIdentity({ provider: 'google' });
    await account.requestCancellation({ reason: 'Moving' });
    await account.getCancellation();
    // The methods are called without their object here, as in the similar loops below. This works
    // as long as they do not use "this".
    for (const figure of [home.membership, home.affiliate, home.unread, home.activityCounts]) await figure();
    await sharing.profile();
  },

  async 'signing in'({ auth, authFlow, handoff }, steering) {
    // The policy version from the configuration goes into both ways of starting, together with the
    // consent.
    const { policyVersion } = await authFlow.configuration();
    const start = { channel: 'email', identifier: 'demo@velmora.example', consentAccepted: true, policyVersion } as const;
    // The flow id ties the captcha and the password to this attempt.
    const { flowId } = await authFlow.start(start);
    await authFlow.createCaptcha(flowId, 'login');
    await authFlow.signInWithPassword(flowId, 'velmora2026');
    await authFlow.startOAuth({
      provider: 'google',
      redirectUri: 'velmora-native://auth/callback',
      consentAccepted: true,
      policyVersion,
    });
    await auth.signIn({ email: 'demo@velmora.example', password: 'velmora2026' });
    // The link is issued by steering for customer 2, and its token is then redeemed as the last
    // step.
    const { token } = (await steering.seed('staff-link', { customerId: '2' })) as { token: string };
    await handoff.redeem(token);
  },

  async messages({ messaging, memberActivity, affiliate }) {
    await messaging.getMessages('system');
    await messaging.sendMessage({ channelId: 'consult:new', text: 'Where is it?', idempotencyKey });
    await messaging.listChannels();
    // Writes back the preferences just read, so the update gets a complete and valid list without
    // naming its entries.
    await messaging.updateNotificationPreferences({ preferences: await messaging.getNotificationPreferences() });
    // Takes a product that was viewed before, so the demo data must contain at least one view.
    const [view] = await memberActivity.listViews();
    await memberActivity.recordView({ productId: view!.productId, idempotencyKey });
    await affiliate.listCommissions();
    await affiliate.requestWithdrawal({ amountMinor: 1200, expectedVersion: 0, idempotencyKey });
  },

  async assistant({ assistant }, steering) {
    await steering.seed('assistant', { understanding: 0, generating: 0 });
    await assistant.capabilities();
    // The version of the new conversation is sent with its first message; a second message would
    // need a newer one.
    const { id, version: expectedVersion } = await assistant.create();
    const photo = { name: 'Product.jpg', mime: 'image/jpeg', base64: '/9j/AAAA' };
    const uploaded = await assistant.upload(photo);
    await assistant.attachment(uploaded.id);
    await assistant.transcribe(photo);
    const turn = { requestId: 'r', text: 'Sneakers', agent: 'shopping', mode: 'quick', attachmentIds: [uploaded.id] } as const;
    // Because of "as const" the ids in turn are readonly, so a plain array replaces them here.
    await assistant.send(id, { ...turn, attachmentIds: [uploaded.id], expectedVersion });
    await assistant.history();
  },

  async 'the storefront'({ content }) {
    const locale = 'en';
    // These four reads can share a loop because a locale is all they need.
    for (const read of [content.listArticles, content.getBanners, content.getAnnouncements, content.getRecommendations])
      await read({ locale });
    for (const read of [content.getSupportChannels, content.getBranding, content.getTrustMetrics]) await read();
    await content.getContentDirectory({ locale });
    // The consent below has to name exactly this agreement, so its id, code, version and hash are
    // taken from the answer rather than written out.
    const {
      id: agreementId,
      code,
      versionNo,
      contentHash,
    } = (await content.getAgreement({ code: 'VLM-FST-007', locale: 'en-US' }))!;
    await content.recordConsent({ agreementId, agreementCode: code, agreementVersion: versionNo, contentHash, idempotencyKey });
    await content.getConsents();
  },

  async 'the catalogue'({ catalog, shop, home }) {
    await catalog.getCategories();
    await catalog.getAvailablePlatforms();
    // Two entries are enough, as only the slug of the first is used to open a product.
    const { items } = await catalog.list({ locale: 'en', size: 2 });
    await catalog.discover();
    await catalog.getBySlug(items[0]!.slug);
    await catalog.searchLink!('https://item.taobao.com/item.htm?id=42');
    await shop.reviews('5001');
    await shop.followStore('5001', true);
    await home.stores();
    // The photo is uploaded first because the review refers to it by id.
    const { id } = await shop.upload({ mime: 'image/jpeg', base64: '/9j/AAAA' });
    await shop.attachment(id);
    const review = await shop.publish('5001', { content: 'They fit.', mediaIds: [id], mutationId: 'm1', rating: 4 });
    // The follow-up belongs to the review just published and has its own mutationId, so it is not
    // mistaken for a repeat of it.
    await shop.followup(review.id, { content: 'Still.', mediaIds: [], mutationId: 'm2' });
    await home.reviews();
  },

  async 'the wallet'({ wallet }) {
    // The writes go before the reads, so the lists are asked for after a recharge of 2500 and a
    // withdrawal of 1000 have been requested.
    await wallet.recharge({ amountMinor: 2500, idempotencyKey, method: 'CARD' });
    await wallet.withdraw({ amountMinor: 1000, destination: 'bank-account:1', idempotencyKey });
    for (const read of [wallet.listWithdrawals, wallet.listTransactions, wallet.listCoupons, wallet.getAvailableCouponCount])
      await read();
    await wallet.listPaymentTargets('shopping');
  },

  async 'buying from a link'({ purchasing, afterSale, commerce, payments, forwarding }) {
    const product = {
      productUrl: 'https://item.taobao.com/item.htm?id=42',
      title: 'Tea pot',
      imageUrl: '',
      specification: 'Blue',
      note: '',
    };
    // The version returned here serves both acceptQuote and the payment. A step added between them
    // must not raise it, or the payment would carry an outdated version.
    const { id: orderId, version } = await purchasing.create({
      ...product,
      quantity: 2,
      unitPriceCnyMinor: 1234,
      idempotencyKey,
    });
    const quote = (await purchasing.getLatestQuote(orderId))!;
    await purchasing.acceptQuote({
      orderId,
      quoteId: quote.id,
      expectedOrderVersion: version,
      expectedQuoteVersion: quote.quoteVersion,
    });
    const { orderNo, payment } = await purchasing.applyAction(orderId, 'pay', version, { paymentMethod: 'WALLET' });
    // The payment id comes from paying the order, so a checkout can be looked up only after that.
    await payments.getCheckout!(payment!.paymentId);
    await payments.methods({ amount: '10', currency: 'USD' });
    const claim = {
      orderId,
      orderNo,
      lineTitle: 'Tea pot',
      reason: 'damaged',
      description: 'Cracked',
      refundMinor: 1234,
    } as const;
    await afterSale.create({ ...claim, idempotencyKey });
    // A different key from the purchase order above, although this order goes to another
    // repository.
    await commerce.createOrder({ lines: [sneakers], idempotencyKey: 'k2' });
    await commerce.listOrders();
    const parcel = {
      trackingNo: 'SF123456',
      parcelName: 'Shoes',
      declaredValueCnyMinor: 100,
      category: 'fashion',
      note: '',
    } as const;
    await forwarding.createPreAlert({ ...parcel, idempotencyKey });
    await forwarding.getWarehouseAddress();
    await forwarding.listPage({ page: 1, size: 20 });
  },

  async 'buying in the shop'({ retail, warehouse, home }, steering) {
    const checkout = { currency: 'USD', lines: [{ ...sneakers, note: 'In one box' }] };
    // The same checkout is previewed and then ordered, so both see the same line and note.
    await retail.previewCheckout(checkout);
    await retail.previewCheckoutCoupons(checkout);
    await retail.listCheckoutServices({ currency: 'USD' });
    await retail.listCheckoutCoupons({ currency: 'USD', amount: '100.00' });
    // The address is taken from the created order and used again for the parcel, which keeps the
    // two equal.
    const { id: orderId, shippingAddressJson } = await retail.createOrder({
      ...checkout,
      shippingAddressJson: '{"city":"Lyon"}',
      idempotencyKey,
    });
    await retail.pay({ orderId, idempotencyKey, paymentMethod: 'WALLET' });
    for (const read of [retail.get, retail.listInstructions, retail.getCheckoutContext]) await read(orderId);
    const [bought] = await retail.listFulfillmentItems();
    const orderItemId = bought!.item.id;
    await retail.getServicePurchaseOptions(orderId, orderItemId);
    // The item has to reach the customer's decision before it can be chosen for consolidation
    // further down.
    await steering.seed('move-on', { customerId: '1', id: orderItemId, state: 'AWAITING_USER_DECISION' });
    for (const read of [retail.listItemExecutions, retail.listServiceDeliveries, warehouse.getOrderEvidence]) await read(orderId);
    // Read after the item was moved on, because the choice below needs its current version.
    const { fulfillment } = await retail.getFulfillmentItem(orderItemId);
    await retail.chooseItemConsolidation({ orderItemId, expectedVersion: fulfillment.version });
    await retail.resolveShippingParcels([orderItemId]);
    const parcel = await retail.createRetailConsolidation({
      orderItemIds: [orderItemId],
      packagingServiceIds: [],
      shippingAddressJson,
    });
    await retail.getRetailConsolidationCoupons(parcel.id);
    await home.domestic();
    await home.international();
  },

  async shipping({ warehouse, shipping }, steering) {
    const ready = await warehouse.list({ status: 'ready_to_pack' });
    // At most two items are taken, each with the version it had in the list. The first one must
    // exist, since its quality check is read below.
    const items = ready.slice(0, 2).map(({ id, version }) => ({ id, expectedVersion: version }));
    const itemIds = items.map(({ id }) => id);
    await warehouse.prepareSelection(items);
    await warehouse.estimatePackage(items);
    await warehouse.getQcReview(itemIds[0]!);
    await shipping.listFreightCountries();
    await shipping.listFreightAttributes();
    const parcel = { originWarehouse: 'shenzhen', actualWeightGrams: 900, category: 'general', destinationCountry: 'US' };
    // Takes the first route that accepts this parcel; routes that refuse it come in the same list.
    // With no eligible route the visit fails here.
    const routeId = (await shipping.estimate(parcel)).find(({ eligible }) => eligible)!.routeId;
    await shipping.previewRoutes(parcel);
    await shipping.estimateLive(parcel);
    await shipping.diagnoseRoute({ routeId, itemIds, destinationCountry: 'US' });
    const packaging = { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false };
    const request = { items, packaging, destinationCountry: 'US', remoteArea: false, routeCode: routeId, idempotencyKey };
    const { id, version } = (await shipping.createConsolidation(request)).consolidation;
    await shipping.getCouponOptions(id);
    await shipping.selectRoute(id, routeId, version);
    // Versions are counted on from the creation instead of being read again. If the shipment
    // starts at 3, selectRoute sends 3, payFreight 4 and paySupplement 5. Another write to the
    // shipment in between would shift these numbers.
    await shipping.payFreight(id, version + 1, { paymentMethod: 'WALLET' });
    // Creates the extra charge of 1.50 that paySupplement settles at the end; without it there
    // would be nothing to pay.
    await steering.seed('freight-supplement', { customerId: '1', orderId: id, amountDue: '1.50' });
    for (const read of [shipping.listAwaitingPayment, shipping.getAwaitingPaymentCount, shipping.listConsolidations])
      await read();
    await shipping.getConsolidation(id);
    await shipping.paySupplement(id, version + 2, { paymentMethod: 'WALLET' });
  },
};

test.each(Object.entries(visits))('%s: a damaged answer gives a complete record or a proper error', async (_, visit) => {
  // Opened anew for each visit, so findFaults reports on the calls of this visit.
  const { repositories, findFaults, steering } = await open();
  await visit(repositories, steering);
  expect(await findFaults()).toEqual([]);
});
