import { useFonts } from 'expo-font';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { BrandSplash } from '@/features/auth/onboarding/BrandSplash';
import { appFonts } from '@/shell/fonts';
import { velmoraColors, velmoraRadius, velmoraSpacing } from '@/ui/brand/tokens';
import { Pressable } from '@/ui/Pressable';

const AUTOMATIC_RETRIES = 2;

type Props = {
  children: ReactNode;
  /** The number of this attempt to load. The caller mounts a new gate for each attempt. */
  attempt: number;
  onRetry: () => void;
};

/**
 * Shows the app when its fonts are loaded and the customer's language is known: otherwise a slow phone would first show
 * and load everything in Chinese. When the fonts fail, it tries twice more, then shows a retry button.
 */
export function IconFontGate({ children, attempt, onRetry }: Props) {
  const [loaded, error] = useFonts(appFonts);
  const knowsLanguage = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  const retriesItself = Boolean(error) && attempt < AUTOMATIC_RETRIES;
  const retry = useEffectEvent(onRetry);
  useEffect(() => {
    if (!retriesItself) return undefined;
    const timer = setTimeout(retry, 300 * (attempt + 1));
    return () => clearTimeout(timer);
  }, [retriesItself, attempt]);

  if (loaded && knowsLanguage) return children;
  return error && !retriesItself ? <LoadFailed onRetry={onRetry} /> : <BrandSplash />;
}

const LoadFailed = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.page}>
    <Text style={styles.title}>Velmora assets did not finish loading</Text>
    <Text style={styles.text}>Check the local preview server, then try again.</Text>
    <Pressable role="button" onPress={onRetry} style={styles.button}>
      <Text style={styles.label}>Try again</Text>
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  page: {
    flex: 1,
    padding: velmoraSpacing[6],
    gap: velmoraSpacing[3],
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: velmoraColors.canvas,
  },
  title: { fontSize: 18, fontWeight: '700', color: velmoraColors.ink, textAlign: 'center' },
  text: { fontSize: 14, color: velmoraColors.secondary, textAlign: 'center' },
  button: {
    minHeight: 44,
    paddingHorizontal: velmoraSpacing[6],
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  label: { fontSize: 14, fontWeight: '700', color: velmoraColors.ink },
});
