import type { ReactNode } from 'react';

interface LoadedListProps<T> {
  /** Null until it has come. */
  items: readonly T[] | null;
  hasFailed: boolean;
  loading: ReactNode;
  /** A `FailedState`. */
  failed: ReactNode;
  /** What to say when there really is nothing. */
  empty: ReactNode;
  children: (items: readonly T[]) => ReactNode;
}

/** A list from the service. It can't be drawn without saying what stands there while it loads and when that fails. */
export function LoadedList<T>(props: LoadedListProps<T>): ReactNode {
  const { items, hasFailed, loading, failed, empty, children } = props;
  if (!items) return hasFailed ? failed : loading;
  return items.length > 0 ? children(items) : empty;
}
