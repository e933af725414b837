import { useEffect, useEffectEvent, useState } from 'react';

interface Answered<T> {
  /** The key of `answer`, or of the request that failed. */
  key: string | null;
  answer: T | null;
  hasFailed: boolean;
}

interface AnswerOptions {
  /** Keep the previous answer visible while the next key is loading, e.g. when the user turns a page. */
  keepsLast?: boolean;
}

/**
 * Loads the answer for a key, again whenever the key changes, and nothing while it is null. The answer for the previous
 * key is dropped unless `keepsLast` is set.
 */
export function useAnswer<T>(
  key: string | null,
  ask: (signal: AbortSignal) => Promise<T>,
  { keepsLast = false }: AnswerOptions = {},
) {
  const [answered, setAnswered] = useState<Answered<T>>({ key: null, answer: null, hasFailed: false });
  const [tries, setTries] = useState(0);
  const askLatest = useEffectEvent(ask);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `tries` changes to repeat the request.
  useEffect(() => {
    if (key === null) return;
    const waiting = new AbortController();
    const whileWaiting = (settle: (last: Answered<T>) => Answered<T>) =>
      !waiting.signal.aborted && setAnswered(settle);
    whileWaiting((last) => ({ ...last, hasFailed: false }));
    askLatest(waiting.signal).then(
      (answer) => whileWaiting(() => ({ key, answer, hasFailed: false })),
      () =>
        whileWaiting(({ answer, ...last }) => ({
          key,
          answer: last.key === key || keepsLast ? answer : null,
          hasFailed: true,
        })),
    );
    return () => waiting.abort();
  }, [key, tries]);

  const isCurrent = answered.key === key;
  return {
    answer: isCurrent || keepsLast ? answered.answer : null,
    hasFailed: isCurrent && answered.hasFailed,
    retry: () => setTries(tries + 1),
  };
}
