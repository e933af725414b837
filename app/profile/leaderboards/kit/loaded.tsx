import type { ReactNode } from 'react';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';

/** The return value of `useAnswer`. */
export interface Asked<T> {
  answer: T | null;
  hasFailed: boolean;
  retry: () => void;
}

/** The error text for the main content of a page. */
export const BOARD_FAILURE = 'Failed to load';

interface LoadedProps<T> {
  of: Asked<T>;
  failure: string;
  /** Set to false if trying again would have the same result. */
  canRetry?: boolean;
  children: (answer: T) => ReactNode;
}

/** Shows the content of one request, or its loading and error states. If it fails, other sections aren't affected. */
export function Loaded<T>({
  of: { answer, hasFailed, retry },
  failure,
  canRetry = true,
  children,
}: LoadedProps<T>) {
  if (answer !== null) return children(answer);
  if (!hasFailed) return <LoadingLine />;
  return canRetry ? (
    <FailedState onRetry={retry} retryLabel="Retry">
      {failure}
    </FailedState>
  ) : (
    <p role="alert">{failure}</p>
  );
}
