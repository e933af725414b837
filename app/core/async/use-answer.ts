import { useEffect, useEffectEvent, useState } from 'react';

interface Answered<T> {
  /** The question that was answered last, or is being asked again. */
  key: string | null;
  answer: T | null;
  hasFailed: boolean;
}

interface AnswerOptions {
  /** Whether the answer to the last question stays until the next one comes, as when a page is turned. */
  keepsLast?: boolean;
}

/**
 * The answer to the question that the key stands for, which is asked anew whenever that changes, and not at all
 * without one. Nothing is left of another question's answer.
 */
export function useAnswer<T>(
  key: string | null,
  ask: (signal: AbortSignal) => Promise<T>,
  { keepsLast = false }: AnswerOptions = {},
) {
  const [answered, setAnswered] = useState<Answered<T>>({ key: null, answer: null, hasFailed: false });
  const [tries, setTries] = useState(0);
  const askLatest = useEffectEvent(ask);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another try asks the same again.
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
