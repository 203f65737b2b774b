import type { Agreement } from '@/core/contracts/content';
import { isFilled } from '@/core/rules/values';

/** The documents that belong to a checkout. */
export const CHECKOUT_POLICY_CODES = {
  payment: 'VLM-CHECKOUT-PAYMENT',
  terms: 'VLM-CHECKOUT-TERMS',
} as const;

/** Whether this is the document that was asked for, with a text to read and the hash that names this very version. */
export const isPublished = (agreement: Agreement | null, code: string): agreement is Agreement =>
  agreement?.code === code && isFilled(agreement.body) && agreement.contentHash !== '';

/** Blank lines part the paragraphs of a document. */
export const policyParagraphs = (body: string): string[] =>
  body.split(/\r?\n\s*\n/).filter((paragraph) => paragraph.trim() !== '');
