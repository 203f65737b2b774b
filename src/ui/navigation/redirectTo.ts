import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { type Path, redirect } from '@/ui/navigation/openPage';

type Params = Record<string, string | string[] | undefined>;

/** An old path that leads to another page: `export default redirectTo('/orders');` */
export const redirectTo = (target: Path | ((params: Params) => Path)) =>
  function Redirect() {
    const params = useLocalSearchParams();
    const path = typeof target === 'string' ? target : target(params);
    useEffect(() => redirect(path), [path]);
    return null;
  };
