import { useTask } from '../../core/async/use-task';
import type { FeedResult } from './feed-requests';

/** What a player does with a post or a comment: one thing at a time, with the reason when it comes to nothing. */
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
