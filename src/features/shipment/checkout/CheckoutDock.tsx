/*
 * Shows the running cost and the button that moves the checkout on. Everything is worked out from
 * the state on each draw: one function decides which amount and words to show, another whether the
 * button can be pressed, and the label follows the same priority of busy, then unconfirmed, then
 * step. A press goes to the page's single next action, whatever the label says.
 */
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { texts } from '@/core/rules/texts';
import { isQuoteMissing, packagingCharge, shipmentTotal } from '@/features/shipment/checkout/charges';
import { chosenQuote, draftQuoteOf, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import type { ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { shipmentMoney } from '@/ui/shipment/money';
import { ShipmentDock } from '@/ui/shipment/ShipmentDock';

type Props = { page: ShipmentCheckout; state: ShipmentCheckoutState };

/** The bar at the bottom: what the shipment costs so far, and the button that goes on. */
export function CheckoutDock({ page, state }: Props) {
  const text = useTexts(TEXTS);
  const { step, busy, unconfirmed } = state;
  // Busy and unconfirmed come before the step, so an unconfirmed result asks for recovery at any
  // step instead of offering "Next" or payment.
  const label = () => {
    if (busy) return text.busy;
    if (unconfirmed) return text.recover;
    return step === 4 ? text.pay : step === 0 ? text.continue : text.next;
  };
  const charge = chargeOf(state);
  // Step 0 hides the total. A missing amount, label or caption stays undefined instead of being
  // formatted or looked up.
  return (
    <ShipmentDock
      showTotal={step > 0}
      amount={charge.amount && shipmentMoney(charge.amount.amountMinor, charge.amount.currency)}
      label={charge.label && text[charge.label]}
      caption={charge.caption && text[charge.caption]}
      captionAlign={step === 4 ? 'right' : 'left'}
      onDetails={() => page.show({ sheet: 'breakdown' })}
    >
      <ShipmentButton
        // another button for each step, so that an impatient second tap doesn't press the next one when the answer comes
        key={step}
        compact={step === 4}
        compactLabel={step === 4}
        disabled={isDisabled(state)}
        onPress={() => void page.next()}
      >
        {label()}
      </ShipmentButton>
    </ShipmentDock>
  );
}

function isDisabled(state: ShipmentCheckoutState): boolean {
  const { step, busy, unconfirmed, quoting, selectedIds, draft } = state;
  if (busy) return true;
  // This comes before the step checks, so that a recovery can be started even where the step
  // itself would block the button.
  if (unconfirmed) return false;
  if (step === 0) return selectedIds.size === 0;
  if (step === 2) return quoting;
  // Steps 1 and 3 don't block the button here. The last step doesn't either while its quote is
  // missing.
  if (step !== 4 || isQuoteMissing(state)) return false;
  // Payment needs a stored quote with a currency and a draft that is still unpaid.
  return !draftQuoteOf(state)?.currency || !draft || !isUnpaidShipment(draft);
}

/** Without a label or a caption, the dock shows its own: the total to pay. */
function chargeOf(state: ShipmentCheckoutState) {
  const quote = chosenQuote(state);
  const packaging = packagingCharge(state);
  const total = shipmentTotal(state);
  // With a quote, step 1 shows the shipment total and falls back to packaging if there is none.
  // Without a quote, only packaging is known, so it is marked as an estimate so far. The "as
  // const" keeps the words as keys, so that they can index the texts.
  if (state.step === 1) {
    return quote
      ? { amount: total ?? packaging, caption: 'charges' as const }
      : { amount: packaging, label: 'estimate' as const, caption: 'soFar' as const };
  }
  // Before the last step a missing choice is enough; a missing quote counts there too. Packaging
  // goes first here, the reverse of step 1, because the amount is a subtotal until a method is
  // chosen.
  const needsRoute = (state.step < 4 && !quote) || isQuoteMissing(state);
  if (needsRoute) return { amount: packaging ?? total, label: 'subtotal' as const, caption: 'chooseMethod' as const };
  return { amount: total, label: undefined, caption: undefined };
}

const TEXTS = texts({
  busy: ['Processing…', '处理中…'],
  recover: ['Recover shipment', '恢复运单结果'],
  pay: ['Continue to Payment', '继续付款'],
  continue: ['Continue', '继续'],
  next: ['Next', '下一步'],
  estimate: ['Total estimate', '预估合计'],
  subtotal: ['Subtotal', '小计'],
  charges: ['Estimated shipment charges', '预计运单费用'],
  soFar: ['So far · Packaging services', '当前 · 包装服务'],
  chooseMethod: ['Choose a shipping method.', '选择运输方式。'],
});
