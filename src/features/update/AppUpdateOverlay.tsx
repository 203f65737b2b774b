/*
 * Starts the automatic update checks while it is mounted, and draws a modal from the shared update
 * store. The store decides what is seen: a running download or a required release opens the modal,
 * and its button sends the download command back to the same object. An optional release is
 * offered by checkAutomatically in a dialog of its own, so it appears here once its download has
 * started.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { appUpdate, checkAutomatically, isRequired } from '@/features/update/appUpdate';
import { DownloadProgress } from '@/features/update/DownloadProgress';
import { VelmoraButton, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';

/**
 * Far shorter than the day between two backend requests, so a tick usually ends at the stored time
 * of the last check. A failed check stores no time, so the next tick tries again.
 */
const CHECK_INTERVAL_MS = 30 * 60 * 1000;

/** Looks for updates. Covers the app while one is downloaded, and until a required one is installed. */
export function AppUpdateOverlay() {
  const { release, downloading, progress, error } = useStore(appUpdate.store);
  // Overlapping triggers do no harm: while one check runs, a second gets null and asks the
  // customer nothing.
  const check = () => void checkAutomatically();
  useOnForeground(check);
  useEffect(() => {
    // Restoring comes first, so that a stored required release covers the app even if the check
    // after it has no connection.
    void appUpdate.restore().then(checkAutomatically);
    const timer = setInterval(() => void checkAutomatically(), CHECK_INTERVAL_MS);
    return () => clearInterval(timer);
  }, []);

  // There is no release before the first check or when none is published. The empty text keeps
  // "undefined" out of the sentences below.
  const version = release?.versionName ?? '';
  const title = downloading ? 'Downloading update' : 'Update required';
  // After a failed download, an optional release lets the modal close, while a required one keeps
  // it open with the error and the button for another try.
  return (
    <ModalSurface
      visible={downloading || isRequired(release)}
      label={title}
      onClose={stayOpen}
      enter="fade"
      place="center"
      backdrop={velmoraColors.overlay}
    >
      <View style={styles.card}>
        <View style={styles.icon}>
          <MaterialIcon name="system-update" size={28} color={velmoraColors.ink} />
        </View>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.text}>
          {downloading
            ? `Velmora ${version} is downloading. Keep the app open.`
            : `Install Velmora ${version} to continue using the app.`}
        </Text>
        {!!release?.releaseNotes && (
          <ScrollView style={styles.notes}>
            <Text style={styles.note}>{release.releaseNotes}</Text>
          </ScrollView>
        )}
        {downloading ? (
          <DownloadProgress value={progress} />
        ) : (
          <VelmoraButton onPress={() => void appUpdate.downloadAndInstall()}>Download and install</VelmoraButton>
        )}
        <VelmoraFormError>{error}</VelmoraFormError>
      </View>
    </ModalSurface>
  );
}

/** The back button does nothing here. */
const stayOpen = () => {};

const { accent, ink, secondary, surface, surfaceMuted } = velmoraColors;

/**
 * Release notes can be long. They scroll within 180 points, and both card and notes may shrink,
 * which leaves room for the button on a low screen.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    width: '88%',
    maxWidth: 420,
    padding: 24,
    gap: 14,
    alignSelf: 'center',
    borderRadius: velmoraRadius.hero,
    backgroundColor: surface,
  },
  icon: {
    width: 56,
    height: 56,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: accent,
  },
  title: { ...velmoraTypography.title, color: ink, textAlign: 'center' },
  text: { ...velmoraTypography.body, color: secondary, textAlign: 'center' },
  notes: { flexShrink: 1, maxHeight: 180, padding: 12, borderRadius: velmoraRadius.lg, backgroundColor: surfaceMuted },
  note: { fontSize: 13, lineHeight: 19, color: secondary },
});
