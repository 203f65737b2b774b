import { mobileRepositories } from '@/backend/app/repositories';
import type { AfterSaleRepository } from '@/core/contracts/afterSale';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { NewRequestForm } from '@/features/account/afterSales/NewRequestForm';
import { refundable } from '@/features/account/afterSales/newRequest';
import { VelmoraEmpty } from '@/ui/brand/status';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { Loaded } from '@/ui/Loaded';

type Props = { afterSale?: Pick<AfterSaleRepository, 'create'>; retail?: Pick<RetailOrderRepository, 'listOrders'> };

/** Asks for a refund of something that arrived broken or wrong. The page exists only in English. */
export function CreateAfterSaleScreen({ afterSale = mobileRepositories.afterSale, retail = mobileRepositories.retail }: Props) {
  const orders = useLoad(['refundable orders'], async () => refundable(await retail.listOrders()));
  return (
    <VelmoraScreen>
      <VelmoraHeader back title="New request" />
      <Loaded
        of={orders}
        loading="Loading eligible orders…"
        failure="Unable to load eligible orders."
        empty={
          <VelmoraEmpty
            icon="shopping-bag"
            title="No eligible orders"
            description="A completed shopping order is required before filing a request."
          />
        }
      >
        {(eligible) => <NewRequestForm orders={eligible} repository={afterSale} />}
      </Loaded>
    </VelmoraScreen>
  );
}
