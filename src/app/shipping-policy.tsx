/*
 * Builds its page from the key 'shipping' through policyRoute, without gated.
 */
import { policyRoute } from '@/features/help/policies/PublishedPolicyScreen';

export default policyRoute('shipping');
