/** The published documents that have a page of their own. */
export const MOBILE_POLICY_CODES = {
  about: 'VLM-COR-005',
  terms: 'VLM-GEN-002',
  privacy: 'VLM-PRV-033',
  shipping: 'VLM-SHP-015',
  returns: 'VLM-RET-026',
  cancellation: 'VLM-CAN-024',
  sourcing: 'VLM-PRO-105',
  restricted: 'VLM-RST-017',
  payment: 'VLM-PAY-018',
  disclaimer: 'VLM-FST-007',
  prohibited: 'VLM-RST-017',
} as const;

type Line = { text: string; isHeading: boolean };

/** Each line of a policy is a paragraph. "## Fees" is a heading. */
export const policyLines = (body: string): Line[] =>
  body
    .split(/\r?\n/)
    .filter((line) => line.trim())
    .map((line) => ({ text: line.replace(/^#{1,6}\s*/, ''), isHeading: /^#{1,6}\s/.test(line) }));
