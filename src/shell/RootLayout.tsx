import { Stack } from 'expo-router/stack';
import { QuestionHost } from '@/ui/QuestionDialog';

export function RootLayout() {
  return (
    <>
      <Stack screenOptions={{ headerShown: false }} />
      <QuestionHost />
    </>
  );
}
