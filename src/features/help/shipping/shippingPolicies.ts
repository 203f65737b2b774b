import { SHIPPING_POLICY_HASHES } from '@/backend/app/settings';
import type { Agreement } from '@/core/contracts/content';

/** The policies that the page about shipping summarises, with the version that its text was compared with. */
export const shippingPolicySources = [
  { code: 'VLM-WHS-013', name: { en: 'Warehouse storage', zh: '仓储与仓储费' } },
  { code: 'VLM-CON-014', name: { en: 'Consolidation & packaging', zh: '合包、包装与发货指令' } },
  { code: 'VLM-SHP-015', name: { en: 'International shipping', zh: '国际运输与配送' } },
].map((source, index) => ({ ...source, hash: SHIPPING_POLICY_HASHES[index] }));

/** Whether the operator still publishes the versions that the summary was written for. */
export const matchesShippingPolicies = (documents: (Agreement | null)[]): boolean =>
  shippingPolicySources.every(({ code, hash }) =>
    documents.some(
      (document) =>
        document?.code === code &&
        document.language === 'en-US' &&
        document.contentHash.toLowerCase() === hash &&
        document.body.trim() !== '',
    ),
  );
