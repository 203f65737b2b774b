/*
 * Turns an order's amounts and its stored shipping address into text for display. Unreadable JSON
 * gives undefined fields instead of an error.
 */
import type { RetailOrder } from '@/core/contracts/retail';
import { signedAmount, moneyText } from '@/core/rules/moneyText';
import { fieldsOf, isText } from '@/core/rules/values';

/** "USD 1,234.50", but "¥1,234.50". */
export const orderPageMoney = (minor: number, currency: string): string =>
  currency === 'USD' ? signedAmount(minor, 'USD\u00a0') : moneyText(minor, currency);

/** Both are undefined if the address can't be read. */
export function recipientOf({ shippingAddressJson }: Pick<RetailOrder, 'shippingAddressJson'>) {
  try {
    const address: unknown = JSON.parse(shippingAddressJson);
    const { recipient, city, country } = fieldsOf(address);
    // A missing city or country leaves no stray comma. If both are missing, `place` is an empty
    // string, not undefined.
    return { name: isText(recipient) ? recipient : undefined, place: [city, country].filter(isText).join(', ') };
  } catch {
    return { name: undefined, place: undefined };
  }
}
