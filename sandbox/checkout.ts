// The payment provider's page. `openCheckout` opens one, and its callbacks report the result.
import { both } from './languages';
import { escape, layout } from './webPages';
import { routes, type SandboxRequest } from './router';
import { keep, nextId } from './state';
import { html, redirect } from './wire';

export interface Checkout {
  /** What the customer pays for, as shown on the page. */
  title: string;
  amount: string;
  /** The address to open after the payment. Without it, the page asks the customer to close it. */
  returnUrl?: string;
  onPaid: () => void;
  onDeclined: () => void;
}

const CLOSED = both('This payment is closed.', '此付款已关闭。');

const checkouts = keep(() => ({ open: new Map<string, Checkout>() }));

/** Returns the path of the page. */
export function openCheckout(checkout: Checkout): string {
  const id = nextId();
  checkouts.open.set(id, checkout);
  return `/__sandbox/checkout/${id}`;
}

/** After this, the customer can't pay on that page. */
export const closeCheckout = (path: string) => void checkouts.open.delete(path.split('/').at(-1)!);

export const checkoutRoutes = routes({
  'GET /__sandbox/checkout/:id': ({ params, query }) => {
    const checkout = checkouts.open.get(params.id);
    return checkout ? html(payPage(params.id, checkout, appLink(query))) : html(endPage(CLOSED), 404);
  },

  'POST /__sandbox/checkout/:id/pay': (request) => end(request, both('Paid.', '已付款。'), ({ onPaid }) => onPaid()),
  'POST /__sandbox/checkout/:id/decline': (request) =>
    end(request, both('The payment was declined.', '付款被拒绝。'), ({ onDeclined }) => onDeclined()),
  'POST /__sandbox/checkout/:id/close': (request) => end(request, both('Nothing was paid.', '未付款。')),

  /** The app opens this page with the payment page's address in the fragment, and waits for a link that leads back. */
  'GET /public/payments/mobile-return': () =>
    html(layout('Payment', `<p>${both('Opening the payment page…', '正在打开付款页面…')}</p><script>${TO_CHECKOUT}</script>`)),
});

const TO_CHECKOUT = `
  const given = new URLSearchParams(location.hash.slice(1));
  const ids = new URLSearchParams({ orderId: given.get('orderId'), paymentId: given.get('paymentId') });
  const back = new URLSearchParams({ back: given.get('scheme') + '://payment-success?' + ids });
  location.replace(location.origin + new URL(given.get('checkout')).pathname + '?' + back);`;

/** Accepts only the app's page for the end of a payment. */
function appLink(query: URLSearchParams): string | undefined {
  const link = query.get('back') ?? '';
  return /^velmora-[a-z]+:\/\/payment-success(\?|$)/.test(link) ? link : undefined;
}

/** "Close" changes nothing, because the customer can open the page again. */
function end({ params: { id }, query }: SandboxRequest<':id'>, ending: string, decide?: (checkout: Checkout) => void) {
  const checkout = checkouts.open.get(id);
  if (!checkout) return html(endPage(CLOSED), 404);
  if (decide) {
    checkouts.open.delete(id);
    decide(checkout);
  }
  const next = checkout.returnUrl ?? appLink(query);
  return next ? redirect(next) : html(endPage(ending));
}

function payPage(id: string, { title, amount }: Checkout, back?: string): string {
  const query = back ? `?${new URLSearchParams({ back })}` : '';
  return layout(
    'Checkout',
    `
    <p>${escape(title)}</p>
    <h1>${escape(amount)}</h1>
    <form method="post">
      <button class="main" formaction="/__sandbox/checkout/${id}/pay${query}">${both('Pay', '付款')}</button>
      <button formaction="/__sandbox/checkout/${id}/decline${query}">${both('Decline', '拒绝付款')}</button>
      <button formaction="/__sandbox/checkout/${id}/close${query}">${both('Close', '关闭')}</button>
    </form>
    <small>${both('A practice page. No money moves.', '练习页面，不会扣款。')}</small>`,
  );
}

const endPage = (text: string) =>
  layout('Checkout', `<h1>${escape(text)}</h1><p>${both('You can close this page.', '可以关闭此页面。')}</p>`);
