import type { PaymentNextAction } from '@/core/contracts/payments';

import type { Day } from './day';

/** What the customer does on the provider's page, and how often they pay there. */
export function createProvider({ chance, url, log }: Day) {
  let charges = 0;
  return {
    charges: () => charges,
    async openCheckout(nextAction?: PaymentNextAction): Promise<void> {
      if (nextAction?.kind !== 'redirect') return;
      if (chance.happens(0.05)) throw new Error('No browser');
      const deed = chance.pick(['pay', 'pay', 'decline', 'close', 'leave']);
      log(`-- at the provider: ${deed}`);
      if (deed === 'leave') return;
      const page = await fetch(`${url}${new URL(nextAction.url).pathname}/${deed}`, { method: 'POST' });
      if (deed === 'pay' && page.ok) charges += 1;
    },
  };
}
