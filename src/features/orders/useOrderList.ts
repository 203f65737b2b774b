import type { RetailOrderRepository } from '@/core/contracts/retail';
import { allToPay, listToPay, type OrderTab, ordersIn, searchOrders } from '@/features/orders/ordersList';
import { useFiltered } from '@/ui/hooks/useFiltered';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePagedList } from '@/ui/hooks/usePagedList';

type Repository = Pick<RetailOrderRepository, 'orderPage' | 'listOrders'>;

/** The orders of a tab that match a search. Orders to pay have their own request, as on "Me", because they can be old. */
export function useOrderList(repository: Repository, tab: OrderTab, typed: string) {
  const all = usePagedList(['orders'], (page) => repository.orderPage(page), { keyOf: ({ id }) => id });
  const unpaid = useLoad(['orders to pay'], () => listToPay(repository));

  // after an error, don't show an old list: its statuses could be wrong
  const hasFailed = !!all.error && !all.moreFailed;
  const known = hasFailed ? undefined : all.data;
  const knowsUnpaid = !!unpaid.data && !unpaid.error;
  const loaded = known ?? [];
  const toPay = unpaid.data && knowsUnpaid ? allToPay(loaded, unpaid.data) : loaded;
  const ordersOf = (shown: OrderTab) => ordersIn(shown === 'toPay' ? toPay : loaded, shown);
  const found = searchOrders(ordersOf(tab), typed);
  const inPages = useFiltered(all, known && found, tab !== 'toPay');
  const inUnpaid = { ...unpaid, data: unpaid.data && found, failed: !!unpaid.error };
  return {
    known,
    list: tab === 'toPay' ? inUnpaid : inPages,
    /** "12", or "12+" when older pages can have more. Empty until the orders are there. */
    countOf(shown: OrderTab): string {
      if (!known && !hasFailed) return '';
      if (shown === 'all') return String(known ? all.total : 0);
      const isComplete = (shown === 'toPay' && knowsUnpaid) || !known || all.isComplete;
      return `${ordersOf(shown).length}${isComplete ? '' : '+'}`;
    },
  };
}
