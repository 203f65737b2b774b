/*
 * Shows the choice of language and currency and two links to further settings. The chosen options
 * come from the session store, and a press writes to that same store, so the page holds no state
 * of its own. The links only open another page.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { SettingsHeading } from '@/features/account/settings/SettingsHeading';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { Choice } from '@/ui/Choice';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage, type Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** Language, currency, and the way to other settings, also for guests. The page exists only in English. */
export function SettingsScreen() {
  // The options follow the stored value and not the press, so a new choice shows once the store
  // has it.
  const locale = useAccountStore(mobileSessionStore, (state) => state.locale);
  // With a stored currency other than USD or CNY, neither option is shown as chosen. The same
  // holds for a locale that isn't listed.
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  // send only what was chosen: the other one would then count as chosen too
  const choose = (change: { locale: 'en-US' | 'zh-CN' } | { currency: string }) => () =>
    void mobileSessionStore.getState().setPreferences(change);
  return (
    <VelmoraScreen>
      <VelmoraHeader back title="Settings" />
      <SettingsHeading group="ACCOUNT PREFERENCES" title="Settings" />
      <VelmoraCard title="Language">
        <View role="radiogroup" aria-label="Language">
          <Option label="English" chosen={locale === 'en-US'} onPress={choose({ locale: 'en-US' })} />
          <Option label="简体中文" chosen={locale === 'zh-CN'} onPress={choose({ locale: 'zh-CN' })} />
        </View>
      </VelmoraCard>
      <VelmoraCard title="Currency">
        <View role="radiogroup" aria-label="Currency">
          <Option label="USD — US Dollar" chosen={currency === 'USD'} onPress={choose({ currency: 'USD' })} />
          <Option label="CNY — Chinese Yuan" chosen={currency === 'CNY'} onPress={choose({ currency: 'CNY' })} />
        </View>
      </VelmoraCard>
      <LinkRow
        icon="notifications-none"
        title="Notification preferences"
        line="Choose optional customer notification channels."
        path="/settings/notifications"
      />
      <LinkRow
        icon="system-update"
        title="App update"
        line="Check the installed version and download Android updates."
        path="/settings/update"
      />
    </VelmoraScreen>
  );
}

/**
 * The whole row is the radio button, so a press on the text counts as well. The circle is only a
 * picture of the state: Choice receives the label and the state itself, and nothing depends on the
 * drawing.
 */
const Option = ({ label, chosen, onPress }: { label: string; chosen: boolean; onPress(): void }) => (
  <Choice role="radio" label={label} chosen={chosen} onPress={onPress} style={styles.option}>
    <Text style={styles.title}>{label}</Text>
    <View style={[styles.circle, chosen && styles.chosen]}>{chosen && <View style={styles.dot} />}</View>
  </Choice>
);

/**
 * The button is named by its title, with the line as its value text, so a screen reader can tell
 * the two apart. The pressed colour stands last in the style list because later styles win over
 * the background in `link`.
 */
const LinkRow = ({ icon, title, line, path }: { icon: MaterialIconName; title: string; line: string; path: Path }) => (
  <Pressable
    role="button"
    aria-label={title}
    aria-valuetext={line}
    onPress={() => openPage(path)}
    style={({ pressed }) => [styles.link, pressed && { backgroundColor: velmoraColors.surfacePressed }]}
  >
    <MaterialIcon name={icon} size={24} color={velmoraColors.ink} />
    <View style={styles.text}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.line}>{line}</Text>
    </View>
    <MaterialIcon name="chevron-right" size={22} color={velmoraColors.muted} />
  </Pressable>
);

/**
 * The radius of 11 is half of 22, which makes the box a circle. Its border takes 2 on each side
 * and leaves 18 inside, so the centred dot of 12 has a gap of 3 all round. Change these sizes
 * together. In an option, the flex of the title takes the free width and pushes the circle to the
 * right edge.
 */
const styles = StyleSheet.create({
  option: { minHeight: 48, gap: 12, flexDirection: 'row', alignItems: 'center' },
  circle: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: velmoraColors.muted,
    borderRadius: 11,
  },
  chosen: { borderColor: velmoraColors.ink },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: velmoraColors.accent },
  link: {
    minHeight: 64,
    padding: 14,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  text: { flex: 1, gap: 2 },
  title: { ...velmoraTypography.body, flex: 1, fontWeight: '600', color: velmoraColors.ink },
  line: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
});
