/*
 * Renders the password reset screen with its resetLink flag set to true.
 */
import { PasswordResetScreen } from '@/features/auth/reset/PasswordResetScreen';

export default function Route() {
  return <PasswordResetScreen resetLink />;
}
