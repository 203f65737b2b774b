import { router, useRootNavigationState } from 'expo-router';

type StackEntry = { name: string; params?: object };

/** Goes back to a screen that still lies in the stack, and opens it anew when it does not. */
export function useReturnTo(): (path: string) => void {
  const { routes } = useRootNavigationState() as { routes: StackEntry[] };
  return (path) => {
    if (routes.some((entry) => pathOf(entry) === path)) router.dismissTo(path);
    else router.navigate(path);
  };
}

/** The path that a stack entry was opened with: "orders/[id]" with its id in place. */
export function pathOf({ name, params }: StackEntry): string {
  const values = new Map(Object.entries(params ?? {}));
  const segments = name.split('/').filter((part) => part !== 'index' && !/^\(.*\)$/.test(part));
  return `/${segments.map((part) => (/^\[.*\]$/.test(part) ? String(values.get(part.slice(1, -1))) : part)).join('/')}`;
}
