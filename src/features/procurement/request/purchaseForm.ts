import type { Complete } from '@/core/contracts/complete';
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

/**
 * What is sent for this form, and what it will probably cost, in fen. The price is that of the request, so the customer
 * never sees the price of something else. The backend calculates again, without the shipping that was typed here.
 */
export function purchaseOffer(form: PurchaseForm) {
  const request: Complete<Omit<PurchaseOrderRequest, 'idempotencyKey'>> = {
    imageUrl: '',
    note: form.note,
    productUrl: form.productUrl,
    quantity: form.quantity,
    specification: specificationText(form.specs),
    title: form.title,
    unitPriceCnyMinor: minorOf(form.unitPriceCny),
  };
  const { quantity } = request;
  const unit = BigInt(request.unitPriceCnyMinor);
  const shipping = BigInt(minorOf(form.domesticShippingCny));
  const subtotal = unit * BigInt(quantity);
  const fee = serviceFee(subtotal);
  return { request, price: { quantity, unit, subtotal, shipping, fee, total: subtotal + shipping + fee } };
}

/** Two forms with the same text order the same. The shipping isn't part of it, because it isn't sent. */
export const requestText = (form: PurchaseForm): string => JSON.stringify(purchaseOffer(form).request);

const MAY_BE_ZERO = { mayBeZero: true };

/** 0 for a text that isn't an amount. */
const minorOf = (typed: string) => minorFromInput(typed, MAY_BE_ZERO) ?? 0;

export const checkPurchase = (form: PurchaseForm): Partial<Record<keyof PurchaseForm, string>> => ({
  productUrl: isFilled(form.productUrl) ? undefined : 'Enter the product link.',
  title: isFilled(form.title) ? undefined : 'Enter the product title.',
  unitPriceCny:
    amountProblem(form.unitPriceCny, 'en') ??
    (purchaseOffer(form).price.total > BigInt(Number.MAX_SAFE_INTEGER) ? 'Enter a lower price.' : undefined),
  domesticShippingCny: form.domesticShippingCny ? amountProblem(form.domesticShippingCny, 'en', MAY_BE_ZERO) : undefined,
});

/** "color: red / size: XL" */
export function specificationText({ color, material, other, size, style }: PurchaseSpecs): string {
  const filled = Object.entries({ color, material, other, size, style }).filter(([, value]) => isFilled(value));
  return filled.map(([name, value]) => `${name}: ${value.trim()}`).join(' / ') || 'As specified in the product link';
}

/** What marketplaces share: "https://…", or a sentence with the link and often with the name in 「」. */
export function sharedProduct(text: string): { link: string; title: string } | undefined {
  // In a sentence, Chinese words can follow a link without a blank. Between "=" and "&", they belong to it.
  const [link] = /^https?:\/\/\S+$/i.exec(text.trim()) ?? /\bhttps?:\/\/(?:=[\w%.+\u4E00-\u9FFF-]*&|[!-~])+/i.exec(text) ?? [];
  if (!link) return undefined;
  const [, name] = /「(.+?)」/.exec(text) ?? [];
  return { link, title: (name ?? text.replace(link, '')).trim() };
}

/**
 * The link has this new text. Of what a marketplace shares, it takes the link, and the name as a title. Words that are typed
 * next to the link that is there `already` stay: taking them out after each letter would damage the link.
 */
export function withLink(text: string, title: string, already = ''): Pick<PurchaseForm, 'productUrl' | 'title'> {
  const product = sharedProduct(text);
  const isShared = product?.title && !already.includes(product.link);
  return isShared ? { productUrl: product.link, title: title || product.title } : { productUrl: text, title };
}
