/*
 * Loads the orders that can be refunded and shows the request form for them, or a note if there
 * are none. The form is mounted only after loading and with at least one order, which lets it take
 * its first selection straight from the data.
 */
import { mobileRepositories } from '@/backend/app/repositories';
import type { AfterSaleRepository } from '@/core/contracts/afterSale';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { NewRequestForm } from '@/features/account/afterSales/NewRequestForm';
import { loadRefundable } from '@/features/account/afterSales/newRequest';
import { VelmoraEmpty } from '@/ui/brand/status';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { Loaded } from '@/ui/Loaded';

/**
 * Narrowed to the methods in use, so that a test can pass plain objects. `create` goes on to the
 * form, the three retail methods to `loadRefundable`.
 */
type Props = {
  afterSale?: Pick<AfterSaleRepository, 'create'>;
  retail?: Pick<RetailOrderRepository, 'get' | 'listOrders' | 'listFulfillmentItems'>;
};

/** Asks for a refund of something that arrived broken or wrong. The page exists only in English. */
export function CreateAfterSaleScreen({ afterSale = mobileRepositories.afterSale, retail = mobileRepositories.retail }: Props) {
  // The result holds the orders with their refusals and outcomes, and is spread into the form as
  // its props.
  const eligible = useLoad(['refundable orders'], () => loadRefundable(retail));
  return (
    <VelmoraScreen>
      <VelmoraHeader back title="New request" />
      <Loaded of={eligible} loading="Loading eligible orders…" failure="Unable to load eligible orders.">
        {(refundable) =>
          refundable.orders.length > 0 ? (
            <NewRequestForm {...refundable} repository={afterSale} />
          ) : (
            <VelmoraEmpty
              icon="shopping-bag"
              title="No eligible orders"
              description="A completed shopping order is required before filing a request."
            />
          )
        }
      </Loaded>
    </VelmoraScreen>
  );
}
