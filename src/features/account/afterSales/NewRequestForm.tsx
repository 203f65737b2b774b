/*
 * Lets the customer choose an order, an item and a reason, describe the problem and send the
 * request. The form values hold only ids; the order and item are looked up from them with
 * `chosenIn`, both for display and again on submit. `refusals` and `outcomes` are keyed by item id
 * and decide whether the item can be sent and what refund is announced. A successful submit leads
 * to the new request's page, while a failure stays in the form, which can be changed and sent
 * again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { AfterSaleReason, AfterSaleRepository } from '@/core/contracts/afterSale';
import { createKeyRing } from '@/core/state/keyRing';
import { afterSaleMoney } from '@/features/account/afterSales/afterSaleParts';
import { chooseOrder, chosenIn, type Refundable, type RequestForm } from '@/features/account/afterSales/newRequest';
import { OrderChoice } from '@/features/account/afterSales/OrderChoice';
import { Outcome } from '@/features/account/afterSales/Outcome';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { failureText } from '@/ui/failureText';
import { useForm } from '@/ui/hooks/useForm';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLeave } from '@/ui/navigation/useLeave';

type Props = Refundable & { repository: Pick<AfterSaleRepository, 'create'> };

export function NewRequestForm({ orders, refusals, outcomes, repository }: Props) {
  const visit = useLatest();
  const leave = useLeave();
  // Kept in state so that one key ring lasts as long as the form is mounted. A new ring in each
  // render would give a retry another idempotency key, and one visit could then create two
  // requests.
  const [keys] = useState(() => createKeyRing('after_sale_'));
  // Starts with the first order and the item that `chooseOrder` picks in it. The ids are empty
  // strings if there is no order.
  const form = useForm<RequestForm>({
    initial: { reason: 'quality', description: '', ...(orders[0] ? chooseOrder(orders[0]) : { orderId: '', itemId: '' }) },
    order: ['itemId', 'description'],
    // Both fields give the same message, because the form shows a single text for whatever is
    // missing. A description of only spaces counts as missing.
    check: (values) => ({
      itemId: chosenIn(orders, values).item ? undefined : INCOMPLETE,
      description: values.description.trim() ? undefined : INCOMPLETE,
    }),
    // Sends the item's full quantity and the trimmed description. `refundMinor` is the amount
    // taken from `outcomes`, the same one that the customer sees in `Outcome`.
    submit: async (values) => {
      const { order, item } = chosenIn(orders, values);
      const expected = outcomes.get(values.itemId);
      // Without an outcome for the item there is no refund amount to send, so nothing is created.
      if (!order || !item || !expected) return;
      const request = {
        orderId: order.id,
        orderNo: order.orderNo,
        items: [{ orderItemId: item.id, quantity: item.quantity }],
        lineTitle: item.title,
        reason: values.reason,
        description: values.description.trim(),
        refundMinor: expected.refundMinor,
      };
      // one request for each visit of the page, also after changes
      const created = keys.send('', (idempotencyKey) => repository.create({ ...request, idempotencyKey }));
      // If `create` fails, the await throws: the customer stays on the page, and the failure
      // appears as `form.failure`.
      const { id } = await visit.begin().whileCurrent(created);
      leave({ pathname: '/after-sales/[id]', params: { id } });
    },
  });
  const { order, item: chosenItem } = chosenIn(orders, form.values);
  const outcome = outcomes.get(chosenItem?.id ?? '');
  // Two lookups: item id to refusal code, then code to text. A code without a text here gives
  // undefined, and then neither the message nor the disabled button appears.
  const refusal = REFUSALS.get(refusals.get(chosenItem?.id ?? '') ?? '');
  const errors = [form.field('itemId').error, form.field('description').error];
  // A missing field comes before an earlier failure of the backend. The text is shown once, in the
  // box above the button, which is why the description field gets `error={undefined}`.
  const problem = errors.find(Boolean) ?? (form.failure && whyNot(form.failure.error));
  return (
    <>
      <VelmoraCard title="1. Select order">
        <OrderChoice
          label="Order"
          options={orders.map((each) => ({
            id: each.id,
            title: each.orderNo,
            detail: `${each.items.length} item(s) · ${afterSaleMoney(each.payableTotalMinor, each.currency)}`,
            // Replaces the order id and the item id together. An item id left over from the
            // previous order wouldn't be found in the new one.
            choose: () => form.set(chooseOrder(each)),
          }))}
          chosen={form.values.orderId}
          disabled={form.busy}
        />
      </VelmoraCard>
      <VelmoraCard title="2. Select item">
        <OrderChoice
          label="Item"
          options={(order?.items ?? []).map((item) => ({
            id: item.id,
            title: item.title,
            detail: `Qty ${item.quantity} · ${afterSaleMoney(item.totalPriceMinor, order?.currency)}`,
            choose: () => form.set({ itemId: item.id }),
          }))}
          chosen={form.values.itemId}
          disabled={form.busy}
        />
        <VelmoraFormError>{refusal}</VelmoraFormError>
      </VelmoraCard>
      <VelmoraCard title="3. Tell us what happened">
        <Text style={styles.label}>REASON</Text>
        <ChoiceRow
          wraps
          role="radio"
          label="Reason"
          options={REASONS}
          chosen={form.values.reason}
          onChoose={(reason) => form.set({ reason })}
          disabled={form.busy}
          look={chips}
        />
        {chosenItem && outcome && refusal === undefined && (
          <Outcome {...outcome} item={chosenItem} currency={order?.currency} reason={form.values.reason} />
        )}
        <VelmoraField
          {...form.text('description')}
          label="DESCRIPTION"
          placeholder="Describe the problem and the outcome you expect"
          multiline
          submitBehavior="newline"
          error={undefined}
          style={styles.description}
        />
        {problem && (
          <View style={styles.problem}>
            <VelmoraFormError>{problem}</VelmoraFormError>
          </View>
        )}
        <VelmoraButton disabled={form.busy || refusal !== undefined} onPress={() => void form.submit()}>
          {form.busy ? 'Submitting…' : 'Submit request'}
        </VelmoraButton>
      </VelmoraCard>
    </>
  );
}

const INCOMPLETE = 'Select an order and describe the issue.';

const REASONS: Record<AfterSaleReason, string> = {
  quality: 'Quality',
  damaged: 'Damaged',
  wrong_item: 'Wrong Item',
  missing_item: 'Missing Item',
  other: 'Other',
};

/**
 * Used in two places: for refusals known after loading, which disable the button, and for errors
 * that `create` throws with one of these codes as their message.
 */
const REFUSALS = new Map([
  ['RETAIL_RETURN_EXISTS', 'You have already requested a return for this item. See After-sales.'],
  [
    'RETAIL_OTHER_RETURN_EXISTS',
    'Your first request has arrived, for the other item. See After-sales. To return this item too, submit again.',
  ],
  ['RETAIL_RETURN_NOT_ALLOWED', 'This item can’t be returned now, only while it is in our warehouse or soon after delivery.'],
]);

/**
 * Known codes get their own text, anything else goes to `failureText` with a general sentence.
 * 'en' is fixed because the page has no other language.
 */
const whyNot = (failure: unknown): string =>
  (failure instanceof Error && REFUSALS.get(failure.message)) ||
  failureText(failure, 'The after-sales request could not be created.', 'en');

const styles = StyleSheet.create({
  label: { fontSize: 11, fontWeight: '700', color: velmoraColors.secondary },
  description: { minHeight: 100, textAlignVertical: 'top' },
  problem: { padding: 12, borderRadius: velmoraRadius.lg, backgroundColor: velmoraColors.dangerSoft },
});

/**
 * `chosenOption` repeats the border colour, since the chosen chip would otherwise keep the grey
 * outline of `option` around its fill.
 */
const chips = StyleSheet.create({
  row: { gap: 8 },
  option: {
    minHeight: 36,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.full,
  },
  chosenOption: { borderColor: velmoraColors.accent, backgroundColor: velmoraColors.accent },
  text: { ...velmoraTypography.label, color: velmoraColors.ink },
});
