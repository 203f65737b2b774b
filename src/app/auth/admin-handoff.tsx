/*
 * Renders the admin handoff screen directly, without gated and without props.
 */
import { AdminHandoffScreen } from '@/features/auth/AdminHandoffScreen';

export default function Route() {
  return <AdminHandoffScreen />;
}
