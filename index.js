import 'expo-router/entry';
// Loaded with the first file. Otherwise a browser would load thirty small files for it.
import '@/app/_layout';
import '@/app/(tabs)/_layout';

// Starts loading Home in a browser while the splash screen still waits for the fonts. A phone has all code in one file.
if (globalThis.location?.pathname === '/') void import('@/app/(tabs)/index');
