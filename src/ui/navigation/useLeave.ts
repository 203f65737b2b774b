import { type Href, useNavigation, useRoute } from 'expo-router';
import { resolveHref } from 'expo-router/build/link/href';
import { leaveTo, pathOf } from '@/ui/navigation/openPage';

/**
 * Leaves this page when its command is done. Use it instead of `leaveTo` after an answer, because the customer may be on
 * another page by then. That page stays, and "Back" leads from there to the result. If this page is closed, nothing
 * happens.
 */
export function useLeave(): (href: Href) => void {
  const navigation = useNavigation();
  const { key: source } = useRoute();
  return (href) => {
    const { key: target, routes, routeNames } = navigation.getState()!;
    const place = routes.findIndex(({ key }) => key === source);
    if (place === routes.length - 1) return leaveTo(href);
    if (place < 0) return;
    const { pathname, params = {} } = typeof href === 'string' ? { pathname: href } : href;
    const name = routeNames.find((each) => `/${each.replace(/\/index$/, '')}` === pathname);
    const isOpen = routes.some((route) => withoutQuery(pathOf(route)) === withoutQuery(resolveHref(href)));
    // a path without a name here is one of the tabs, which are open below all pages
    const action = isOpen || !name ? { type: 'POP', payload: { count: 1 } } : { type: 'REPLACE', payload: { name, params } };
    navigation.dispatch({ ...action, source, target });
  };
}

const withoutQuery = (path: string) => path.split('?')[0];
