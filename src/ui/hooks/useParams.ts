import { useLocalSearchParams } from 'expo-router';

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
