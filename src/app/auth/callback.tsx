/*
 * Renders the OAuth callback screen directly; the route itself reads no parameters.
 */
import { OAuthCallbackScreen } from '@/features/auth/OAuthCallbackScreen';

export default function Route() {
  return <OAuthCallbackScreen />;
}
