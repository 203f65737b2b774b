import type { PurchaseOrderRequest } from '@/core/contracts/purchasing';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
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

/** The form as a flat record, for the fields on the page. */
export type PurchaseFields = Omit<PurchaseForm, 'specs'> & PurchaseSpecs;

export const asFields = ({ specs, ...form }: PurchaseForm): PurchaseFields => ({ ...form, ...specs });

export const asForm = ({ color, material, other, size, style, ...form }: PurchaseFields): PurchaseForm => ({
  ...form,
  specs: { color, material, other, size, style },
});

/** The text fields from top to bottom. */
export const PURCHASE_FIELDS = [
  'productUrl',
  'title',
  'color',
  'size',
  'material',
  'style',
  'other',
  'unitPriceCny',
  'domesticShippingCny',
  'note',
] as const;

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
  const [unit, shipping] = [minorOf(unitPriceCny), minorOf(domesticShippingCny)];
  const subtotal = unit * BigInt(quantity);
  const fee = serviceFee(subtotal);
  return { unit, shipping, subtotal, fee, total: subtotal + shipping + fee };
}

const MAY_BE_ZERO = { mayBeZero: true };

/** 0 for a text that isn't an amount. */
const minorOf = (typed: string) => BigInt(minorFromInput(typed, MAY_BE_ZERO) ?? 0);

export const checkPurchase = (form: PurchaseForm): Partial<Record<keyof PurchaseForm, string>> => ({
  productUrl: isFilled(form.productUrl) ? undefined : 'Enter the product link.',
  title: isFilled(form.title) ? undefined : 'Enter the product title.',
  unitPriceCny:
    amountProblem(form.unitPriceCny, 'en') ??
    (estimatePurchase(form).total > BigInt(Number.MAX_SAFE_INTEGER) ? 'Enter a lower price.' : undefined),
  domesticShippingCny: form.domesticShippingCny ? amountProblem(form.domesticShippingCny, 'en', MAY_BE_ZERO) : undefined,
});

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
