/*
 * Turns a press on "Submit Order" into a request and its outcome into messages, page callbacks or
 * navigation. The form is checked first, and an objection ends the attempt before anything is
 * sent. Otherwise preparePayment does the work, and follow handles the outcome it returns. The
 * inline error is kept here, while toasts and the marking of fields are left to the caller through
 * callbacks.
 */
import { useState } from 'react';
import { texts } from '@/core/rules/texts';
import type { CheckoutService } from '@/core/state/checkoutService';
import type { SessionStore } from '@/core/state/session';
import type { AddressWriter } from '@/features/addresses/checkoutAddress';
import { checkoutCopy } from '@/features/checkout/copy';
import { type Form, objectionTo, type Outcome, type OrderRequest, preparePayment } from '@/features/checkout/preparePayment';
import type { DeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useTexts } from '@/ui/hooks/useTexts';
import { leaveTo } from '@/ui/navigation/openPage';

type Options = {
  service: Pick<CheckoutService, 'start' | 'confirm'>;
  sessionStore: SessionStore;
  customerId: string;
  addressBook: AddressWriter | undefined;
  delivery: DeliveryAddress;
  /** The page must show the amounts of the draft. */
  onNewAmounts: () => void;
  onUnaccepted: () => void;
  /** The address must be corrected. */
  onAddress: () => void;
  onToast: (message: string) => void;
};

/** Runs "Submit Order" and shows the result. */
export function useSubmission({ service, sessionStore, customerId, addressBook, delivery, ...tell }: Options) {
  const text = useTexts(TEXTS);
  const copy = useTexts(checkoutCopy);
  const latest = useLatest();
  const [error, setError] = useState('');
  // Nothing sets this back to false, so after a placed order the button stays busy while the next
  // page opens.
  const [isPlaced, setIsPlaced] = useState(false);

  // The switch needs a case for each kind of outcome: a kind without one would end the attempt
  // with no message.
  function follow(outcome: Outcome) {
    switch (outcome.kind) {
      case 'placed': {
        const { orderId: id, priceChanged } = outcome;
        setIsPlaced(true);
        // Route parameters are text, hence '1' and not true. With a changed price the order's page
        // gets both confirmed and paymentReview, otherwise paymentReview is left out entirely.
        const params = { id, confirmed: '1', ...(priceChanged && { paymentReview: '1' }) };
        return leaveTo({ pathname: '/orders/[id]', params });
      }
      case 'amount-changed':
        tell.onNewAmounts();
        return tell.onToast(text.amountChanged);
      case 'amount-unknown':
        return tell.onToast(text.amountUnknown);
      case 'address-unsaved':
        // the next try needs the current versions of the saved addresses
        delivery.reload();
        tell.onAddress();
        return tell.onToast(text.addressUnsaved);
      case 'invalid-address':
        // The inline error names the address as the cause, while the toast is the general one.
        tell.onAddress();
        setError(copy.invalidAddress);
        return tell.onToast(text.failed);
      case 'failed':
        setError(copy.submitFailed);
        return tell.onToast(text.failed);
    }
  }

  // Each run takes a new ticket and clears the old error before it starts, so a message from the
  // previous try doesn't stand beside the new one.
  const { run, busy } = useCommand(async (request: OrderRequest) => {
    const ticket = latest.begin();
    setError('');
    const outcome = await preparePayment(request, {
      service,
      addressBook,
      selected: delivery.selected,
      onAddressSaved: delivery.takeSaved,
      // Tells preparePayment whether the result still matters: the ticket must be current and the
      // same customer must be signed in. The session is read at the time of the call, so a switch
      // of account during the request is noticed.
      isCurrent: () => ticket.isCurrent() && sessionStore.getState().customerId === customerId,
    });
    // No outcome means that there is nothing to show, so the page stays as it is.
    if (outcome) follow(outcome);
  });

  return {
    /** Stays true until the order's page has opened. */
    busy: busy || isPlaced,
    error,
    clearError: () => setError(''),

    submit(form: Form, request: OrderRequest | undefined) {
      const objection = objectionTo(form);
      if (objection === 'unaccepted') {
        tell.onUnaccepted();
        return tell.onToast(text.unaccepted);
      }
      if (objection === 'email' || objection === 'region') {
        tell.onAddress();
        setError(objection === 'email' ? copy.invalidEmail : copy.invalidRegion);
        // A wrong region gets only the inline error, a wrong email also a toast.
        if (objection === 'email') tell.onToast(copy.invalidEmail);
      }
      // The request may be undefined even if the form has no objection, and the press then does
      // nothing.
      if (!objection && request) void run(request);
    },
  };
}

const TEXTS = texts({
  unaccepted: ['Accept the terms and complete\nrequired service instructions.', '请同意条款并补全必填服务要求。'],
  failed: ['Order could not be submitted.\nYour selections are kept. Please retry.', '订单提交失败，已保留选择，请重试。'],
  addressUnsaved: [
    'Your address could not be saved. No order was submitted.\nRetry or check your address book.',
    '地址保存失败，尚未提交订单。请重试或在地址簿中核实。',
  ],
  amountChanged: [
    'The order amount has changed.\nReview the updated total before submitting.',
    '订单金额已变化，请核对更新后的总额再提交。',
  ],
  amountUnknown: [
    'The amount changed, but the new total could not load.\nPlease retry before submitting.',
    '金额已变化，重新获取总额失败，请重试。',
  ],
});
