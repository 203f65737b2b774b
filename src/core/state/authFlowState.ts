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
  /** A finished session is being stored on the phone. */
  | 'completing'
  | 'session_error'
  | 'invitation';

/** What the sign-in screens draw. */
export type AuthFlowState = {
  configuration: AuthFlowConfiguration | null;
  configurationLoading: boolean;
  channel: AuthChannel;
  identifier: string;
  consentAccepted: boolean;
  phase: AuthFlowPhase;
  /** Where to go after signing in. */
  nextPath: string;
  busy: boolean;
  /** Rises whenever an attempt is thrown away: the sign-in through a provider forgets its own part of it then. */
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
  /** One-time codes sent in this attempt. */
  otpDeliveryCount: number;
  invitationAccepted: boolean;
  /** From the link that opened the sign-in. */
  invitationCode: string;
  /** Started here, or resumed after the app was restarted meanwhile. */
  oauth: OAuthStart | PendingOAuth | null;
};

/** And what they call. Nothing here fails: a failure shows in `error`. */
export type AuthFlowController = AuthFlowState & {
  initialize(next?: string, invitationCode?: string): Promise<void>;
  setChannel(channel: AuthChannel): void;
  setIdentifier(identifier: string): void;
  setConsent(accepted: boolean): void;
  submitIdentity(): Promise<void>;
  submitPassword(password: string): Promise<void>;
  useOneTimeCode(): Promise<void>;
  refreshCaptcha(): Promise<void>;
  /** Where the piece was dropped, in the puzzle's own pixels, and how long the drag took. */
  solveCaptcha(positionX: number, elapsedMs: number): Promise<void>;
  /** Answers whether the report was accepted. */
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
