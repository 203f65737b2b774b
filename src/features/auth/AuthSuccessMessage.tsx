/*
 * Shows the announcement from authSuccess while its path is the current one, and clears it when
 * its time is up.
 */
import { usePathname } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { authSuccess } from '@/features/auth/authSuccess';
import { AuthNotice } from '@/features/auth/kit/controls';
import { useAuthInsets } from '@/features/auth/kit/layout';

/** Tells the customer that the sign-in worked, on the page that it opened. */
export function AuthSuccessMessage() {
  const { id, path, expiresAt } = useStore(authSuccess);
  const { bottom } = useAuthInsets();
  const pathname = usePathname();

  useEffect(() => {
    // Waits for the time that is left, not the full time: a page that opens 2000 ms after the
    // announcement shows it for 3000 ms more. If the time has passed already, the wait is 0 and
    // not negative.
    const timer = setTimeout(() => authSuccess.setState({ path: null }), Math.max(0, expiresAt - Date.now()));
    return () => clearTimeout(timer);
  }, [id, expiresAt]);

  // A cleared path is null and matches no page.
  if (path !== pathname) return null;
  return (
    <View style={[styles.place, { bottom: bottom + 72 }]}>
      <View style={styles.notice}>
        <AuthNotice success text="Signed in successfully" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, zIndex: 50, alignItems: 'center', pointerEvents: 'none' },
  notice: { width: '100%', maxWidth: 568 },
});
