import type { ReactNode } from 'react';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';

/** What `useAnswer` tells. */
export interface Asked<T> {
  answer: T | null;
  hasFailed: boolean;
  retry: () => void;
}

/** For what fills the page. */
export const BOARD_FAILURE = 'Failed to load';

interface LoadedProps<T> {
  of: Asked<T>;
  failure: string;
  /** False where nothing more is to be had before the screen is opened again. */
  canRetry?: boolean;
  children: (answer: T) => ReactNode;
}

/** A section that loads by itself, so that one that fails leaves the others as they are. */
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
