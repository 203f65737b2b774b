/** `1230` grams as "1.23". */
export const kilograms = (grams: number): string => (Math.round(grams / 10) / 100).toFixed(2);
