/*
 * The register route re-exports this component, so both addresses render AuthScreen.
 */
import { AuthScreen } from '@/features/auth/AuthScreen';

export default function Route() {
  return <AuthScreen />;
}
