/*
 * Keeps the state of one sign-in attempt in a store and moves it from phase to phase with the
 * backend's answers. Most actions first check the phase and their input, then hand the request to
 * `run`, which sets `busy`, holds a ticket and turns failures into `error`. The backend's
 * `nextStep` becomes the next phase in `follow`, and a session from a password, a code or another
 * service ends in `finish`, which stores it. `reset`, `back` and `skipInvitation` close the
 * current ticket, so an answer that arrives later changes nothing. The actions share
 * `codePurpose`, `beforeCaptcha` and `session`, which are not part of the visible state.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest, type Ticket } from '@/core/async/latest';
import type { AuthFlow, AuthFlowRepository, AuthFlowSession, CaptchaPurpose, OAuthStart } from '@/core/contracts/authFlow';
import { invitationCodeFromLink, validAuthIdentifier, validRegistrationPassword } from '@/core/rules/authInput';
import { readDate } from '@/core/rules/dates';
import { safeAuthNext } from '@/core/rules/returnPaths';
import type { AuthFlowController, AuthFlowPhase, AuthFlowState } from '@/core/state/authFlowState';
import { backendNow } from '@/core/state/backendTime';

type Options = {
  repository: AuthFlowRepository;
  /** Stores a finished session, unless `isCurrent` returns false by then. */
  acceptSession(session: AuthFlowSession, isCurrent: () => boolean): Promise<void>;
  /** How long a success message stays visible before the next step. */
  feedbackDelay?: () => Promise<void>;
};

/**
 * Spread as a whole, so that no code or retry time of an earlier error stays behind next to a new
 * message.
 */
const NO_ERROR = { error: null, errorCode: null, retryAt: null };

/** The state of one attempt to sign in, before it begins. */
const NO_ATTEMPT = {
  phase: 'entry',
  busy: false,
  flow: null,
  captcha: null,
  captchaVerified: false,
  captchaReportError: null,
  captchaReportBusy: false,
  otp: null,
  otpDeliveryCount: 0,
  invitationAccepted: false,
  oauth: null,
  ...NO_ERROR,
} satisfies Partial<AuthFlowState>;

/**
 * Signing in and registering, from the first field to the stored session. One step runs at a time, and answers for a
 * discarded attempt are ignored.
 */
export function createAuthFlowController({ repository, acceptSession, feedbackDelay = briefly }: Options) {
  return createStore<AuthFlowController>()((set, get) => {
    const steps = createLatest();
    // Loading the configuration has tickets of its own. `setIdentifier` calls `reset`, which
    // closes `steps`, and typing during the load would otherwise discard the configuration.
    const starts = createLatest();
    let isFirstStart = true;
    // Sent with both the puzzle and the code request, so it must not change between them. `reset`
    // leaves it alone, because `submitIdentity` sets it for each new flow.
    let codePurpose: CaptchaPurpose = 'login';
    /** Where "back" leads from the puzzle. */
    let beforeCaptcha: AuthFlowPhase = 'password_login';
    /** Kept until it is stored, so that the customer can try again after a failure. */
    let session: AuthFlowSession | null = null;

    /** Runs a step that calls the backend. The ticket stops the step when the attempt was discarded. */
    async function run(step: (ticket: Ticket) => Promise<void>) {
      // A second tap is dropped without an error while a step is running.
      if (get().busy) return;
      const ticket = steps.begin();
      // A report that loses its ticket to this step returns without clearing its own flag, so the
      // flag is cleared here.
      set({ busy: true, captchaReportBusy: false, ...NO_ERROR });
      try {
        await step(ticket);
      } catch (failure) {
        // Whoever closed the ticket has already set `busy` to false. Writing here could put an old
        // error into a newer attempt.
        if (!ticket.isCurrent()) return;
        set(errorOf(failure));
        // This is awaited while `busy` is still true, so nothing can be submitted with the old
        // policy version in the meantime.
        if (get().errorCode === 'policy_version_mismatch') await renewPolicy(ticket);
      }
      if (ticket.isCurrent()) set({ busy: false });
    }

    /** The next request must name the new version, and the customer must have accepted it. */
    async function renewPolicy({ whileCurrent }: Ticket) {
      // Set directly, because `setConsent(false)` would call `reset`, close this ticket and remove
      // the error that was just shown.
      set({ consentAccepted: false });
      // without an answer, the next request is refused again
      const configuration = await whileCurrent(repository.configuration()).catch(() => null);
      if (configuration) set({ configuration });
    }

    const refuse = (errorCode: string, error: string) => set({ errorCode, error, retryAt: null });

    /** Discards the attempt. It keeps what the customer typed, except for what `fields` changes. */
    function reset(fields: Partial<AuthFlowState> = {}, { invalidates = true } = {}) {
      // The ticket is closed before the state changes, so a pending answer can't write into the
      // fresh attempt.
      steps.close();
      session = null;
      beforeCaptcha = 'password_login';
      const invalidationRevision = get().invalidationRevision + (invalidates ? 1 : 0);
      // `fields` comes last and may override the empty attempt. `resumeOAuth` relies on this to
      // begin in phase "oauth" instead of "entry".
      set({ ...NO_ATTEMPT, invalidationRevision, ...fields });
    }

    // A step of the backend is used as the phase without translation. Only "complete" is
    // different, because the session must be stored before that phase is shown.
    async function follow(flow: AuthFlow, ticket: Ticket) {
      if (flow.nextStep !== 'complete') return set({ flow, phase: flow.nextStep });
      // Thrown inside `run`, so the customer sees this sentence, with the code "request_failed".
      if (!flow.session) throw new Error('The sign-in response is incomplete. Please try again.');
      await finish(flow.session, ticket);
    }

    async function finish(finished: AuthFlowSession, ticket: Ticket) {
      // Set before storing begins. If that fails, `retrySession` can store the same session
      // without another sign-in.
      session = finished;
      set({ phase: 'completing' });
      try {
        // `acceptSession` gets `isCurrent` as well, since ignoring its result here would not undo
        // a session that it stored after a cancel.
        await ticket.whileCurrent(acceptSession(finished, ticket.isCurrent));
      } catch (failure) {
        if (ticket.isCurrent()) set({ phase: 'session_error' });
        // The phase is set here and the message in `run`, so the failure has to travel on.
        throw failure;
      }
      session = null;
      const isInvited = finished.isNewCustomer && finished.invitationEligible;
      set({ phase: isInvited ? 'invitation' : 'complete', captcha: null, otp: null, oauth: null, flow: null });
    }

    // Without `returnPhase` the earlier way back stays. A refresh therefore still leads back to
    // the password or code screen from which the puzzle was opened.
    async function loadCaptcha(ticket: Ticket, returnPhase = beforeCaptcha) {
      const { flow } = get();
      if (!flow) return;
      beforeCaptcha = returnPhase;
      // The phase changes before the request. If loading fails, the puzzle screen stays open
      // without a puzzle, and there the customer can refresh or report "load_failed".
      set({ phase: 'captcha', captcha: null, captchaVerified: false, captchaReportError: null, captchaReportBusy: false });
      set({ captcha: await ticket.whileCurrent(repository.createCaptcha(flow.flowId, codePurpose)) });
    }

    return {
      configuration: null,
      configurationLoading: false,
      channel: 'email',
      identifier: '',
      consentAccepted: false,
      nextPath: '/',
      invalidationRevision: 0,
      invitationCode: '',
      ...NO_ATTEMPT,

      async initialize(next, invitationCode) {
        const { invalidationRevision, phase, oauth, flow } = get();
        // Read before `reset` overwrites it. The very first start has nothing to discard, so it
        // leaves the revision at 0. After `resumeOAuth` the phase is "oauth", so a start then
        // counts as discarding.
        const isUntouched = isFirstStart && invalidationRevision === 0 && phase === 'entry' && !oauth && !flow;
        isFirstStart = false;
        const ticket = starts.begin();
        const fresh = { channel: 'email', identifier: '', consentAccepted: false, configuration: null } as const;
        reset({ ...fresh, configurationLoading: true, ...origin(next, invitationCode) }, { invalidates: !isUntouched });
        try {
          set({ configuration: await ticket.whileCurrent(repository.configuration()) });
        } catch {
          // A start that was replaced by a newer one stays silent, since the newer one reports its
          // own result.
          if (ticket.isCurrent()) refuse('configuration_unavailable', OPTIONS_UNAVAILABLE);
        }
        if (ticket.isCurrent()) set({ configurationLoading: false });
      },

      setChannel(channel) {
        // Choosing the same channel again keeps the identifier and the attempt.
        if (channel !== get().channel) reset({ channel, identifier: '' });
      },

      // A flow belongs to the identifier that it was started with, so each edit discards it.
      // Channel, consent and configuration stay.
      setIdentifier: (identifier) => reset({ identifier }),

      setConsent(consentAccepted) {
        if (!consentAccepted) reset();
        // Comes after `reset`, which keeps the old consent and would leave it at true.
        set({ consentAccepted });
      },

      async submitIdentity() {
        const { configuration, consentAccepted, channel, identifier } = get();
        if (!configuration) return refuse('configuration_unavailable', OPTIONS_UNAVAILABLE);
        if (!consentAccepted) return refuse('policy_required', POLICY_REQUIRED);
        if (!configuration.channels.includes(channel) || !validAuthIdentifier(channel, identifier)) {
          return refuse('invalid_identifier', 'Enter a valid email address or international phone number.');
        }
        const { policyVersion } = configuration;
        await run(async (ticket) => {
          // Only the request is trimmed. The field keeps what was typed.
          const request = { channel, identifier: identifier.trim(), consentAccepted, policyVersion };
          const flow = await ticket.whileCurrent(repository.start(request));
          // Decided once per flow: "register_password" means a new account, and every other next
          // step counts as a login.
          codePurpose = flow.nextStep === 'register_password' ? 'register' : 'login';
          await follow(flow, ticket);
        });
      },

      async submitPassword(password) {
        const { flow, phase } = get();
        // Both branches test the phase that was read at the start, so a phase change in this one
        // can't lead into the next.
        if (flow && phase === 'password_login') {
          if (!password) return refuse('password_policy_failed', 'Enter your password.');
          await run(async (ticket) => {
            await follow(await ticket.whileCurrent(repository.signInWithPassword(flow.flowId, password)), ticket);
          });
        }
        if (flow && phase === 'register_password') {
          if (!validRegistrationPassword(password)) return refuse('password_policy_failed', PASSWORD_POLICY);
          await run(async (ticket) => {
            // The new flow must be in the state before `loadCaptcha` runs, because that reads the
            // `flowId` from there.
            set({ flow: await ticket.whileCurrent(repository.registerPassword(flow.flowId, password)) });
            codePurpose = 'register';
            await loadCaptcha(ticket, 'register_password');
          });
        }
      },

      async useOneTimeCode() {
        const { flow, phase, channel, configuration } = get();
        if (!flow || phase !== 'password_login') return;
        if (!configuration?.otpChannels.includes(channel)) {
          return refuse('delivery_unavailable', 'One-time code delivery is currently unavailable.');
        }
        codePurpose = 'login';
        await run((ticket) => loadCaptcha(ticket, 'password_login'));
      },

      refreshCaptcha: () => run(loadCaptcha),

      async solveCaptcha(positionX, elapsedMs) {
        const { flow, captcha, phase } = get();
        if (!flow || !captcha || phase !== 'captcha') return;
        if (isOver(captcha.expiresAt)) return refuse('captcha_expired', 'The security check expired. Refresh the puzzle.');
        // The piece must lie fully inside the image. With a width of 300 and a piece of 50,
        // positions from 0 to 250 pass. NaN fails both comparisons.
        const isInside = positionX >= 0 && positionX <= captcha.width - captcha.pieceWidth;
        if (!isInside || !Number.isFinite(elapsedMs) || elapsedMs < 0) return;
        await run(async (ticket) => {
          const answer = { challengeId: captcha.challengeId, positionX, elapsedMs };
          const { captchaProof } = await ticket.whileCurrent(repository.verifyCaptcha(flow.flowId, answer));
          set({ captchaVerified: true });
          // Sending starts before the delay, and both run side by side. With the default of 450
          // ms, an answer after 200 ms shows the code screen at 450 ms, and one after 900 ms at
          // 900 ms. A failed request ends the wait at once.
          const sending = repository.sendOtp(flow.flowId, { purpose: codePurpose, captchaProof });
          const [otp] = await ticket.whileCurrent(Promise.all([sending, feedbackDelay()]));
          const otpDeliveryCount = get().otpDeliveryCount + 1;
          set({ phase: 'otp', otp, captcha: null, captchaVerified: false, otpDeliveryCount });
        });
      },

      // Doesn't use `run`: a report has its own flag and error, so it leaves `busy` and `error`
      // untouched.
      async reportCaptcha(reason, details) {
        const { flow, captcha, phase, busy, captchaReportBusy } = get();
        // When loading failed there is no puzzle, and that is the one reason that can be reported
        // without one.
        const isReportable = captcha !== null || reason === 'load_failed';
        if (!flow || phase !== 'captcha' || busy || captchaReportBusy || !isReportable || details.length > 400) return false;
        const ticket = steps.begin();
        set({ captchaReportBusy: true, captchaReportError: null });
        const report = { challengeId: captcha?.challengeId ?? null, reason, details };
        // The second handler turns a failed request into false, so the promise doesn't reject.
        const accepted = await repository.reportCaptcha(flow.flowId, report).then(
          (receipt) => receipt.accepted,
          () => false,
        );
        if (!ticket.isCurrent()) return false;
        set({ captchaReportBusy: false, captchaReportError: accepted ? null : 'Report couldn’t be sent' });
        return accepted;
      },

      async submitOtp(code) {
        const { flow, otp, phase } = get();
        if (!flow || !otp || phase !== 'otp' || !/^\d{6}$/.test(code)) return;
        if (isOver(otp.expiresAt)) return refuse('otp_expired', 'Code expired. Request a new code to continue.');
        await run(async (ticket) => {
          const answer = { challengeId: otp.challengeId, code };
          await follow(await ticket.whileCurrent(repository.verifyOtp(flow.flowId, answer)), ticket);
        });
      },

      async resendOtp() {
        const { otp, phase } = get();
        if (!otp || phase !== 'otp') return;
        // `isOver` is true once the waiting time has passed, so the request goes on only then.
        if (!isOver(otp.resendAvailableAt)) return refuse('rate_limited', 'Please wait before requesting another code.');
        // A new code needs a new puzzle. The earlier `otp` stays in the state, so "back" returns
        // to a code screen that still works until that code expires.
        await run((ticket) => loadCaptcha(ticket, 'otp'));
      },

      async retrySession() {
        const finished = session;
        if (finished && get().phase === 'session_error') await run((ticket) => finish(finished, ticket));
      },

      async beginOAuth(provider, redirectUri) {
        const { configuration, consentAccepted } = get();
        if (!consentAccepted) {
          refuse('policy_required', POLICY_REQUIRED);
          return null;
        }
        if (!configuration?.providers.some(({ id }) => id === provider)) {
          refuse('oauth_failed', 'This sign-in provider is unavailable.');
          return null;
        }
        const { policyVersion } = configuration;
        // Stays null when `run` returns early because of another step, or when the request fails.
        let started: OAuthStart | null = null;
        await run(async (ticket) => {
          started = await ticket.whileCurrent(repository.startOAuth({ provider, redirectUri, consentAccepted, policyVersion }));
          set({ oauth: started, phase: 'oauth' });
        });
        return started;
      },

      async finishOAuth(ticketFromProvider, state) {
        const { oauth } = get();
        // The returned `state` must equal the one from the start, which ties the answer to this
        // attempt.
        if (!oauth || state !== oauth.state || !ticketFromProvider || isOver(oauth.expiresAt)) {
          return refuse('oauth_failed', 'This authorization could not be verified. Please start again.');
        }
        await run(async (ticket) => {
          // Here `ticket` is the value from the provider, not the ticket of the step.
          const completion = { flowId: oauth.flowId, ticket: ticketFromProvider, state };
          await finish(await ticket.whileCurrent(repository.completeOAuth(completion)), ticket);
        });
      },

      resumeOAuth(pending, next, invitationCode) {
        if (get().busy || !pending.flowId || !pending.state || isOver(pending.expiresAt)) return false;
        // Consent counts as given, because `beginOAuth` doesn't start without it.
        const resumed = { oauth: pending, phase: 'oauth', consentAccepted: true } as const;
        reset({ ...resumed, ...origin(next, invitationCode) }, { invalidates: false });
        return true;
      },

      async submitInvitation(typed) {
        if (get().phase !== 'invitation') return;
        const code = typed.trim();
        if (!/^[A-Za-z0-9]{6}$/.test(code)) return refuse('invitation_invalid', 'Enter a 6-character invitation code.');
        await run(async (ticket) => {
          await ticket.whileCurrent(repository.bindInvitation(code));
          // Shown during the feedback delay, before the phase moves on.
          set({ invitationAccepted: true });
          await ticket.whileCurrent(feedbackDelay());
          set({ phase: 'complete' });
        });
      },

      skipInvitation() {
        if (get().phase !== 'invitation') return;
        // The session is already stored in this phase, so only a running invitation request is
        // dropped. Its `run` no longer clears `busy`, so the next line does.
        steps.close();
        set({ phase: 'complete', busy: false, ...NO_ERROR });
      },

      back() {
        // From the puzzle, "back" goes one step and keeps the flow. From any other phase it
        // discards the attempt.
        if (get().phase !== 'captcha') return reset();
        steps.close();
        const closed = { captcha: null, busy: false, captchaReportBusy: false, captchaReportError: null };
        set({ phase: beforeCaptcha, ...closed, ...NO_ERROR });
      },

      cancel: () => reset({ identifier: '', invitationCode: '', consentAccepted: false }),

      clearError: () => set(NO_ERROR),
      clearCaptchaReportError: () => set({ captchaReportError: null }),
    };
  });
}

const OPTIONS_UNAVAILABLE = 'Sign-in options could not be loaded. Please retry.';
const POLICY_REQUIRED = 'Please accept the agreement and privacy policy to continue.';
const PASSWORD_POLICY = 'Use 8–128 characters, including letters and numbers.';

/** Errors of the sign-in repository have their own sentence and code. */
function errorOf(failure: unknown) {
  // `Object` turns a thrown null or undefined into an empty object, so reading the fields can't
  // fail.
  const { message, code, retryAt } = Object(failure) as Record<string, unknown>;
  return {
    error: typeof message === 'string' && message ? message : 'This request could not be completed. Please try again.',
    errorCode: typeof code === 'string' ? code : 'request_failed',
    retryAt: typeof retryAt === 'string' ? retryAt : null,
  };
}

/** Where to go afterwards and who invited the customer. Both come from a link, so they can't be trusted. */
const origin = (next: string | undefined, invitationCode: string | undefined) => ({
  nextPath: safeAuthNext(next),
  invitationCode: invitationCodeFromLink(invitationCode),
});

const briefly = () => new Promise<void>((resolve) => setTimeout(resolve, 450));
/**
 * The negated comparison makes NaN count as over, and the exact moment too. It uses the backend's
 * clock, so a phone that is an hour fast doesn't reject a fresh code.
 */
const isOver = (moment: string) => !(readDate(moment) > backendNow());
