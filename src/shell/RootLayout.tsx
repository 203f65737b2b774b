import { Stack } from 'expo-router/stack';

export function RootLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
