import 'expo-router/entry';
// What surrounds every page comes with a browser's first file: by itself it would come in thirty small ones.
import '@/shell/RootLayout';
import '@/shell/TabLayout';

// Home is on its way while the splash still waits for the fonts. A phone has everything in one file.
if (globalThis.location?.pathname === '/') void import('@/features/home/HomeScreen');
