/*
 * The address member-center/recharge/pay re-exports this gated recharge screen.
 */
import { WalletRechargeScreen } from '@/features/account/wallet/WalletRechargeScreen';
import { gated } from '@/features/auth/gated';

export default gated('/wallet/recharge', WalletRechargeScreen);
