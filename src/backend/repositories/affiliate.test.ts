/*
 * Checks the affiliate repository with a script for a normal agent, in which each test replaces
 * only the answers it cares about. The cases follow the difference between a customer who is no
 * agent, an answer that can't be used, and a withdrawal whose outcome is in doubt.
 */
import { envelope, pageOf, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createAffiliateRepository } from '@/backend/repositories/affiliate';
import { isRefused } from '@/core/rules/failure';

const overview = { estimated: '1', locked: '2', settled: '3', withdrawable: '4', paid: '5.5', available: '4' };
const over = (script: Script) => {
  // `script` is spread last, so its answers replace the defaults for the same path.
  const { client, sent } = scriptedClient({
    'GET /client/agent/overview': envelope(overview),
    'GET /client/referrals/progress': envelope({ invited: 3, qualified: '2' }),
    'POST /client/referral-codes': envelope({ code: 'VELM88', referralUrl: null }),
    ...script,
  });
  return { affiliate: createAffiliateRepository(client), sent };
};

test('an agent sees the commission', async () => {
  // The total is 1 + 2 + 3 + 4 + 5.5 = 15.5, so 1550. Pending is 1 + 2, and `available` isn't
  // added to the total. `qualified` came as the string '2', which is not taken as a number, so
  // `orderedUsers` is 0.
  expect(await over({}).affiliate.getDashboard()).toMatchObject({
    referralCode: 'VELM88',
    referralUrl: '',
    invitedUsers: 3,
    orderedUsers: 0,
    totalCommissionMinor: 1550,
    pendingCommissionMinor: 300,
    availableCommissionMinor: 400,
    withdrawnCommissionMinor: 550,
  });
});

test('other customers see friends, but no commission', async () => {
  const { affiliate } = over({ 'GET /client/agent/overview': refusal(404) });
  expect(await affiliate.getDashboard()).toMatchObject({ invitedUsers: 3, totalCommissionMinor: 0 });
  expect(await affiliate.listCommissions()).toEqual([]);
  // Reading hides the 404, but a withdrawal must show it, as there is no commission to pay out.
  await expect(affiliate.requestWithdrawal({ amountMinor: 1, expectedVersion: 0, idempotencyKey: 'k' })).rejects.toMatchObject({
    details: { status: 404 },
  });
});

// An empty overview is a failure and not a customer without commission. `paid` must be a decimal
// string, so the number 5 is refused. A null link is allowed, while a missing one or one with http
// is not.
test.each([
  [{ 'GET /client/agent/overview': envelope({}) }, { details: { method: 'affiliate.getDashboard' } }],
  [{ 'GET /client/agent/overview': refusal(503) }, { retryable: true }],
  [{ 'GET /client/agent/overview': envelope({ ...overview, paid: 5 }) }, { message: 'Expected DECIMAL string payload' }],
  [
    { 'POST /client/referral-codes': envelope({ code: 'velm88', referralUrl: null }) },
    { details: { method: 'affiliate.getReferralCode' } },
  ],
  [{ 'POST /client/referral-codes': envelope({ code: 'VELM88' }) }, { details: { method: 'affiliate.getReferralCode' } }],
  [
    { 'POST /client/referral-codes': envelope({ code: 'VELM88', referralUrl: 'http://a.example' }) },
    { details: { method: 'affiliate.getReferralCode' } },
  ],
])('refuses a dashboard with %j', async (answer, failure) =>
  expect(over(answer).affiliate.getDashboard()).rejects.toMatchObject(failure),
);

// The withdrawal goes through and then the referral code answers 404. If that 404 got out, the
// caller would think that no money had moved and might ask again.
test('a requested withdrawal never looks refused, although the dashboard can’t be read', async () => {
  const { affiliate } = over({
    'POST /client/agent/withdrawals': envelope(null),
    'POST /client/referral-codes': refusal(404),
  });
  const failure: unknown = await affiliate
    .requestWithdrawal({ amountMinor: 400, expectedVersion: 0, idempotencyKey: 'k' })
    .catch((error: unknown) => error);
  expect(isRefused(failure)).toBe(false);
});

test('the link to share has the code that the sign-up reads', async () => {
  const { affiliate } = over({
    'POST /client/referral-codes': envelope({ code: 'VELM88', referralUrl: 'https://a.example/register?ref=1' }),
  });
  // The link keeps the parameter it already had; the code is added to it.
  expect((await affiliate.getDashboard()).referralUrl).toBe('https://a.example/register?ref=1&invitationCode=VELM88');
});

test('withdraws a commission in its currency, and reads the dashboard again', async () => {
  const { affiliate, sent } = over({
    'GET /client/agent/commissions': pageOf([{ id: 7, baseAmount: '10', amount: '0.60', status: 'withdrawable', sourceId: 9 }]),
    'POST /client/agent/withdrawals': envelope(null),
  });
  // There is no `sourceReference`, so `sourceId` 9 becomes the order number. The lower-case
  // 'withdrawable' still reads as 'settled'.
  expect(await affiliate.listCommissions()).toMatchObject([{ id: '7', orderNo: '9', commissionMinor: 60, status: 'settled' }]);
  const dashboard = await affiliate.requestWithdrawal({ amountMinor: 400, expectedVersion: 0, idempotencyKey: 'k' });
  expect(dashboard.availableCommissionMinor).toBe(400);
  // The referral code is requested by POST without a body, so the first request with a body is the
  // withdrawal. The overview names no currency, hence 'CNY'.
  expect(sent.find(({ body }) => body)).toMatchObject({
    headers: { 'Idempotency-Key': 'k' },
    body: { amount: '4.00', currency: 'CNY' },
  });
});
