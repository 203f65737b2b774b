/*
 * Renders the payment choice, the outcome and the buttons for one order. State and rules come from
 * `usePurchaseActions`, and this component only decides from them what to show. `options` is
 * spread into `MobilePaymentOptions`, so the chosen method and its availability flow back into the
 * hook and from there into the next press.
 */
import { Text } from 'react-native';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { MobilePaymentOptions } from '@/features/payments/MobilePaymentOptions';
import { usePurchaseActions } from '@/features/procurement/orders/usePurchaseActions';
import { VelmoraButton, VelmoraFormError } from '@/ui/brand/controls';
import { textStyles } from '@/ui/brand/textStyles';
import type { LoadedData } from '@/ui/hooks/useLoad';

type Props = {
  order: PurchaseOrder;
  loaded: LoadedData<PurchaseOrder>;
  repository: Pick<PurchasingRepository, 'applyAction'>;
  payLabel: (due: string) => string;
  /** Without it, the order can only be paid. */
  cancelLabel?: string;
};

/** Pays or cancels an order from a link, as long as the order allows it. */
export function PurchaseActions({ order, loaded, repository, payLabel, cancelLabel }: Props) {
  // Paying waits until the payment options are ready, but canceling waits only while a command is
  // running. The cancel button needs both `terms.cancel` and a label.
  const { options, terms, isReady, busy, due, received, error, pay, cancel } = usePurchaseActions(order, loaded, repository);
  return (
    <>
      {terms.pay && <MobilePaymentOptions {...options} />}
      {received && (
        <Text role="status" accessibilityLiveRegion="polite" style={textStyles.strong}>
          {received}
        </Text>
      )}
      <VelmoraFormError>{error}</VelmoraFormError>
      {terms.pay && (
        <VelmoraButton disabled={busy || !isReady} onPress={() => void pay()}>
          {payLabel(due)}
        </VelmoraButton>
      )}
      {terms.cancel && cancelLabel && (
        <VelmoraButton secondary disabled={busy} onPress={() => void cancel()}>
          {cancelLabel}
        </VelmoraButton>
      )}
    </>
  );
}
