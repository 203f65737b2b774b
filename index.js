import 'expo-router/entry';
// Loaded with the first file. Otherwise a browser would load thirty small files for it.
import '@/shell/RootLayout';
import '@/shell/TabLayout';

// Starts loading Home in a browser while the splash screen still waits for the fonts. A phone has all code in one file.
if (globalThis.location?.pathname === '/') void import('@/features/home/HomeScreen');
