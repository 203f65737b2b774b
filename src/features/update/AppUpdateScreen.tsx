/*
 * Draws the page where a customer compares the installed build with the newest one, and starts a
 * check or a download by hand. It keeps no state of its own: it reads the store that the update
 * overlay reads too, so both show the same download. The buttons drop the promises of their
 * commands, because results and failures come back through the store.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { appUpdate } from '@/features/update/appUpdate';
import { DownloadProgress } from '@/features/update/DownloadProgress';
import type { AndroidRelease } from '@/features/update/release';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { MaterialIcon } from '@/ui/MaterialIcon';

/** The installed and the newest version of the app. */
export function AppUpdateScreen() {
  // Without a selector, the page renders again at every change of the store, which is how the
  // percentage moves. The rest object holds the installed version; its code is null if the build
  // number is missing or not a number, and a dash is shown for it.
  const { release, checking, downloading, progress, error, ...current } = useStore(appUpdate.store);
  // Version 1.42.0 with code 42 reads "1.42.0 (Build 42)". Null means either that nothing was
  // checked yet or that the check found no published release, and the text is the same for both.
  const latest = release ? `${release.versionName} (Build ${release.versionCode})` : 'Check required';
  // The status is left out until a release is known, since nothing can be said about being up to
  // date before that. The check button passes true, which skips the daily limit and also reports a
  // failure in a dialog. A progress of 0.456 is shown as 46%. The 24 hours in the text are written
  // by hand and have to change together with APP_UPDATE_CHECK_INTERVAL_MS.
  return (
    <VelmoraScreen contentContainerStyle={styles.page}>
      <VelmoraHeader back title="App update" />
      <View style={styles.hero}>
        <View style={styles.badge}>
          <MaterialIcon name="system-update" size={32} color={velmoraColors.ink} />
        </View>
        <Text style={styles.eyebrow}>ANDROID RELEASE</Text>
        <Text role="heading" style={styles.title}>
          Keep Velmora up to date
        </Text>
        <Text style={[styles.text, styles.centred]}>
          Automatic checks run at most once every 24 hours. You can also check manually here at any time.
        </Text>
      </View>
      <VelmoraCard>
        <Version label="Installed version" value={`${current.currentVersionName} (Build ${current.currentVersionCode ?? '—'})`} />
        <View style={styles.divider} />
        <Version label="Latest version" value={latest} />
      </VelmoraCard>
      {release && <Status release={release} />}
      <VelmoraFormError>{error}</VelmoraFormError>
      {downloading && (
        <>
          <Text style={styles.text}>{`Downloading · ${Math.round(progress * 100)}%`}</Text>
          <DownloadProgress value={progress} />
        </>
      )}
      <VelmoraButton
        secondary
        icon={checking && <ActivityIndicator size="small" color={velmoraColors.ink} />}
        disabled={checking || downloading}
        onPress={() => void appUpdate.checkForUpdate(true)}
      >
        {checking ? 'Checking…' : 'Check for updates'}
      </VelmoraButton>
      {release?.updateAvailable && (
        <VelmoraButton
          icon={<MaterialIcon name="download" size={18} color={velmoraColors.ink} />}
          disabled={downloading}
          onPress={() => void appUpdate.downloadAndInstall()}
        >
          Download and install
        </VelmoraButton>
      )}
      <View style={styles.safety}>
        <MaterialIcon name="security" size={18} color={velmoraColors.secondary} />
        <Text style={styles.note}>
          Velmora downloads only the APK verified and published by the server. Android will show its system installer before any
          update is applied.
        </Text>
      </View>
    </VelmoraScreen>
  );
}

/**
 * Both texts may shrink, so a long version name wraps within the row.
 */
const Version = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.version}>
    <Text style={styles.note}>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

/**
 * One flag picks the colours, the icon and both texts, so they can't contradict each other. With
 * build 42 installed and 42 published, updateAvailable is false and the green variant appears.
 * Empty release notes are valid, which is why || and not ?? chooses the text to show instead. A
 * mandatory release looks like an optional one here, because the overlay handles that case.
 */
function Status({ release: { updateAvailable, versionName, releaseNotes } }: { release: AndroidRelease }) {
  const { warning, warningSoft, success, successSoft } = velmoraColors;
  return (
    <View style={[styles.status, { backgroundColor: updateAvailable ? warningSoft : successSoft }]}>
      <MaterialIcon name={updateAvailable ? 'new-releases' : 'verified'} size={24} color={updateAvailable ? warning : success} />
      <View style={styles.grow}>
        <Text style={styles.value}>{updateAvailable ? `Version ${versionName} is available` : 'You’re up to date'}</Text>
        <Text style={styles.text}>
          {updateAvailable
            ? releaseNotes || 'A newer Android build is ready.'
            : 'This device is running the latest published build.'}
        </Text>
      </View>
    </View>
  );
}

const { accent, border, ink, secondary } = velmoraColors;

/**
 * A row doesn't narrow its texts by default: flex in grow and flexShrink in note make them wrap
 * beside their icons instead of running off the screen.
 */
const styles = StyleSheet.create({
  page: { gap: 16 },
  grow: { flex: 1 },
  hero: { paddingVertical: 12, gap: 8, alignItems: 'center' },
  badge: { width: 72, height: 72, alignItems: 'center', justifyContent: 'center', borderRadius: 36, backgroundColor: accent },
  eyebrow: { fontSize: 11, lineHeight: 16, fontWeight: '800', letterSpacing: 1, color: secondary },
  title: { ...velmoraTypography.heading, color: ink, textAlign: 'center' },
  text: { ...velmoraTypography.body, color: secondary },
  centred: { textAlign: 'center' },
  version: { minHeight: 32, gap: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  value: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: ink },
  divider: { height: 1, backgroundColor: border },
  status: { padding: 14, gap: 12, flexDirection: 'row', borderRadius: velmoraRadius.card },
  safety: { gap: 10, flexDirection: 'row' },
  note: { flexShrink: 1, fontSize: 12, lineHeight: 18, color: secondary },
});
