import { useLocalSearchParams, useNavigation } from 'expo-router';

type Given = Record<string, string | string[] | undefined>;

/** The named parameters of the route. If one appears twice, the first value counts. */
export function useParams<Name extends string>(...names: Name[]): Record<Name, string | undefined> {
  const given = useLocalSearchParams() as Given;
  return Object.fromEntries(names.map((name) => [name, [given[name]].flat()[0]])) as Record<Name, string | undefined>;
}

/** The same for parameters that decide about money: one that appears twice is ignored. */
export function useUniqueParams<Name extends string>(...names: Name[]): Record<Name, string | undefined> {
  const given = useLocalSearchParams() as Given;
  const only = (value: Given[string]) => (Array.isArray(value) ? '' : value);
  return Object.fromEntries(names.map((name) => [name, only(given[name])])) as Record<Name, string | undefined>;
}

/**
 * Changes the parameters of this page, and removes those without a value. When a customer changes what a page shows, its
 * address has to say so: a link opens the page that has its address already, whatever that shows by now.
 */
export function useSetParams(): (params: Record<string, string | undefined>) => void {
  // `router.setParams` changes the uppermost page, and fails when the app opens with this one
  const navigation = useNavigation<{ setParams(params: object): void }>();
  return (params) => {
    // the router decodes them when they are read
    const encoded = Object.entries(params).map(([name, value]) => [name, value?.replaceAll('%', '%25')]);
    navigation.setParams(Object.fromEntries(encoded));
  };
}
