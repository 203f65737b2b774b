import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import type { AuthChannel } from '@/core/contracts/authFlow';
import { validAuthIdentifier } from '@/core/rules/authInput';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthShell, useScrollTo } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { EmailField } from '@/features/auth/pages/EmailField';
import { PhoneField } from '@/features/auth/pages/PhoneField';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { Choice } from '@/ui/Choice';
import { Pressable } from '@/ui/Pressable';

type Props = {
  flow: AuthFlowController;
  /** The customer was signed in, and didn't sign out. */
  hasEnded: boolean;
  /** A message of the screen. It is shown before the flow's message. */
  message: string | null;
  onMessage: (message: string | null) => void;
  /** The phone number as typed. The flow gets it in international form, or an empty text if it is invalid. */
  phone: string;
  onPhone: (text: string) => void;
  consent: ReactNode;
  onConsentMissing: () => void;
  onForgotPassword: () => void;
  onClose: () => void;
  otherWays: ReactNode;
};

/**
 * Asks for the e-mail address or phone number. The backend
 * decides whether a password, a code or a registration follows.
 */
export function IdentifierPage({ flow, hasEnded, message, onMessage, phone, onPhone, consent, otherWays, ...on }: Props) {
  const { channel, identifier, configuration, configurationLoading, busy } = flow;
  const [checked, setChecked] = useState(false);
  const { noun, invalidText } = CHANNELS[channel];
  const isValid = validAuthIdentifier(channel, identifier);
  const isTyped = (channel === 'phone' ? phone : identifier) !== '';
  const isInvalid = (checked && isTyped && !isValid) || flow.errorCode === 'invalid_identifier';
  const optionsFailed = !configuration && !configurationLoading;
  const notice = message ?? (isInvalid ? invalidText : flow.error);

  const enter = (next: string) => {
    flow.setIdentifier(next);
    onMessage(null);
  };

  const enterEmail = (address: string) => {
    setChecked(false);
    enter(address);
  };

  // Keeps `checked`: if the number doesn't fit the new country, "Next" is disabled, and the customer must see why.
  const enterPhone = (text: string, number: string) => {
    onPhone(text);
    enter(number);
  };

  const chooseChannel = (next: AuthChannel) => {
    Keyboard.dismiss();
    if (next === channel) return;
    onPhone('');
    flow.setChannel(next);
    setChecked(false);
    onMessage(null);
  };

  const submit = () => {
    setChecked(true);
    onMessage(null);
    Keyboard.dismiss();
    if (flow.consentAccepted) void flow.submitIdentity();
    else on.onConsentMissing();
  };

  const reloadOptions = () => {
    void flow.initialize(flow.nextPath);
    // the flow has started again, but the customer still sees what they have typed
    flow.setChannel(channel);
    flow.setIdentifier(identifier);
  };

  const field = {
    hint: busy ? `Checking your ${noun}...` : `Enter your ${noun} to login or register an account`,
    invalid: isInvalid,
    onLeave: () => setChecked(true),
  };

  return (
    <AuthShell
      onClose={on.onClose}
      footer={
        <>
          {!optionsFailed && (notice ? <AuthNotice text={notice} /> : consent)}
          <AuthButton
            label="Next"
            onPress={submit}
            disabled={!configuration || !isValid}
            busy={busy || configurationLoading}
            busyLabel={configurationLoading ? 'Loading…' : 'Checking…'}
          />
          <Pressable role="link" disabled={busy} hitSlop={8} onPress={on.onForgotPassword} style={styles.forgot}>
            <Text style={authStyles.link}>Forgot password?</Text>
          </Pressable>
        </>
      }
    >
      <Text role="heading" style={authStyles.title}>
        {hasEnded ? 'Welcome back' : 'Welcome'}
      </Text>
      {hasEnded && <Text style={authStyles.body}>Your session has ended. Sign in again to go on where you stopped.</Text>}
      <ChannelTabs offered={configuration?.channels} chosen={channel} onChoose={chooseChannel} />
      {channel === 'email' ? (
        <EmailField {...field} value={identifier} onChange={enterEmail} onSubmit={submit} />
      ) : (
        <PhoneField {...field} value={phone} onChange={enterPhone} />
      )}
      {otherWays}
      {optionsFailed && <OptionsFailed error={flow.error} onReload={reloadOptions} />}
    </AuthShell>
  );
}

/** Scrolls into view, because on a small phone it would be below the visible area, with nothing else to press. */
function OptionsFailed({ error, onReload }: { error: string | null; onReload: () => void }) {
  const scrollTo = useScrollTo();
  return (
    <View onLayout={({ nativeEvent }) => scrollTo(nativeEvent.layout.y)} style={authStyles.gap}>
      {/* typing removes the error of the flow, but the options are still missing */}
      <AuthNotice text={error ?? 'Sign-in options could not be loaded. Please retry.'} />
      <AuthButton secondary label="Reload sign-in options" onPress={onReload} />
    </View>
  );
}

type TabsProps = { offered?: AuthChannel[]; chosen: AuthChannel; onChoose: (channel: AuthChannel) => void };

const ChannelTabs = ({ offered = ['email', 'phone'], chosen, onChoose }: TabsProps) => (
  <View role="tablist" style={styles.tabs}>
    {(['email', 'phone'] as const)
      .filter((channel) => offered.includes(channel))
      .map((channel) => (
        <Choice
          key={channel}
          role="tab"
          label={CHANNELS[channel].label}
          chosen={channel === chosen}
          onPress={() => onChoose(channel)}
          style={[styles.tab, channel === chosen && styles.chosenTab]}
        >
          <AuthIcon source={authAssets[channel]} width={20} />
          <Text style={[styles.tabLabel, channel === chosen && styles.chosenLabel]}>{CHANNELS[channel].label}</Text>
        </Choice>
      ))}
  </View>
);

const CHANNELS = {
  email: { label: 'Email', noun: 'email', invalidText: 'Invalid email address' },
  phone: { label: 'Phone', noun: 'phone number', invalidText: 'Invalid phone number' },
};

const styles = StyleSheet.create({
  tabs: { padding: 4, gap: 4, flexDirection: 'row', borderRadius: 10, backgroundColor: authColors.tab },
  tab: {
    flex: 1,
    minHeight: 40,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  chosenTab: { backgroundColor: authColors.surface },
  tabLabel: { ...authFonts.medium, fontSize: 14, lineHeight: 20, color: '#6B7280' },
  chosenLabel: { color: authColors.ink },
  forgot: { alignSelf: 'center' },
});
