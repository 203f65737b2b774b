import 'expo-router/entry';
// Loaded with the first file. Otherwise a browser would load thirty small files for it.
import '@/app/_layout';
import '@/app/(tabs)/_layout';
import '@/app/(tabs)/index';
import { prepareStart } from '@/shell/prepareStart';

prepareStart();
