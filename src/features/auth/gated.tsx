import { useLocalSearchParams } from 'expo-router';
import type { ComponentProps, ComponentType } from 'react';
import { GatedPage } from '@/features/auth/AccountGate';

type Gate = Omit<ComponentProps<typeof GatedPage>, 'children' | 'nextPath'>;

/**
 * A route for signed-in customers: gated('/orders/[id]', OrderDetailScreen). The path is where the customer comes back
 * to after signing in; names in brackets stand for parameters of the route.
 */
export const gated = (path: string, Screen: ComponentType, gate?: Gate) =>
  function Route() {
    return (
      <GatedPage {...gate} nextPath={fillPath(path, useLocalSearchParams())}>
        <Screen />
      </GatedPage>
    );
  };

export const fillPath = (path: string, params: Record<string, string | string[] | undefined>): string =>
  path.replace(/\[(\w+)\]/g, (_, name: string) => encodeURIComponent([params[name]].flat()[0] ?? ''));
