import { useLocalSearchParams } from 'expo-router';

/** The named parameters of the route; one that is given twice counts with its first value. */
export function useParams<Name extends string>(...names: Name[]): Record<Name, string | undefined> {
  const given = useLocalSearchParams() as Record<string, string | string[] | undefined>;
  return Object.fromEntries(names.map((name) => [name, [given[name]].flat()[0]])) as Record<Name, string | undefined>;
}
