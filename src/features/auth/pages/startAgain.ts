import type { AuthFlowState } from '@/core/state/authFlowState';

/** The backend has given this attempt up: nothing but a new one helps. */
export const mustStartAgain = ({ errorCode }: AuthFlowState): boolean =>
  errorCode === 'flow_expired' || errorCode === 'invalid_step';
