/*
 * Keeps the invitation code as a local draft that goes to the flow only on submit. The flow owns
 * the request: its busy, error and invitationAccepted steer the input, the caption and the button.
 * The keyboard decides the layout: while it is open, the picture is cropped, and the reward card
 * and the footer are gone. So the sixth character closes the keyboard to bring the button back,
 * but nothing is sent until the customer presses it. Back and Skip do the same thing.
 */
import { useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { CodeInput } from '@/features/auth/kit/CodeInput';
import { AuthButton, AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { useAuthInsets } from '@/features/auth/kit/layout';
import { authStyles } from '@/features/auth/kit/styles';
import { RewardCard } from '@/features/auth/pages/RewardCard';
import { authColors, authFonts } from '@/features/auth/tokens';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { Pressable } from '@/ui/Pressable';

type Props = { flow: AuthFlowController };

/** Asks a new customer once who invited them. If the app was opened by an invitation link, its code is filled in. */
export function InvitationScreen({ flow }: Props) {
  // The texts test invitationAccepted before the "checking" wording, so an accepted code reads
  // "Code accepted." even while busy is still true.
  const { busy, error, invitationAccepted } = flow;
  // The flow's code is read on the first render only, so a later change there doesn't overwrite
  // what was typed. A filled-in code of 6 characters enables the button right away.
  const [code, setCode] = useState(flow.invitationCode);
  const { top, bottom } = useAuthInsets();
  // Zero while the keyboard is closed. It is also the bottom padding of the page, so the scroll
  // area ends above the keyboard.
  const keyboard = useKeyboardSpace();
  const isTyping = keyboard > 0;
  // Takes 16 points off each side, and 600 matches the maxWidth of the page. A window 390 wide
  // gives a picture of 358 by 358, and one 800 wide gives 568 by 370. While typing, the frame
  // shrinks to 279 but the image keeps its size, so in the first case the lowest 79 points are cut
  // off.
  const width = Math.min(useWindowDimensions().width, 600) - 32;
  const height = Math.min(width, 370);

  const enter = (typed: string) => {
    setCode(typed);
    flow.clearError();
    // the button is hidden while the keyboard is open
    if (typed.length === 6) Keyboard.dismiss();
  };

  // The result isn't awaited here: it comes back through the busy, error and invitationAccepted of
  // the flow.
  const submit = () => {
    Keyboard.dismiss();
    void flow.submitInvitation(code);
  };

  // The footer stands outside the ScrollView, so it stays in place while the content scrolls.
  // Without keyboardShouldPersistTaps, the first tap on Skip with the keyboard open would only
  // close the keyboard.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: keyboard }]}>
      <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <View style={[styles.picture, { width, height: isTyping ? 279 : height }]}>
          <Image source={authAssets.hero} aria-hidden contentFit="contain" style={{ width, height }} />
          <Pressable role="button" aria-label="Back" hitSlop={10} onPress={flow.skipInvitation} style={styles.back}>
            <AuthIcon source={authAssets.back} />
          </Pressable>
          <Pressable role="button" hitSlop={10} onPress={flow.skipInvitation} style={styles.skip}>
            <Text style={styles.skipText}>Skip</Text>
          </Pressable>
        </View>
        <View style={styles.panel}>
          <Text role="heading" style={authStyles.title}>
            Invitation code
          </Text>
          <Text style={authStyles.body}>
            Get a code from a friend or wherever you found Velmora. It lets us know who invited you.
          </Text>
          <CodeInput
            label="Invitation code"
            numeric={false}
            value={code}
            onChange={enter}
            invalid={error !== null}
            disabled={busy}
          />
          <Text accessibilityLiveRegion="polite" style={authStyles.caption}>
            {invitationAccepted
              ? 'Code accepted.'
              : busy
                ? 'This will only take a moment.'
                : 'Enter 6-character invitation code.'}
          </Text>
          {!isTyping && <RewardCard />}
        </View>
      </ScrollView>
      {!isTyping && (
        <View style={[styles.footer, { paddingBottom: bottom }]}>
          <AuthNotice text={error} />
          <AuthButton
            label="Start shopping!"
            onPress={submit}
            disabled={code.length < 6}
            disabledTone="brand"
            busy={busy}
            busyLabel={invitationAccepted ? '✓  Continuing...' : 'Checking code...'}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Both content and panel grow, so on a tall screen the panel fills the space down to the footer
 * and the accent colour of the page doesn't show below it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center', backgroundColor: authColors.accent },
  content: { flexGrow: 1 },
  picture: { alignSelf: 'center', overflow: 'hidden' },
  back: { position: 'absolute', top: 10, left: 0 },
  skip: { position: 'absolute', top: 10, right: 0 },
  skipText: { ...authFonts.medium, fontSize: 16, lineHeight: 24, color: authColors.ink },
  panel: {
    flexGrow: 1,
    padding: 16,
    gap: 16,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: authColors.surface,
  },
  footer: { paddingTop: 8, paddingHorizontal: 16, gap: 8, backgroundColor: authColors.surface },
});
