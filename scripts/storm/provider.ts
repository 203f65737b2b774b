import type { PaymentNextAction } from '@/core/contracts/payments';

import type { Day } from './day';

/** What the customer does on the provider's page, and how often they pay there. */
export function createProvider({ chance, url, log }: Day) {
  let charges = 0;
  const left: string[] = [];

  async function act(address: string, deed: 'pay' | 'decline' | 'close') {
    log(`-- at the provider: ${deed}`);
    const page = await fetch(`${address}/${deed}`, { method: 'POST' });
    if (deed === 'pay' && page.ok) charges += 1;
  }

  return {
    charges: () => charges,
    async openCheckout(nextAction?: PaymentNextAction): Promise<void> {
      if (nextAction?.kind !== 'redirect') return;
      if (chance.happens(0.05)) throw new Error('No browser');
      const address = url + new URL(nextAction.url).pathname;
      const deed = chance.pick(['pay', 'pay', 'decline', 'close', 'leave'] as const);
      if (deed !== 'leave') return act(address, deed);
      log('-- leaves the provider’s page open');
      left.push(address);
    },
    /** The customer finds the pages that are still open, and presses "Pay" there. */
    async payOnOldPages(): Promise<void> {
      for (const address of left.splice(0)) await act(address, 'pay');
    },
  };
}
