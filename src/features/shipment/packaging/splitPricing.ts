/** The backend can begin the text about the price with a paragraph about the weight that the packaging adds. */
export function splitPricing(text = ''): { weightNote?: string; pricingNote: string } {
  if (!text.startsWith('Added packing weight:')) return { pricingNote: text };
  const [weightNote, ...others] = text.split(/\n\s*\n/);
  return { weightNote, pricingNote: others.join('\n\n') };
}
