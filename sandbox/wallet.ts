// What each customer has with the shop, in each currency. Every domain that takes from it or pays into it books here.
import { keepForEach, nextId, scenario } from './state';
import { decimal } from './wire';

export interface Booking {
  /** Below zero, it leaves the wallet. */
  amountMinor: number;
  currency: string;
  /** What it was for, such as "RETAIL_REFUND", and the number of the order or shipment. */
  businessType: string;
  businessReference: string;
}

const walletOf = keepForEach(() => ({
  balances: new Map([
    ['USD', 50_000],
    ['CNY', 350_000],
  ]),
  entries: [] as ReturnType<typeof entry>[],
}));

export const balanceOf = (customerId: string, currency: string) => walletOf(customerId).balances.get(currency) ?? 0;

/** Newest first, as the ledger is sent. */
export const entriesOf = (customerId: string) => walletOf(customerId).entries;

/** False, and nothing is booked, when the wallet holds too little. */
export function book(customerId: string, booking: Booking): boolean {
  const { balances, entries } = walletOf(customerId);
  const balanceMinor = balanceOf(customerId, booking.currency) + booking.amountMinor;
  if (balanceMinor < 0) return false;
  balances.set(booking.currency, balanceMinor);
  entries.unshift(entry(booking, balanceMinor));
  return true;
}

const entry = ({ amountMinor, ...what }: Booking, balanceMinor: number) => ({
  transactionId: nextId(),
  ...what,
  direction: amountMinor < 0 ? 'DEBIT' : 'CREDIT',
  amount: decimal(Math.abs(amountMinor)),
  balanceAfter: decimal(balanceMinor),
  postedAt: new Date().toISOString(),
});

/** `{"customerId": "1", "currency": "USD", "balanceMinor": 0}` */
scenario('wallet-balance', ({ customerId, currency, balanceMinor }) => {
  walletOf(String(customerId)).balances.set(String(currency), Number(balanceMinor));
});
