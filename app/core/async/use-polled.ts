import { useEffect, useRef, useState } from 'react';
import { startPolling } from './polling';

interface Polled<T> {
  /** Null until the first answer. */
  value: T | null;
  /** The last request failed, and there is no earlier answer to show. */
  hasFailed: boolean;
}

/** Repeats a request at every interval while the component is mounted. If it returns null, the previous value stays. */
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
