/*
 * Shows one page of the sign-in at a time, chosen from the phase of the flow and from whether the
 * list of other ways is open. useAuthFlow supplies the state and the steps, and useProviderSignIn
 * runs sign-ins through other services; both work on the same controller. The phone number,
 * password and messages are kept here because the pages come and go as the phase changes. The
 * consent sheet and the security check lie above the current page, so they can interrupt it
 * without losing what was typed.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, type TextInputInstance } from 'react-native';
import { mobileAuthFlow } from '@/backend/app/authFlow';
import { mobileOAuth } from '@/backend/app/oauth';
import { mobileSessionStore } from '@/backend/app/session';
import type { AuthFlowPhase, AuthFlowState } from '@/core/state/authFlowState';
import { useAccountStore } from '@/core/state/useStore';
import { AuthConsent } from '@/features/auth/consent/AuthConsent';
import { PolicySheet } from '@/features/auth/consent/PolicySheet';
import { ProviderGrid } from '@/features/auth/kit/ProviderGrid';
import { CaptchaModal } from '@/features/auth/pages/CaptchaModal';
import { IdentifierPage } from '@/features/auth/pages/IdentifierPage';
import { InvitationScreen } from '@/features/auth/pages/InvitationScreen';
import { MoreOptionsPage } from '@/features/auth/pages/MoreOptionsPage';
import { PasswordPage } from '@/features/auth/pages/PasswordPage';
import { ProgressPage } from '@/features/auth/pages/ProgressPage';
import { useProviderSignIn } from '@/features/auth/pages/useProviderSignIn';
import { VerificationPage } from '@/features/auth/pages/VerificationPage';
import { closeSignIn, useAuthFlow } from '@/features/auth/useAuthFlow';
import { focusSoon } from '@/ui/focusSoon';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  /** Continues a sign-in that has already started, for example after the return from another service. */
  resume?: boolean;
  /** The path to open afterwards. It replaces the one in the route. */
  successPath?: string;
  controller?: typeof mobileAuthFlow;
  sessionStore?: typeof mobileSessionStore;
  oauthDriver?: Pick<typeof mobileOAuth, 'start' | 'cancel'>;
};

/** Sign-in and registration. The flow decides which page is shown; this screen keeps what the customer types there. */
export function AuthScreen({
  resume = false,
  successPath,
  controller = mobileAuthFlow,
  sessionStore = mobileSessionStore,
  oauthDriver = mobileOAuth,
}: Props) {
  const flow = useAuthFlow({ controller, sessionStore, resume, successPath });
  const hasEnded = useAccountStore(sessionStore, ({ ended }) => ended !== null);
  const [message, setMessage] = useState<string | null>(null);
  const [phone, setPhone] = useState('');
  const [password, setPassword] = useState('');
  const [isReminding, setReminding] = useState(true);
  const [isPolicyOpen, setPolicyOpen] = useState(false);
  const [isMoreOpen, setMoreOpen] = useState(false);
  const providers = useProviderSignIn({
    controller,
    driver: oauthDriver,
    onStart: () => setMoreOpen(false),
    onMessage: setMessage,
    onConsentMissing: () => setPolicyOpen(true),
  });
  const { phase, busy, nextPath, configuration } = flow;
  // Setting state while rendering makes React render again before it shows anything, so a later
  // page never gets the old password. The test for a non-empty password ends this after one round.
  if (password && !KEEPS_PASSWORD.includes(phase)) setPassword('');
  // it would hide the result of this step
  if (message && busy) setMessage(null);

  // The customer can type the code at once, but the field gets the focus only after the security check has closed.
  const codeInput = useRef<TextInputInstance>(null);
  // A counter and not a flag: each closed check gives a new value, so the effect runs again for a
  // second code too.
  const [checks, setChecks] = useState(0);
  useEffect(() => focusSoon(codeInput), [checks]);

  // Always open, so the system's back action goes through goBack on each page.
  useBackLayers([{ open: true, close: goBack }]);

  function goBack() {
    Keyboard.dismiss();
    setMoreOpen(false);
    // A running service is just cancelled. The flow must not step back as well, because the
    // cancelling decides where it goes.
    if (providers.running || phase === 'oauth' || phase === 'completing') return void providers.cancel();
    setMessage(null);
    // isMoreOpen still has the value from this render, although it was set to false above. So
    // closing the list uses up this "back" and the flow stays where it is.
    if (isMoreOpen) return;
    if (phase === 'entry') close();
    else if (phase === 'invitation') flow.skipInvitation();
    else flow.back();
  }

  function close() {
    flow.cancel();
    closeSignIn(nextPath);
  }

  function forgotPassword() {
    const email = flow.channel === 'email' ? flow.identifier.trim() : '';
    setMessage(null);
    flow.back();
    openPage({ pathname: '/forgot-password', params: { next: nextPath, ...(email && { email }) } });
  }

  function openMore() {
    Keyboard.dismiss();
    setMessage(null);
    setMoreOpen(true);
  }

  function acceptPolicy() {
    // Consent has to be set before resume, which may at once start the service that was waiting
    // for it.
    flow.setConsent(true);
    setPolicyOpen(false);
    setMoreOpen(false);
    providers.resume();
  }

  if (phase === 'invitation') return <InvitationScreen flow={flow} />;
  // These returns stand below the hooks, which React needs in the same order on each render. The
  // running service is checked too, because the phase may not have changed to "oauth" yet.
  if (providers.running || IN_PROGRESS.includes(phase)) {
    return <ProgressPage flow={flow} provider={providers.running} message={message} onBack={goBack} />;
  }

  const page = isMoreOpen ? 'more' : pageOf(flow);
  const consent = { accepted: flow.consentAccepted, onChange: flow.setConsent, onOpen: () => setPolicyOpen(true) };
  const shared = {
    flow,
    message,
    onMessage: setMessage,
    onForgotPassword: forgotPassword,
    otherWays: <ProviderGrid busy={busy || !configuration} onPress={providers.choose} onMore={openMore} />,
  };
  return (
    <>
      {page === 'entry' && (
        <IdentifierPage
          {...shared}
          hasEnded={hasEnded}
          phone={phone}
          onPhone={setPhone}
          consent={isReminding && <AuthConsent {...consent} onDismiss={() => setReminding(false)} />}
          onConsentMissing={() => {
            // The customer may have dismissed the consent line earlier; it comes back, because
            // consent is needed now.
            setReminding(true);
            setPolicyOpen(true);
          }}
          onClose={close}
        />
      )}
      {(page === 'register_password' || page === 'password_login') && (
        <PasswordPage
          {...shared}
          registration={page === 'register_password'}
          password={password}
          onPassword={setPassword}
          onBack={goBack}
        />
      )}
      {page === 'otp' && (
        <VerificationPage key={flow.otp?.challengeId} flow={flow} message={message} codeInput={codeInput} onClose={close} />
      )}
      {page === 'more' && (
        <MoreOptionsPage
          busy={busy}
          message={message}
          consent={<AuthConsent compact {...consent} />}
          onChoose={providers.choose}
          onBack={goBack}
        />
      )}
      <CaptchaModal flow={flow} onClosed={() => setChecks(checks + 1)} />
      <PolicySheet
        visible={isPolicyOpen}
        version={configuration?.policyVersion ?? ''}
        onAccept={acceptPolicy}
        onClose={() => {
          setPolicyOpen(false);
          // Closing without consent drops the chosen service, so that a later consent does not
          // start it by surprise.
          providers.forget();
        }}
      />
    </>
  );
}

/**
 * The security check belongs here because it can interrupt the password page, and the password is
 * still needed afterwards. In other phases, such as "entry" or "otp", it is erased.
 */
const KEEPS_PASSWORD: AuthFlowPhase[] = ['register_password', 'password_login', 'captcha', 'oauth', 'completing'];
const IN_PROGRESS: AuthFlowPhase[] = ['oauth', 'completing', 'complete', 'session_error'];

/** The security check is shown above the page that asked for it. */
function pageOf({ phase, flow, otp }: AuthFlowState): AuthFlowPhase {
  // During a check, an existing code challenge means the code page. Without one, nextStep
  // "captcha" gives "register_password", and another one, such as "otp", gives "password_login".
  if (phase !== 'captcha') return phase;
  if (otp) return 'otp';
  return flow?.nextStep === 'captcha' ? 'register_password' : 'password_login';
}
