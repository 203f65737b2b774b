/*
 * Has no page of its own: this address redirects to '/'.
 */
import { redirectTo } from '@/ui/navigation/redirectTo';

export default redirectTo('/');
