import type { ReactElement, ReactNode } from 'react';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import type { Loadable } from '@/ui/hooks/useLoad';

export type LoadedBlocks = {
  /** The text below the spinner, or another element to show while loading. */
  loading?: string | ReactElement;
  /** The text above "Retry", or another element to show after a failure. */
  failure?: string | ReactElement;
  empty?: ReactElement;
};

type Props<T> = LoadedBlocks & { of: Loadable<T>; children(data: T): ReactNode };

/** Shows the data of `useLoad` or `usePagedList`, or that it is loading, has failed or is empty. */
export function Loaded<T>({ of, loading, failure, empty, children }: Props<T>) {
  const { data, failed, retry } = of;
  if (failed) return isText(failure) ? <VelmoraError description={failure} onRetry={retry} /> : failure;
  if (data === undefined) return isText(loading) ? <VelmoraLoading label={loading} /> : loading;
  if (empty && Array.isArray(data) && data.length === 0) return empty;
  return children(data);
}

const isText = (block: string | ReactElement | undefined): block is string | undefined => typeof block !== 'object';
