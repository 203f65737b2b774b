// The payment provider's page. `openCheckout` opens one, and its callbacks report the result.
import { escape, layout } from './pages';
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
    return checkout ? html(payPage(params.id, checkout, appLink(query))) : html(endPage('This payment is closed.'), 404);
  },

  'POST /__sandbox/checkout/:id/pay': (request) => end(request, 'Paid.', ({ onPaid }) => onPaid()),
  'POST /__sandbox/checkout/:id/decline': (request) =>
    end(request, 'The payment was declined.', ({ onDeclined }) => onDeclined()),
  'POST /__sandbox/checkout/:id/close': (request) => end(request, 'Nothing was paid.'),

  /** The app opens this page with the payment page's address in the fragment, and waits for a link that leads back. */
  'GET /public/payments/mobile-return': () =>
    html(layout('Payment', `<p>Opening the payment page…</p><script>${TO_CHECKOUT}</script>`)),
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
  if (!checkout) return html(endPage('This payment is closed.'), 404);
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
      <button class="main" formaction="/__sandbox/checkout/${id}/pay${query}">Pay</button>
      <button formaction="/__sandbox/checkout/${id}/decline${query}">Decline</button>
      <button formaction="/__sandbox/checkout/${id}/close${query}">Close</button>
    </form>
    <small>A practice page. No money moves.</small>`,
  );
}

const endPage = (text: string) => layout('Checkout', `<h1>${escape(text)}</h1><p>You can close this page.</p>`);
