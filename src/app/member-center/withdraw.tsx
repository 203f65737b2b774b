/*
 * Shows WithdrawUnavailableScreen here, while wallet/withdraw shows WalletWithdrawScreen from the
 * same module.
 */
import { WithdrawUnavailableScreen } from '@/features/account/wallet/WalletWithdrawScreen';
import { gated } from '@/features/auth/gated';

export default gated('/member-center/withdraw', WithdrawUnavailableScreen);
