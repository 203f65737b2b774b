import type {
  AuthChannel,
  AuthFlow,
  AuthFlowConfiguration,
  AuthFlowStep,
  CaptchaReportReason,
  OAuthStart,
  OtpChallenge,
  SliderCaptcha,
} from '@/core/contracts/authFlow';
import type { PendingOAuth } from '@/core/state/oauthPending';

export type AuthFlowPhase =
  | 'entry'
  | AuthFlowStep
  | 'oauth'
  /** The finished session is being stored on the phone. */
  | 'completing'
  | 'session_error'
  | 'invitation';

/** The state that the sign-in screens show. */
export type AuthFlowState = {
  configuration: AuthFlowConfiguration | null;
  configurationLoading: boolean;
  channel: AuthChannel;
  identifier: string;
  consentAccepted: boolean;
  phase: AuthFlowPhase;
  nextPath: string;
  busy: boolean;
  /** Increases whenever an attempt is discarded, so that the sign-in through another service discards its part too. */
  invalidationRevision: number;
  error: string | null;
  errorCode: string | null;
  retryAt: string | null;
  flow: AuthFlow | null;
  captcha: SliderCaptcha | null;
  /** The puzzle is solved and the code is on its way. */
  captchaVerified: boolean;
  captchaReportError: string | null;
  captchaReportBusy: boolean;
  otp: OtpChallenge | null;
  /** How many one-time codes were sent in this attempt. */
  otpDeliveryCount: number;
  invitationAccepted: boolean;
  /** From the link that opened the sign-in. */
  invitationCode: string;
  /** Started now, or resumed after a restart of the app. */
  oauth: OAuthStart | PendingOAuth | null;
};

/** The actions that the sign-in screens call. They never throw: a failure appears in `error`. */
export type AuthFlowController = AuthFlowState & {
  initialize(next?: string, invitationCode?: string): Promise<void>;
  setChannel(channel: AuthChannel): void;
  setIdentifier(identifier: string): void;
  setConsent(accepted: boolean): void;
  submitIdentity(): Promise<void>;
  submitPassword(password: string): Promise<void>;
  useOneTimeCode(): Promise<void>;
  refreshCaptcha(): Promise<void>;
  /** `positionX` is where the piece was dropped, in pixels of the puzzle image. `elapsedMs` is how long the drag took. */
  solveCaptcha(positionX: number, elapsedMs: number): Promise<void>;
  /** Returns whether the report was accepted. */
  reportCaptcha(reason: CaptchaReportReason, details: string): Promise<boolean>;
  submitOtp(code: string): Promise<void>;
  resendOtp(): Promise<void>;
  retrySession(): Promise<void>;
  beginOAuth(provider: string, redirectUri: string): Promise<OAuthStart | null>;
  finishOAuth(ticket: string, state: string): Promise<void>;
  resumeOAuth(pending: PendingOAuth, next?: string, invitationCode?: string): boolean;
  submitInvitation(code: string): Promise<void>;
  skipInvitation(): void;
  back(): void;
  cancel(): void;
  clearError(): void;
  clearCaptchaReportError(): void;
};
