import 'expo-router/entry';
// Loaded with the first file. Otherwise a browser would load thirty small files for it.
import '@/app/_layout';
import '@/app/(tabs)/_layout';
import { prepareStart } from '@/shell/prepareStart';

prepareStart();

// Starts loading Home in a browser while the fonts are still loading. A phone has all code in one file.
if (globalThis.location?.pathname === '/') void import('@/app/(tabs)/index');
