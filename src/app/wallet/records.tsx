/*
 * The address member-center/wallet/record re-exports this gated screen of wallet records.
 */
import { WalletRecordsScreen } from '@/features/account/wallet/WalletRecordsScreen';
import { gated } from '@/features/auth/gated';

export default gated('/wallet/records', WalletRecordsScreen);
