import type { ReactNode } from 'react';

interface LoadedListProps<T> {
  /** Null until loaded. */
  items: readonly T[] | null;
  hasFailed: boolean;
  loading: ReactNode;
  /** A `FailedState`. */
  failed: ReactNode;
  /** Shown if the loaded list is empty. */
  empty: ReactNode;
  children: (items: readonly T[]) => ReactNode;
}

/** A list from the service. All states are required props, so that no screen forgets to handle loading and failure. */
export function LoadedList<T>(props: LoadedListProps<T>): ReactNode {
  const { items, hasFailed, loading, failed, empty, children } = props;
  if (!items) return hasFailed ? failed : loading;
  return items.length > 0 ? children(items) : empty;
}
