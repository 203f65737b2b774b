import type { ReactElement, ReactNode } from 'react';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import type { Loadable } from '@/ui/hooks/useLoad';

export type LoadedBlocks = {
  /** The text below the spinner, or another block in its place. */
  loading?: string | ReactElement;
  /** The text above "Retry", or another block in its place. */
  failure?: string | ReactElement;
  /** Stands in place of an empty list. */
  empty?: ReactElement;
};

type Props<T> = LoadedBlocks & { of: Loadable<T>; children(data: T): ReactNode };

/** Draws what `useLoad` or `usePagedList` has loaded, or that it is loading, has failed or is empty. */
export function Loaded<T>({ of, loading, failure, empty, children }: Props<T>) {
  const { data, failed, retry } = of;
  if (failed) return isText(failure) ? <VelmoraError description={failure} onRetry={retry} /> : failure;
  if (data === undefined) return isText(loading) ? <VelmoraLoading label={loading} /> : loading;
  if (empty && Array.isArray(data) && data.length === 0) return empty;
  return children(data);
}

const isText = (block: string | ReactElement | undefined): block is string | undefined => typeof block !== 'object';
