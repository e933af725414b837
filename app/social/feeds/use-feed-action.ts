import { useTask } from '../../core/async/use-task';
import type { FeedResult } from './feed-requests';

/** Runs one action on a post or comment at a time, and keeps its error. */
export function useFeedAction() {
  const { isBusy, error, setError, run } = useTask('');
  return {
    isBusy,
    error,
    clearError: () => setError(null),
    run: <Answer>(call: () => Promise<FeedResult<Answer>>, onDone: (answer: Answer) => void) =>
      run(async () => {
        const result = await call();
        if (!result.ok) throw new Error(result.error);
        onDone(result);
      }),
  };
}

export type FeedActionState = ReturnType<typeof useFeedAction>;
