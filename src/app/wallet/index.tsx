/*
 * The address member-center/wallet re-exports this gated wallet home screen.
 */
import { WalletHomeScreen } from '@/features/account/wallet/WalletHomeScreen';
import { gated } from '@/features/auth/gated';

export default gated('/wallet', WalletHomeScreen);
