import { useGlobalSearchParams } from 'expo-router';
import { lazy, Suspense } from 'react';

const StateVariant = lazy(async () => ({ default: (await import('@/features/states/StateVariant')).StateVariant }));

/** Shows the designed state that the address asks for, such as `/states?state=G03-S04`. */
export function StateVariantOverlay() {
  const { state } = useGlobalSearchParams<{ state?: string | string[] }>();
  const id = [state].flat()[0];
  if (!id) return null;
  return (
    <Suspense fallback={null}>
      <StateVariant key={id} id={id} />
    </Suspense>
  );
}
