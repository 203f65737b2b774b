/*
 * Lets the customer switch notifications on and off, one card per channel, and saves them
 * together. Presses change only a local copy of the list. Saving sends the whole copy and replaces
 * it with the answer, while a failed save leaves it alone, so the customer can try again without
 * choosing anew.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { MessagingRepository, NotificationChannel, NotificationPreference } from '@/core/contracts/messaging';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { useCommand } from '@/ui/hooks/useCommand';
import { SwitchTrack } from '@/ui/Switch';

type Props = {
  loaded: NotificationPreference[];
  repository: Pick<MessagingRepository, 'updateNotificationPreferences'>;
};

export function NotificationForm({ loaded, repository }: Props) {
  // The loaded list is only the starting value: a later list in the same prop doesn't replace
  // choices while the form stays mounted.
  const [preferences, setPreferences] = useState(loaded);
  const { run, busy, done, failure, dismiss } = useCommand(async () => {
    // Sends every preference, also the mandatory and unchanged ones, but only these three fields
    // of each.
    const choices = preferences.map(({ channel, category, enabled }) => ({ channel, category, enabled }));
    // the backend may refuse a choice, so show what it has stored
    setPreferences(await repository.updateNotificationPreferences({ preferences: choices }));
  });
  const toggle = (chosen: NotificationPreference) => {
    dismiss();
    // Finds the entry by identity, so the row must pass an object of the current list. Only that
    // entry is copied and flipped; the loaded objects stay unchanged.
    setPreferences(preferences.map((one) => (one === chosen ? { ...one, enabled: !one.enabled } : one)));
  };
  return (
    <>
      {CHANNELS.map(([channel, name]) => (
        <VelmoraCard key={channel} title={name}>
          {preferences
            .filter((one) => one.channel === channel)
            .map((one) => (
              <PreferenceRow key={one.category} of={one} channel={name} busy={busy} onPress={() => toggle(one)} />
            ))}
        </VelmoraCard>
      ))}
      <VelmoraFormError>{failure && FAILED}</VelmoraFormError>
      {done && (
        <Text accessibilityLiveRegion="polite" style={styles.saved}>
          Preferences saved.
        </Text>
      )}
      <VelmoraButton disabled={busy} onPress={() => void run()}>
        {busy ? 'Saving…' : 'Save preferences'}
      </VelmoraButton>
    </>
  );
}

type RowProps = { of: NotificationPreference; channel: string; busy: boolean; onPress(): void };

/**
 * A mandatory row can't be pressed. The others are locked during a save, as the answer replaces
 * the whole list and would overwrite a choice made meanwhile.
 */
function PreferenceRow({ of: { category, mandatory, enabled }, channel, busy, onPress }: RowProps) {
  // Only the first letter changes: "order" becomes "Order", and the label for email reads "Order
  // via Email".
  const name = category.charAt(0).toUpperCase() + category.slice(1);
  return (
    <Choice
      role="switch"
      label={`${name} via ${channel}`}
      aria-valuetext={mandatory ? 'Required account message' : undefined}
      chosen={enabled}
      disabled={mandatory || busy}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.text}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.kind}>{mandatory ? 'Required account message' : 'Optional'}</Text>
      </View>
      <SwitchTrack on={enabled} disabled={mandatory} />
    </Choice>
  );
}

/**
 * Sets the order and names of the cards. A preference with a channel that isn't listed here would
 * have no row, but would still be sent on saving.
 */
const CHANNELS: [NotificationChannel, name: string][] = [
  ['in_app', 'In-app'],
  ['email', 'Email'],
  ['sms', 'SMS'],
  ['whatsapp', 'Whatsapp'],
];

const FAILED = 'Preferences could not be saved. Your changes are still here; try again.';

const styles = StyleSheet.create({
  row: { minHeight: 44, gap: 12, flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1 },
  name: { ...velmoraTypography.body, fontWeight: '600', color: velmoraColors.ink },
  kind: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  saved: { ...velmoraTypography.body, color: velmoraColors.ink },
});
