/*
 * Lets the customer change the display name, open the shipping addresses and sign out. What was
 * typed is kept apart from the profile, and saving hands the trimmed text to rename, which the
 * parent supplies. Saving and signing out are separate commands, but while either is busy, the
 * field and the buttons of both are disabled.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { CustomerProfile } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { ownerStore } from '@/core/state/owner';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { useLeave } from '@/ui/navigation/useLeave';
import { tell } from '@/ui/QuestionDialog';

/**
 * rename has to reject when the name wasn't stored, because a normal end makes the form drop the
 * typed text.
 */
type Props = { profile: CustomerProfile; rename(displayName: string): Promise<void> };

export function ProfileForm({ profile, rename }: Props) {
  const text = useTexts(TEXTS);
  // until the customer types, the field follows the profile, which can change on another phone
  const [changed, setTyped] = useState<string>();
  // With ?? a field that the customer has emptied stays empty; || would bring the old name back at
  // once.
  const typed = changed ?? profile.displayName;
  const name = typed.trim();
  // For the profile name "Ann", typing " Ann " trims to the same name and "   " trims to nothing,
  // so neither can be saved.
  const isChanged = name !== '' && name !== profile.displayName;
  const saving = useCommand(async () => {
    await rename(name);
    // Reached only after a success. The field then follows the profile again, so a typed " Anna "
    // turns into "Anna"; after a failure the text stays for another attempt.
    setTyped(undefined);
  });
  const leave = useLeave();
  const leaving = useCommand(async () => {
    // Remembered before the request, so that the check after it can tell whether the same customer
    // is still signed in. If not, the page isn't left from here.
    const { owner } = ownerStore.getState();
    const auth = {
      async signOut() {
        await mobileRepositories.auth.signOut();
        // before the phone forgets the customer, because this page would then ask for a sign-in
        if (ownerStore.getState().owner === owner) leave('/account');
      },
    };
    // A failure becomes a dialog. When the backend refuses the sign-out, the error also skips
    // leave, so the customer stays on this page.
    await mobileSessionStore
      .getState()
      .signOut(auth)
      .catch(() => tell(text.signOutFailed));
  });
  const busy = saving.busy || leaving.busy;
  // The keyboard's "done" key tests isChanged itself, because it doesn't go through the button
  // that is disabled without a change.
  return (
    <>
      <VelmoraCard>
        <View>
          <Text style={styles.label}>{text.number}</Text>
          <Text selectable style={styles.number}>
            {profile.customerNo}
          </Text>
        </View>
        <VelmoraField
          label={text.name}
          value={typed}
          maxLength={80}
          editable={!busy}
          autoComplete="name"
          returnKeyType="done"
          onChangeText={setTyped}
          onSubmitEditing={() => isChanged && void saving.run()}
        />
        {/* a name that arrived although its answer was lost is no failure */}
        <VelmoraFormError>{saving.failure && isChanged ? text.saveFailed : undefined}</VelmoraFormError>
        <VelmoraButton disabled={busy || !isChanged} onPress={() => void saving.run()}>
          {saving.busy ? text.saving : text.save}
        </VelmoraButton>
      </VelmoraCard>
      <View style={styles.ways}>
        <VelmoraButton secondary onPress={() => openPage('/shipping-addresses')}>
          {text.addresses}
        </VelmoraButton>
        <VelmoraButton secondary disabled={busy} onPress={() => void leaving.run()}>
          {leaving.busy ? text.signingOut : text.signOut}
        </VelmoraButton>
      </View>
    </>
  );
}

const TEXTS = texts({
  number: ['Member ID', '会员编号'],
  name: ['Display name', '显示名称'],
  save: ['Save', '保存'],
  saving: ['Saving…', '保存中…'],
  saveFailed: ['Could not save. Reload your profile and try again.', '保存失败，请重新加载资料后重试。'],
  addresses: ['Shipping addresses', '收货地址'],
  signOut: ['Sign out', '退出登录'],
  signingOut: ['Signing out…', '正在退出…'],
  signOutFailed: ['Could not sign out. Try again.', '退出失败，请重试。'],
});

const styles = StyleSheet.create({
  label: { ...accountFonts.regular, fontSize: 12, lineHeight: 17, color: accountColors.muted },
  number: { ...accountFonts.semibold, fontSize: 16, lineHeight: 23, color: accountColors.ink },
  ways: { marginTop: 16, gap: 12 },
});
