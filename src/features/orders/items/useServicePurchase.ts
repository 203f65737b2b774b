import { useState } from 'react';
import type {
  RetailOrderRepository,
  ServicePurchaseOffer,
  ServicePurchaseOptions,
  ServicePurchaseRequest,
} from '@/core/contracts/retail';
import { safeUuid } from '@/core/state/uuid';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';

type ServiceChoice = {
  offer: ServicePurchaseOffer;
  quantity: number;
  instructions: string;
  /** Every attempt to pay for this choice sends the same key, so that the customer pays only once. */
  requestKey: string;
};

export type ServicePurchaseState = ReturnType<typeof useServicePurchase>;

export function useServicePurchase(orderId: string, itemId: string, repository: RetailOrderRepository, onPurchased: () => void) {
  const language = useLanguage();
  const [turn, setTurn] = useState(0);
  const loaded = useLoad(['service purchase', orderId, itemId, turn, language], () => readOptions(repository, orderId, itemId));
  const options = loaded.data;

  // options that are loaded again can have other prices, so the customer must choose again
  const [made, setMade] = useState<{ from: ServicePurchaseOptions; choice: ServiceChoice }>();
  const choice = made?.from === options ? made?.choice : undefined;
  const totalMinor = choice ? choice.offer.unitPriceMinor * choice.quantity : 0;

  const wallet = useWalletBalance(options?.currency, options?.eligible ?? false);
  const summary = wallet.state.status === 'ready' ? wallet.state.summary : undefined;
  const isCovered = summary !== undefined && summary.availableMinor >= totalMinor;

  const payment = useCommand(async (request: ServicePurchaseRequest) => {
    try {
      await repository.purchaseService?.(orderId, itemId, request);
    } catch (error) {
      void wallet.refresh();
      throw error;
    }
    onPurchased();
  });

  const choose = (next: Omit<ServiceChoice, 'requestKey'>) => {
    if (options && !payment.busy) setMade({ from: options, choice: { ...next, requestKey: safeUuid() } });
  };
  const canPay = options?.eligible === true && isComplete(choice) && isCovered && !payment.busy;

  return {
    options,
    loading: loaded.loading,
    failed: loaded.failed,
    choice,
    totalMinor,
    balance: { summary, isLoading: wallet.state.status === 'loading', isCovered, refresh: wallet.refresh },
    busy: payment.busy,
    isUnconfirmed: payment.failure !== undefined,
    canPay,
    chooseOffer(offer: ServicePurchaseOffer): void {
      payment.dismiss();
      choose({ offer, quantity: 1, instructions: '' });
    },
    edit: (change: Partial<Pick<ServiceChoice, 'quantity' | 'instructions'>>) => choice && choose({ ...choice, ...change }),
    pay: () => void (canPay && options && choice && payment.run(requestFor(options, choice))),
    reload(): void {
      payment.dismiss();
      setTurn(turn + 1);
    },
  };
}

async function readOptions(repository: RetailOrderRepository, orderId: string, itemId: string) {
  const options = await repository.getServicePurchaseOptions?.(orderId, itemId);
  if (!options) throw new Error('SERVICES_UNAVAILABLE');
  return options;
}

function isComplete(choice: ServiceChoice | undefined): boolean {
  if (!choice) return false;
  const { offer, quantity, instructions } = choice;
  const isInstructed = !offer.instructionsRequired || instructions.trim() !== '';
  return quantity >= 1 && quantity <= offer.maximumQuantity && isInstructed;
}

const requestFor = (
  options: ServicePurchaseOptions,
  { offer, quantity, instructions, requestKey }: ServiceChoice,
): ServicePurchaseRequest => ({
  requestKey,
  expectedVersion: options.version,
  serviceId: offer.id,
  serviceVersion: offer.version,
  expectedUnitPriceMinor: offer.unitPriceMinor,
  quantity,
  instructions: instructions.trim(),
});
