/*
 * Redirects 'transport' to '/parcels'; another or a missing kind leads to '/orders'.
 */
import { redirectTo } from '@/ui/navigation/redirectTo';

export default redirectTo(({ kind }) => (kind === 'transport' ? '/parcels' : '/orders'));
