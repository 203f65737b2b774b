import type { PurchaseOrderRequest } from '@/core/contracts/purchasing';
import { decimalToMinor } from '@/core/rules/money';
import { serviceFee } from '@/core/rules/orderAmounts';
import { isFilled } from '@/core/rules/values';

export const MOST_PIECES = 999;

export type PurchaseForm = {
  productUrl: string;
  title: string;
  quantity: number;
  /** In yuan, as it was typed. */
  unitPriceCny: string;
  domesticShippingCny: string;
  note: string;
  specs: PurchaseSpecs;
};

/** In the order in which the buyer reads them. */
export type PurchaseSpecs = { color: string; material: string; other: string; size: string; style: string };

export const EMPTY_FORM: PurchaseForm = {
  productUrl: '',
  title: '',
  quantity: 1,
  unitPriceCny: '',
  domesticShippingCny: '',
  note: '',
  specs: { color: '', material: '', other: '', size: '', style: '' },
};

/** What the order will probably cost, in fen. Nothing of this is sent: the backend has its own calculation. */
export function estimatePurchase({ unitPriceCny, domesticShippingCny, quantity }: PurchaseForm) {
  const [unit, shipping] = [safeMinor(unitPriceCny), safeMinor(domesticShippingCny)];
  const subtotal = unit * BigInt(quantity);
  const fee = serviceFee(subtotal);
  return { unit, shipping, subtotal, fee, total: subtotal + shipping + fee };
}

/** 0 for a text that isn't an amount of yuan. */
function safeMinor(text: string): bigint {
  try {
    const minor = decimalToMinor(text || '0');
    return minor > 0n ? minor : 0n;
  } catch {
    return 0n;
  }
}

export function canSubmit(form: PurchaseForm): boolean {
  const { unit, total } = estimatePurchase(form);
  return isFilled(form.productUrl) && isFilled(form.title) && unit > 0n && total <= BigInt(Number.MAX_SAFE_INTEGER);
}

export const purchaseRequest = (form: PurchaseForm): Omit<PurchaseOrderRequest, 'idempotencyKey'> => ({
  imageUrl: '',
  note: form.note,
  productUrl: form.productUrl,
  quantity: form.quantity,
  specification: specificationText(form.specs),
  title: form.title,
  unitPriceCnyMinor: Number(estimatePurchase(form).unit),
});

/** "color: red / size: XL" */
export function specificationText({ color, material, other, size, style }: PurchaseSpecs): string {
  const filled = Object.entries({ color, material, other, size, style }).filter(([, value]) => isFilled(value));
  return filled.map(([name, value]) => `${name}: ${value.trim()}`).join(' / ') || 'As specified in the product link';
}
