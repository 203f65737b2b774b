import type { AuthFlowState } from '@/core/state/authFlowState';

/** The backend has ended this attempt, so the customer has to start a new one. */
export const mustStartAgain = ({ errorCode }: AuthFlowState): boolean =>
  errorCode === 'flow_expired' || errorCode === 'invalid_step';
