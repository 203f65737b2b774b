// The payment provider's page. Whoever starts a payment opens a checkout here and learns how it ended.
import { escape, layout } from './pages';
import { routes } from './router';
import { keep, nextId } from './state';
import { html, redirect } from './wire';

export interface Checkout {
  /** What is paid for, and how much, as the customer reads it. */
  title: string;
  amount: string;
  /** Where the page leads afterwards; without it, it asks the customer to close it. */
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

export const checkoutRoutes = routes({
  'GET /__sandbox/checkout/:id': ({ params }) => {
    const checkout = checkouts.open.get(params.id);
    return checkout ? html(payPage(params.id, checkout)) : html(endPage('This payment is closed.'), 404);
  },

  'POST /__sandbox/checkout/:id/pay': ({ params }) => end(params.id, 'Paid.', ({ onPaid }) => onPaid()),
  'POST /__sandbox/checkout/:id/decline': ({ params }) => end(params.id, 'The payment was declined.', ({ onDeclined }) => onDeclined()),
  'POST /__sandbox/checkout/:id/close': ({ params }) => end(params.id, 'Nothing was paid.'),
});

/** Closing the page decides nothing: the customer may come back to it. */
function end(id: string, ending: string, decide?: (checkout: Checkout) => void) {
  const checkout = checkouts.open.get(id);
  if (!checkout) return html(endPage('This payment is closed.'), 404);
  if (decide) {
    checkouts.open.delete(id);
    decide(checkout);
  }
  return checkout.returnUrl ? redirect(checkout.returnUrl) : html(endPage(ending));
}

const payPage = (id: string, { title, amount }: Checkout) =>
  layout('Checkout', `
    <p>${escape(title)}</p>
    <h1>${escape(amount)}</h1>
    <form method="post">
      <button class="main" formaction="/__sandbox/checkout/${id}/pay">Pay</button>
      <button formaction="/__sandbox/checkout/${id}/decline">Decline</button>
      <button formaction="/__sandbox/checkout/${id}/close">Close</button>
    </form>
    <small>A practice page. No money moves.</small>`);

const endPage = (text: string) => layout('Checkout', `<h1>${escape(text)}</h1><p>You can close this page.</p>`);
