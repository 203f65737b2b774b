/** Writes the rate "0.0035" as "0.35" percent. Moves the point, so that nothing is rounded. Empty if this is no number. */
export function percentText(rate: string): string {
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d+))?$/.exec(rate) ?? [];
  if (whole === undefined) return '';
  const digits = fraction.padEnd(2, '0');
  const [percent, rest] = [whole + digits.slice(0, 2), digits.slice(2).replace(/0+$/, '')];
  return percent.replace(/^0+(?=\d)/, '') + (rest && `.${rest}`);
}
