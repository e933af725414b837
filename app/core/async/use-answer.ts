import { useEffect, useEffectEvent, useState } from 'react';

/**
 * The answer to the latest question, which is asked anew whenever its key changes, and not at all
 * without one. The last answer stays until the next one comes.
 */
export function useAnswer<T>(key: string | null, ask: (signal: AbortSignal) => Promise<T>) {
  const [answer, setAnswer] = useState<T | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [tries, setTries] = useState(0);
  const askLatest = useEffectEvent(ask);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another try asks the same again.
  useEffect(() => {
    if (key === null) return;
    const waiting = new AbortController();
    const whileWaiting = (settle: () => void) => !waiting.signal.aborted && settle();
    setFailed(false);
    askLatest(waiting.signal).then(
      (next) => whileWaiting(() => setAnswer(next)),
      () => whileWaiting(() => setFailed(true)),
    );
    return () => waiting.abort();
  }, [key, tries]);

  return { answer, hasFailed, retry: () => setTries(tries + 1) };
}
