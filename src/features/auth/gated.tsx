import { useLocalSearchParams } from 'expo-router';
import type { ComponentProps, ComponentType } from 'react';
import { GatedPage } from '@/features/auth/AccountGate';

type Gate = Omit<ComponentProps<typeof GatedPage>, 'children' | 'nextPath'>;

/**
 * A route for signed-in customers: `gated('/orders/[id]', OrderDetailScreen)`. After signing in, the customer returns
 * to this path. Names in brackets are replaced by the route's parameters. `[?link]` is one that can be missing.
 */
export const gated = (path: string, Screen: ComponentType, gate?: Gate) =>
  function Route() {
    return (
      <GatedPage {...gate} nextPath={fillPath(path, useLocalSearchParams())}>
        <Screen />
      </GatedPage>
    );
  };

const fillPath = (path: string, params: Record<string, string | string[] | undefined>): string =>
  path.replace(/\[(\??)(\w+)\]/g, (_, optional: string, name: string) => {
    const value = encodeURIComponent([params[name]].flat()[0] ?? '');
    return optional && value ? `?${name}=${value}` : value;
  });
