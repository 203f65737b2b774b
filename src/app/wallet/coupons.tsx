/*
 * The address member-center/wallet/coupon re-exports this gated coupon screen.
 */
import { WalletCouponsScreen } from '@/features/account/wallet/WalletCouponsScreen';
import { gated } from '@/features/auth/gated';

export default gated('/wallet/coupons', WalletCouponsScreen);
