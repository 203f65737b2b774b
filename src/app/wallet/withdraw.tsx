/*
 * Uses WalletWithdrawScreen, whereas member-center/withdraw shows WithdrawUnavailableScreen.
 */
import { WalletWithdrawScreen } from '@/features/account/wallet/WalletWithdrawScreen';
import { gated } from '@/features/auth/gated';

export default gated('/wallet/withdraw', WalletWithdrawScreen);
