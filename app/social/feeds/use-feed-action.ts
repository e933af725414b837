import { useState } from 'react';
import type { FeedResult } from './feed-requests';

/** What a player does with a post or a comment: one thing at a time, with the reason when it comes to nothing. */
export function useFeedAction() {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  return {
    isBusy,
    error,
    clearError: () => setError(null),
    async run<Answer>(call: Promise<FeedResult<Answer>>, onDone: (answer: Answer) => void): Promise<void> {
      setBusy(true);
      setError(null);
      const result = await call;
      setBusy(false);
      if (result.ok) onDone(result);
      else setError(result.error);
    },
  };
}

export type FeedActionState = ReturnType<typeof useFeedAction>;
