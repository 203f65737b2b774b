import { useGlobalSearchParams, usePathname } from 'expo-router';
import { lazy, Suspense } from 'react';
import { SIGN_IN_ANSWER } from '@/core/rules/outsideAddress';

const StateVariant = lazy(async () => ({ default: (await import('@/features/states/StateVariant')).StateVariant }));

/** Shows the designed state that the address asks for, such as `/states?state=G03-S04`. */
export function StateVariantOverlay() {
  const { state } = useGlobalSearchParams<{ state?: string | string[] }>();
  const id = [state].flat()[0];
  // this page comes from outside, with a `state` of its own
  const isOurs = usePathname() !== SIGN_IN_ANSWER;
  if (!id || !isOurs) return null;
  return (
    <Suspense fallback={null}>
      <StateVariant key={id} id={id} />
    </Suspense>
  );
}
