// The customers' balances. Every domain uses `book` to change them.
import { daysAgo, inDays, now } from './calendar';
import { keepForEach, nextId, scenario } from './state';
import { decimal } from './wire';

export interface Booking {
  /** Negative when money leaves the wallet. */
  amountMinor: number;
  currency: string;
  /** The reason, such as "RETAIL_REFUND", and the number of the order or shipment. */
  businessType: string;
  businessReference: string;
}

/** Only the first customer has money at the beginning. */
const INITIAL_BALANCES: [currency: string, minor: number][] = [
  ['USD', 50_000],
  ['CNY', 350_000],
];

/** Some fees are smaller than a cent. Since this one, the balance has four decimals. */
const firstFee = () => ({
  ...entry({ businessType: 'SERVICE_FEE', businessReference: 'SF1', amountMinor: -1, currency: 'USD' }, 50_000),
  amount: '0.0042',
  postedAt: inDays(-100),
});

const walletOf = keepForEach((customerId) => ({
  balances: new Map(customerId === '1' ? INITIAL_BALANCES : []),
  entries: customerId === '1' ? [firstFee()] : [],
}));

export const balanceOf = (customerId: string, currency: string) => walletOf(customerId).balances.get(currency) ?? 0;

/** Newest first, as the backend sends them. */
export const entriesOf = (customerId: string) => walletOf(customerId).entries;

/** Returns false and changes nothing when the wallet has too little money. */
export function book(customerId: string, booking: Booking): boolean {
  if (booking.amountMinor === 0) return true;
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
  balanceAfter: exactBalance(balanceMinor),
  postedAt: now(),
});

export const exactBalance = (minor: number) => (minor > 0 ? `${decimal(minor)}58` : decimal(minor));

const USUAL: [businessType: string, number: string, amountMinor: number][] = [
  ['WALLET_RECHARGE', 'WR', 20_000],
  ['RETAIL_ORDER', 'RO', -8650],
  ['SHIPPING_ORDER', 'SH', -2310],
  ['RETAIL_REFUND', 'RO', 3960],
  ['STORAGE_PAYMENT', 'RO', -480],
];

/** Adds transactions of the last days: `{"customerId": "1", "count": 20}` */
scenario('wallet', ({ customerId = '1', count = 20 }) => {
  for (let days = Number(count); days > 0; days--) {
    const [businessType, number, amountMinor] = USUAL[days % USUAL.length]!;
    const booking = { businessType, amountMinor, currency: 'USD', businessReference: `${number}${1000 + days}` };
    daysAgo(days, () => book(String(customerId), booking));
  }
});

/** `{"customerId": "1", "currency": "USD", "balanceMinor": 0}` */
scenario('wallet-balance', ({ customerId, currency, balanceMinor }) => {
  walletOf(String(customerId)).balances.set(String(currency), Number(balanceMinor));
});
