/** An amount in hundredths of its currency, such as 1234 "USD". Never add two currencies. */
export type Money = { amountMinor: number; currency: string };

/** The price of one payment method, in decimal texts from the backend. Amount and fee add up to the total exactly. */
export type PaymentQuote = { amount: string; currency: string; serviceFee: string; totalAmount: string };

type PaymentMethodPrice = { currency?: string; serviceFee?: string; totalAmount?: string };

export type PaymentState = { status: string; attemptStatus?: string; paymentMethod?: string };

const DECIMAL = /^(-?)([0-9]+)(?:\.([0-9]+))?$/;
const PAYMENT_AMOUNT = /^([0-9]+)(?:\.([0-9]{1,4}))?$/;

export function canonicalDecimal(text: string): string {
  return minorToDecimal(decimalToMinor(text));
}

/** Throws when the text has more than two decimals. Never rounds. */
export function decimalToMinor(text: string): bigint {
  const [, sign, whole = '', fraction = ''] = (typeof text === 'string' && DECIMAL.exec(text)) || [];
  if (!whole) throw new TypeError('Expected a decimal string');
  if (/[1-9]/.test(fraction.slice(2))) throw new RangeError('Decimal exceeds two minor-unit places');
  const magnitude = BigInt(whole + fraction.slice(0, 2).padEnd(2, '0'));
  return sign ? -magnitude : magnitude;
}

export function decimalToSafeMinor(text: string): number {
  const minor = Number(decimalToMinor(text));
  if (!Number.isSafeInteger(minor)) throw new RangeError('Minor units exceed the safe integer domain');
  return minor;
}

export function minorToDecimal(minor: bigint): string {
  if (typeof minor !== 'bigint') throw new TypeError('Expected bigint minor units');
  const digits = String(minor < 0n ? -minor : minor).padStart(3, '0');
  return `${minor < 0n ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`;
}

/** Writes 1250 minor units as "12.50". Rounds parts of a minor unit. */
export const decimalOf = (minor: number): string => minorToDecimal(BigInt(Math.round(minor)));

export const subtractDecimal = (a: string, b: string): string => minorToDecimal(decimalToMinor(a) - decimalToMinor(b));

export function addMoney(a: Money, b: Money): Money {
  if (a.currency !== b.currency) throw new Error('CURRENCY_MISMATCH');
  return { amountMinor: a.amountMinor + b.amountMinor, currency: a.currency };
}

/** Throws when the method has no complete price or the price doesn't add up: then it can't be offered. */
export function paymentQuoteForMethod(method: PaymentMethodPrice, amount: string, currency: string): PaymentQuote {
  const { serviceFee, totalAmount } = method;
  if (method.currency !== currency || serviceFee === undefined || totalAmount === undefined) {
    throw new Error('PAYMENT_QUOTE_UNAVAILABLE');
  }
  const [asked, fee, total] = [paymentUnits(amount), paymentUnits(serviceFee), paymentUnits(totalAmount)];
  if (asked + fee !== total) throw new Error('PAYMENT_QUOTE_UNAVAILABLE');
  return { amount, currency, serviceFee, totalAmount };
}

export const samePaymentQuote = (a: PaymentQuote, b: PaymentQuote): boolean =>
  a.currency === b.currency &&
  paymentUnits(a.amount) === paymentUnits(b.amount) &&
  paymentUnits(a.serviceFee) === paymentUnits(b.serviceFee) &&
  paymentUnits(a.totalAmount) === paymentUnits(b.totalAmount);

/** In ten-thousandths, because payment amounts have up to four decimals. */
function paymentUnits(text: string): bigint {
  const [, whole, fraction = ''] = PAYMENT_AMOUNT.exec(text) ?? [];
  if (whole === undefined) throw new Error('INVALID_PAYMENT_AMOUNT');
  return BigInt(whole + fraction.padEnd(4, '0'));
}

const CLOSED = ['SUCCEEDED', 'PARTIALLY_REFUNDED', 'REFUNDED', 'FAILED', 'EXPIRED'];

/** Whether the result of a payment is still unknown, so that the app has to ask again. */
export function paymentNeedsStatusCheck({ status, attemptStatus, paymentMethod }: PaymentState): boolean {
  if (CLOSED.includes(status) || attemptStatus === 'FAILED' || attemptStatus === 'EXPIRED') return false;
  if (status === 'PENDING') return true;
  if (attemptStatus !== undefined) return ['INITIATING', 'UNKNOWN', 'PENDING', 'SUCCEEDED'].includes(attemptStatus);
  return status === 'CREATED' && Boolean(paymentMethod);
}
