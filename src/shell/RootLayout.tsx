/*
 * Puts together the frame around the app's pages: a gesture root, the font gate, the theme, the
 * stack of pages and a series of layers drawn over it. Each layer sits in its own `Extra` and gets
 * no props, so it finds out by itself what to show, for example from the current path. The tables
 * below the components are read only while drawing, so they can stand after the code that uses
 * them.
 */
import { DefaultTheme, ThemeProvider, usePathname } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AuthSuccessMessage } from '@/features/auth/AuthSuccessMessage';
import { OnboardingGate } from '@/features/auth/onboarding/OnboardingGate';
import { ScreenshotShareProvider } from '@/features/sharing/ScreenshotShareProvider';
import { retryFailedPictures } from '@/platform/failedPictures';
import { StateVariantOverlay } from '@/features/states/StateVariantOverlay';
import { GestureRoot } from '@/platform/gestureRoot';
import { surviveStrayErrors } from '@/platform/strayErrors';
import { Extra } from '@/shell/Extra';
import { IconFontGate } from '@/shell/IconFontGate';
import { LateOverlays } from '@/shell/LateOverlays';
import { finishStart } from '@/shell/startingPath';
import { velmoraColors } from '@/ui/brand/tokens';
import { useIsStatusBarLight } from '@/ui/LightStatusBar';
import { PhoneBackButton } from '@/ui/navigation/PhoneBackButton';
import { VelmoraPersistentBottomNav } from '@/ui/navigation/VelmoraPersistentBottomNav';
import { QuestionHost } from '@/ui/QuestionDialog';

const theme = {
  ...DefaultTheme,
  colors: {
    ...DefaultTheme.colors,
    background: velmoraColors.canvas,
    border: velmoraColors.border,
    card: velmoraColors.surface,
    primary: velmoraColors.accent,
    text: velmoraColors.ink,
  },
};

export function RootLayout() {
  const [attempt, setAttempt] = useState(0);
  // Runs once, after the first drawing is committed. `finishStart` forgets the stored first path,
  // so an earlier call, while the router may still ask, could lead to a second, different answer.
  useEffect(() => {
    finishStart();
    surviveStrayErrors();
  }, []);
  // A retry raises `attempt` from 0 to 1. The new key makes React discard the gate with everything
  // inside it, pages included, and mount it anew. The effect above doesn't run again, since this
  // component stays.
  return (
    <GestureRoot style={styles.root}>
      <IconFontGate key={attempt} attempt={attempt} onRetry={() => setAttempt(attempt + 1)}>
        <ThemeProvider value={theme}>
          <StatusBar style="dark" />
          {/* before the pages, because the newest handler of the button comes first */}
          <PhoneBackButton />
          <ScreenshotShareProvider>
            <Stack screenOptions={({ route }) => ({ headerShown: false, animation: TRANSITIONS.get(route.name) })} />
          </ScreenshotShareProvider>
          {AROUND_PAGES.map((Part, layer) => (
            <Extra key={layer}>
              <Part />
            </Extra>
          ))}
        </ThemeProvider>
      </IconFontGate>
    </GestureRoot>
  );
}

/** The last one is the uppermost. */
const AROUND_PAGES = [
  StatusBarBackground,
  PictureRetries,
  OnboardingGate,
  VelmoraPersistentBottomNav,
  AuthSuccessMessage,
  LateOverlays,
  QuestionHost,
  StateVariantOverlay,
];

/** Each opened page is a reason to load its missing pictures again. */
function PictureRetries() {
  const path = usePathname();
  useEffect(retryFailedPictures, [path]);
  return null;
}

/** The system's status bar is transparent, so this draws its background. */
function StatusBarBackground() {
  const { top } = useSafeAreaInsets();
  // The path must match exactly: `/account` gets the accent colour, but `/account/x` isn't in the
  // table and gets the surface colour.
  const color = STATUS_BAR_COLORS.get(usePathname()) ?? velmoraColors.surface;
  // A page that has drawn `LightStatusBar` overrides the table.
  const backgroundColor = useIsStatusBarLight() ? 'transparent' : color;
  return <View style={[styles.statusBar, { height: top, backgroundColor }]} />;
}

const STATUS_BAR_COLORS = new Map<string, string>([
  ['/', '#FDC417'],
  ['/account', velmoraColors.accent],
]);

const FROM_RIGHT = 'slide_from_right';
const FROM_BOTTOM = 'slide_from_bottom';

/**
 * The keys are route names with their brackets, not paths: `/product/cup` is found as
 * `product/[slug]`. An unlisted route gives undefined, which leaves the animation to the stack.
 */
const TRANSITIONS = new Map<string, typeof FROM_RIGHT | typeof FROM_BOTTOM>([
  ['product/[slug]', FROM_RIGHT],
  ['wishlist', FROM_RIGHT],
  ['checkout', FROM_RIGHT],
  ['orders/index', FROM_RIGHT],
  ['orders/[id]', FROM_RIGHT],
  ['purchase-orders/[id]', FROM_RIGHT],
  ['forwarding/index', FROM_RIGHT],
  ['forwarding/new', FROM_RIGHT],
  ['warehouse/[id]', FROM_RIGHT],
  ['settings/update', FROM_RIGHT],
  ['login', FROM_BOTTOM],
  ['auth/admin-handoff', FROM_BOTTOM],
]);

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: velmoraColors.canvas },
  statusBar: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
