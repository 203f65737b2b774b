import type { PaidOrder } from '@/core/contracts/checkout';

type Placed = Pick<PaidOrder, 'customerId' | 'idempotencyKey' | 'repositoryOrderId'> & { repositoryOrderNo: string };
type LocalIdentity = Pick<PaidOrder, 'id' | 'orderNo'> & { replaced?: PaidOrder };

/**
 * The id and number under which the phone stores a paid order. They are the backend's own, unless another stored order
 * has them. An order that is paid again replaces its earlier entry.
 */
export function localOrderIdentity(orders: readonly PaidOrder[], placed: Placed): LocalIdentity {
  const { customerId, idempotencyKey, repositoryOrderId: id, repositoryOrderNo: orderNo } = placed;
  const replaced = orders.find((order) => order.customerId === customerId && order.idempotencyKey === idempotencyKey);
  if (replaced) return { id: replaced.id, orderNo: replaced.orderNo, replaced };

  const isFree = (name: LocalIdentity) => orders.every((order) => order.id !== name.id && order.orderNo !== name.orderNo);
  let name: LocalIdentity = { id, orderNo };
  for (let n = 0; !isFree(name); n++) {
    const suffix = stableOrderSuffix(n === 0 ? idempotencyKey : `${idempotencyKey}:${n}`);
    name = { id: `${id}-${suffix}`, orderNo: `${orderNo}-${suffix.toUpperCase()}` };
  }
  return name;
}

/** 32-bit FNV-1a over the text's code units. */
export function stableOrderSuffix(text: string): string {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return (hash >>> 0).toString(36).padStart(7, '0');
}
