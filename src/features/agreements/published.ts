import type { Agreement } from '@/core/contracts/content';
import { isFilled } from '@/core/rules/values';

export const CHECKOUT_POLICY_CODES = {
  payment: 'VLM-CHECKOUT-PAYMENT',
  terms: 'VLM-CHECKOUT-TERMS',
} as const;

/** Whether this is the requested document, with a text and the hash of this version. */
export const isPublished = (agreement: Agreement | null, code: string): agreement is Agreement =>
  agreement?.code === code && isFilled(agreement.body) && agreement.contentHash !== '';

/** Splits a document at its empty lines. */
export const policyParagraphs = (body: string): string[] =>
  body.split(/\r?\n\s*\n/).filter((paragraph) => paragraph.trim() !== '');
