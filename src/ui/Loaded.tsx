import type { ReactElement, ReactNode } from 'react';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import type { Loadable } from '@/ui/hooks/useLoad';

export type LoadedBlocks = {
  /** Text beside the spinner, or a block of the screen's own. */
  loading?: string | ReactElement;
  /** What the screen could not do, above "Retry", or a block of the screen's own. */
  failure?: string | ReactElement;
  /** Stands in place of an empty list. */
  empty?: ReactElement;
};

type Props<T> = LoadedBlocks & { of: Loadable<T>; children(data: T): ReactNode };

/** What `useLoad` or `usePagedList` has loaded; before that, or in its place, how it stands. */
export function Loaded<T>({ of, loading, failure, empty, children }: Props<T>) {
  const { data, failed, retry } = of;
  if (failed) return isText(failure) ? <VelmoraError description={failure} onRetry={retry} /> : failure;
  if (data === undefined) return isText(loading) ? <VelmoraLoading label={loading} /> : loading;
  if (empty && Array.isArray(data) && data.length === 0) return empty;
  return children(data);
}

const isText = (block: string | ReactElement | undefined): block is string | undefined => typeof block !== 'object';
