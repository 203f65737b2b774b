/**
 * Describes signing in and registering as a flow of steps. `start` opens a flow, and each
 * `AuthFlow` answer names the `nextStep`, until "complete" brings the session. Before a one-time
 * code is sent, a slider puzzle must be solved: `createCaptcha`, then `verifyCaptcha`, whose proof
 * goes to `sendOtp`, and then `verifyOtp`. Signing in through a provider has its own path, from
 * `startOAuth` to `completeOAuth`.
 */
export type AuthChannel = 'email' | 'phone';
export type CaptchaPurpose = 'login' | 'register';

export type AuthFlowConfiguration = {
  channels: AuthChannel[];
  /** The channels over which a one-time code can be delivered. */
  otpChannels: AuthChannel[];
  providers: { id: string; name: string }[];
  /**
   * These are literal types, so code that builds a configuration with other limits does not
   * compile.
   */
  passwordPolicy: { minLength: 8; maxLength: 128 };
  /** The version of the agreement that the customer accepts. `start` and `startOAuth` send it back. */
  policyVersion: string;
};

export type AuthFlowSession = {
  customerId: string;
  displayName: string;
  accessToken: string;
  expiresAt: string;
  isNewCustomer: boolean;
  invitationEligible: boolean;
};

/**
 * The steps other than "complete" come without a session, so a check of `nextStep` is enough for
 * TypeScript to know whether there is one.
 */
export type AuthFlowStep = 'register_password' | 'password_login' | 'captcha' | 'otp' | 'complete';

/** `session` is set when `nextStep` is "complete", and only then. */
export type AuthFlow = {
  flowId: string;
  channel: AuthChannel;
  maskedTarget: string;
  expiresAt: string;
} & ({ nextStep: 'complete'; session: AuthFlowSession } | { nextStep: Exclude<AuthFlowStep, 'complete'>; session?: undefined });

/** All sizes are in the puzzle image's own pixels. */
export type SliderCaptcha = {
  challengeId: string;
  /** A data URL, as is `pieceImage`. */
  backgroundImage: string;
  pieceImage: string;
  width: number;
  height: number;
  pieceWidth: number;
  pieceHeight: number;
  /**
   * The piece moves only sideways: its height in the image is given, and the answer has just
   * `positionX`. With a `width` of 320 and a `pieceWidth` of 50, that goes from 0 to 270.
   */
  pieceY: number;
  expiresAt: string;
};

/** `positionX` is the piece's left edge, from 0 to `width` − `pieceWidth`. */
type CaptchaAnswer = { challengeId: string; positionX: number; elapsedMs: number };

export type CaptchaReportReason = 'load_failed' | 'slider_unresponsive' | 'answer_incorrect' | 'other';
/**
 * `challengeId` can be null, so a report is possible without a puzzle.
 */
type CaptchaReport = { challengeId: string | null; reason: CaptchaReportReason; details: string };

/**
 * Two separate times: when the code expires, and from when another one can be requested.
 */
export type OtpChallenge = { challengeId: string; maskedTarget: string; expiresAt: string; resendAvailableAt: string };

type AuthFlowStart = {
  channel: AuthChannel;
  identifier: string;
  consentAccepted: boolean;
  policyVersion: string;
};

type OAuthRequest = { provider: string; redirectUri: string; consentAccepted: boolean; policyVersion: string };
export type OAuthStart = { flowId: string; state: string; authorizeUrl: string; expiresAt: string };
/**
 * `flowId` and `state` come from `OAuthStart`, so they must be kept while the customer is at the
 * provider. The `ticket` is not part of that answer.
 */
type OAuthCompletion = { flowId: string; ticket: string; state: string };

type InvitationBinding = { status: 'accepted' | 'already_bound' };

export type AuthFlowRepository = {
  configuration(): Promise<AuthFlowConfiguration>;
  start(request: AuthFlowStart): Promise<AuthFlow>;
  registerPassword(flowId: string, password: string): Promise<AuthFlow>;
  signInWithPassword(flowId: string, password: string): Promise<AuthFlow>;
  createCaptcha(flowId: string, purpose: CaptchaPurpose): Promise<SliderCaptcha>;
  verifyCaptcha(flowId: string, answer: CaptchaAnswer): Promise<{ captchaProof: string }>;
  sendOtp(flowId: string, request: { purpose: CaptchaPurpose; captchaProof: string }): Promise<OtpChallenge>;
  verifyOtp(flowId: string, answer: { challengeId: string; code: string }): Promise<AuthFlow>;
  reportCaptcha(flowId: string, report: CaptchaReport): Promise<{ accepted: boolean }>;
  startOAuth(request: OAuthRequest): Promise<OAuthStart>;
  /**
   * Returns the session itself, not an `AuthFlow`, so no further step follows.
   */
  completeOAuth(request: OAuthCompletion): Promise<AuthFlowSession>;
  bindInvitation(code: string): Promise<InvitationBinding>;
  requestPasswordReset(email: string): Promise<void>;
  resetPassword(token: string, newPassword: string): Promise<void>;
};
