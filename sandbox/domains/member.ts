// Viewed products, and what customers earn when friends join.
import { AFFILIATE_COMMISSIONS, PRODUCT_VIEWS } from '@/backend/mock/seeds/member';

import { accountOf } from '../customers';
import { goods } from '../goods';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId } from '../state';
import { book } from '../wallet';
import { decimal, page, refuse } from '../wire';

const viewsOf = keepForEach((customerId) => ({
  views: (customerId === '1' ? PRODUCT_VIEWS : []).map(({ viewedAt, viewCount }, index) => ({
    id: nextId(),
    productId: goods()[index]?.id,
    viewedAt,
    viewCount,
  })),
}));

const agents = keepForEach(() => ({ availableMinor: 1200, paidMinor: 600 }));

export const memberRoutes = routes({
  'GET /client/member/product-views': (request) => viewsOf(requireCustomer(request).id).views,

  'POST /client/member/product-views': (request) => {
    const own = viewsOf(requireCustomer(request).id);
    const productId = requireText(request.body, 'productId');
    return idempotent(request, () => {
      const earlier = own.views.find((view) => view.productId === productId);
      const id = earlier?.id ?? nextId();
      const viewCount = (earlier?.viewCount ?? 0) + 1;
      const view = { id, productId, viewedAt: new Date().toISOString(), viewCount };
      own.views = [view, ...own.views.filter((known) => known !== earlier)];
      return view;
    });
  },

  'DELETE /client/member/product-views': (request) => {
    viewsOf(requireCustomer(request).id).views = [];
  },
  'DELETE /client/member/product-views/:id': (request) => {
    const own = viewsOf(requireCustomer(request).id);
    own.views = own.views.filter(({ id }) => id !== request.params.id);
  },

  'GET /client/referrals/progress': (request) => {
    const count = requireCustomer(request).id === AGENT_ID ? AFFILIATE_COMMISSIONS.length : 0;
    return { invited: count, qualified: count };
  },
  'POST /client/referral-codes': (request) => {
    const code = accountOf(requireCustomer(request).id)?.invitationCode ?? refuse(404, 404, 'No such customer');
    return { code, referralUrl: `https://www.velmora.example/register?ref=${code}` };
  },

  'GET /client/agent/overview': (request) => {
    const { availableMinor, paidMinor } = requireAgent(request);
    const amounts = {
      estimated: 0,
      locked: 0,
      settled: 0,
      withdrawable: availableMinor,
      available: availableMinor,
      paid: paidMinor,
    };
    return { currency: 'CNY', ...Object.fromEntries(Object.entries(amounts).map(([name, minor]) => [name, decimal(minor)])) };
  },
  'GET /client/agent/commissions': (request) => {
    requireAgent(request);
    const commissions = AFFILIATE_COMMISSIONS.map(({ orderNo, freightMinor, commissionMinor, createdAt }, index) => ({
      id: 7301 + index,
      sourceReference: orderNo,
      baseAmount: decimal(freightMinor),
      amount: decimal(commissionMinor),
      status: 'WITHDRAWABLE',
      createdAt,
    }));
    return page(commissions, request.query);
  },
  'POST /client/agent/withdrawals': (request) => {
    const agent = requireAgent(request);
    const amountMinor = Math.round(Number(request.body.amount) * 100);
    return idempotent(request, () => {
      if (!(amountMinor > 0) || amountMinor > agent.availableMinor) refuse(409, 409, 'There is less commission than that');
      agent.availableMinor -= amountMinor;
      agent.paidMinor += amountMinor;
      const what = { businessType: 'COMMISSION', businessReference: nextId(), currency: 'CNY' };
      book(AGENT_ID, { ...what, amountMinor });
    });
  },
});

/** Only the first customer is an agent. */
const AGENT_ID = '1';

function requireAgent(request: SandboxRequest<never>) {
  const { id } = requireCustomer(request);
  return id === AGENT_ID ? agents(id) : refuse(404, 404, 'Not an agent');
}
