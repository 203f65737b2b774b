/*
 * Sets the wallet's starting balance, coupons and open payments, with amounts in minor units.
 */
import type { PaymentTarget, WalletCoupon } from '@/core/contracts/wallet';

/**
 * Less than either payment below, 3600 or 2800, so the balance alone can't cover one.
 */
export const WALLET_BALANCE_MINOR = 2000;

export const WALLET_COUPONS: WalletCoupon[] = [
  {
    id: 'coupon_001',
    title: 'New member shipping coupon',
    discountMinor: 500,
    minimumMinor: 3000,
    status: 'available',
    expiresAt: '2026-12-31T23:59:59.000Z',
  },
  {
    id: 'coupon_002',
    title: 'Summer saving',
    discountMinor: 300,
    minimumMinor: 2000,
    status: 'used',
    expiresAt: '2026-06-30T23:59:59.000Z',
  },
];

/**
 * Only the shopping payment of 3600 reaches the 3000 minimum of coupon_001; the freight payment of
 * 2800 stays below it.
 */
export const WALLET_PAYMENT_TARGETS: PaymentTarget[] = [
  {
    id: 'wallet_order_001',
    kind: 'shopping',
    orderNo: 'PO-000001',
    description: 'Product purchase balance',
    amountMinor: 3600,
    status: 'awaiting_payment',
    version: 1,
  },
  {
    id: 'wallet_freight_001',
    kind: 'transport',
    orderNo: 'CN-000001',
    description: 'International freight',
    amountMinor: 2800,
    status: 'awaiting_payment',
    version: 1,
  },
];
