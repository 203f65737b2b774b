// Viewed products, and what customers earn when friends join.
import { accountOf } from '../customers';
import { goods } from '../goods';
import { inDays, now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId } from '../state';
import { book } from '../wallet';
import { decimal, page, refuse, withBadRecord } from '../wire';

/**
 * Keeps two records for each customer: the products they viewed, and what they earned as an agent.
 * The view routes replace the list of views. The agent routes work out their totals from the
 * commissions on each request, and only the withdrawn sum is stored. A withdrawal raises that sum,
 * which lowers what is available and raises what is paid, and books the money in the wallet.
 * Customer 1 starts with sample views and as an agent, others with neither.
 */
const viewsOf = keepForEach((customerId) => ({ views: customerId === '1' ? [view('5002', 0.2), view('5001', 1.1, 2)] : [] }));

function view(productId: string | undefined, days: number, viewCount = 1) {
  return { id: nextId(), productId, viewedAt: inDays(-days), viewCount };
}

export interface Commission {
  days: number;
  /** What the friend paid for freight. The agent gets 6 % of it. */
  freightMinor: number;
  /** The money can be withdrawn some weeks after the friend's parcel has arrived. */
  status: 'ESTIMATED' | 'LOCKED' | 'WITHDRAWABLE' | 'PAID';
}

const EARNED: Commission[] = [
  { days: 1, freightMinor: 9300, status: 'ESTIMATED' },
  { days: 6, freightMinor: 4107, status: 'ESTIMATED' },
  { days: 17, freightMinor: 6500, status: 'LOCKED' },
  { days: 40, freightMinor: 12_000, status: 'WITHDRAWABLE' },
  { days: 46, freightMinor: 8000, status: 'WITHDRAWABLE' },
  { days: 75, freightMinor: 10_000, status: 'PAID' },
];

/**
 * Every customer starts with the same `EARNED` array, not a copy. Replace `earned` as
 * `becomeMember` does, because a change inside the array would show for all of them.
 */
const agents = keepForEach((customerId) => ({ isAgent: customerId === '1', earned: EARNED, withdrawnMinor: 0 }));

type Agent = ReturnType<typeof agents>;

const sumOf = (commissions: Commission[], status: Commission['status']) =>
  commissions.reduce((sum, commission) => sum + (commission.status === status ? shareOf(commission) : 0), 0);

/**
 * Each commission is rounded to whole minor units before it is added: 4107 gives 246.42, so 246.
 * With 558 from 9300, the sample's estimated sum is 804.
 */
const shareOf = ({ freightMinor }: Commission) => Math.round(freightMinor * 0.06);

/**
 * A withdrawal doesn't change the status of any commission, so it has to be subtracted here. The
 * sample has 720 + 480 = 1200 to withdraw, and after a withdrawal of 500, 700 is left.
 */
const availableFor = ({ earned: commissions, withdrawnMinor }: Agent) => sumOf(commissions, 'WITHDRAWABLE') - withdrawnMinor;

/** Makes the customer an agent, with products in the history. */
export function becomeMember(customerId: string, viewed = 14, earned = EARNED): void {
  // Only these two fields are replaced. `withdrawnMinor` keeps its value and still counts against
  // the new commissions.
  Object.assign(agents(customerId), { isAgent: true, earned });
  // The list runs from the latest view to the oldest: the product at index 5 was viewed 3.5 days
  // ago, 2 times.
  viewsOf(customerId).views = goods()
    .slice(0, viewed)
    .map(({ id }, index) => view(id, index * 0.7, 1 + (index % 4)));
}

export const memberRoutes = routes({
  'GET /client/member/product-views': (request) => viewsOf(requireCustomer(request).id).views,

  'POST /client/member/product-views': (request) => {
    const own = viewsOf(requireCustomer(request).id);
    const productId = requireText(request.body, 'productId');
    return idempotent(request, () => {
      const earlier = own.views.find((known) => known.productId === productId);
      const id = earlier?.id ?? nextId();
      const viewCount = (earlier?.viewCount ?? 0) + 1;
      const latest = { id, productId, viewedAt: now(), viewCount };
      // A product viewed again keeps its id, counts one more view and moves to the front. On a
      // first view `earlier` is undefined, so the filter removes nothing.
      own.views = [latest, ...own.views.filter((known) => known !== earlier)];
      return latest;
    });
  },

  'DELETE /client/member/product-views': (request) => {
    viewsOf(requireCustomer(request).id).views = [];
  },
  'DELETE /client/member/product-views/:id': (request) => {
    const own = viewsOf(requireCustomer(request).id);
    // An unknown id removes nothing and isn't refused.
    own.views = own.views.filter(({ id }) => id !== request.params.id);
  },

  'GET /client/referrals/progress': (request) => {
    const { isAgent, earned } = agents(requireCustomer(request).id);
    return isAgent ? { invited: earned.length + 3, qualified: earned.length } : { invited: 0, qualified: 0 };
  },
  'POST /client/referral-codes': (request) => {
    const code = accountOf(requireCustomer(request).id)?.invitationCode ?? refuse(404, 404, 'No such customer');
    return { code, referralUrl: `https://www.velmora.example/register?invitationCode=${code}` };
  },

  'GET /client/agent/overview': (request) => {
    const agent = requireAgent(request);
    // The paid amount joins the commissions marked as paid with the customer's own withdrawals:
    // 600 from the sample plus 500 withdrawn makes 1100.
    const amounts = {
      estimated: sumOf(agent.earned, 'ESTIMATED'),
      locked: sumOf(agent.earned, 'LOCKED'),
      settled: 0,
      withdrawable: availableFor(agent),
      available: availableFor(agent),
      paid: sumOf(agent.earned, 'PAID') + agent.withdrawnMinor,
    };
    return { currency: 'CNY', ...Object.fromEntries(Object.entries(amounts).map(([name, minor]) => [name, decimal(minor)])) };
  },
  'GET /client/agent/commissions': (request) => {
    // Here the 6 % is given in whole currency units with four decimals, so 4107 becomes 2.4642.
    // The overview counts the same commission as 246 minor units, or 2.46.
    const commissions = requireAgent(request).earned.map((commission, index) => ({
      id: 7301 + index,
      sourceReference: `SH${8420 - index * 17}`,
      baseAmount: decimal(commission.freightMinor),
      amount: (commission.freightMinor * 0.0006).toFixed(4),
      status: commission.status,
      createdAt: inDays(-commission.days),
    }));
    return page(withBadRecord(commissions, { id: 7300, amount: null }), request.query);
  },
  'POST /client/agent/withdrawals': (request) => {
    const agent = requireAgent(request);
    const amountMinor = Math.round(Number(request.body.amount) * 100);
    return idempotent(request, () => {
      // The negated test also catches NaN, so a missing or unreadable amount is refused along with
      // zero and negative ones. Withdrawing exactly what is available is allowed.
      if (!(amountMinor > 0) || amountMinor > availableFor(agent)) refuse(409, 409, 'There is less commission than that');
      agent.withdrawnMinor += amountMinor;
      const what = { businessType: 'COMMISSION', businessReference: `CM${nextId()}`, currency: 'CNY' };
      book(requireCustomer(request).id, { ...what, amountMinor });
    });
  },
});

function requireAgent(request: SandboxRequest<never>) {
  const agent = agents(requireCustomer(request).id);
  return agent.isAgent ? agent : refuse(404, 404, 'Not an agent');
}
