import { useEffect, useRef, useState } from 'react';
import { startPolling } from './polling';

interface Polled<T> {
  /** Null until the first answer that brought something. */
  value: T | null;
  /** Nothing has come yet, and the last request failed. */
  hasFailed: boolean;
}

/** What the service tells while the screen is there, again at every interval. An answer of null leaves what is known. */
export function usePolled<T>(request: () => Promise<T | null>, intervalMs: number) {
  const [polled, setPolled] = useState<Polled<T>>({ value: null, hasFailed: false });
  const latest = useRef(request);
  latest.current = request;
  const askNow = useRef(() => {});

  useEffect(() => {
    let isGone = false;
    askNow.current = async () => {
      const answer = await latest.current();
      if (isGone) return;
      setPolled((before) => {
        const value = answer ?? before.value;
        return { value, hasFailed: value === null };
      });
    };
    const stopPolling = startPolling(askNow.current, intervalMs);
    return () => {
      isGone = true;
      stopPolling();
    };
  }, [intervalMs]);
  return { ...polled, retry: () => askNow.current() };
}
