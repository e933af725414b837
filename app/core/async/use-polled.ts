import { useEffect, useRef, useState } from 'react';
import { startPolling } from './polling';

interface Polled<T> {
  /** Null until the first answer that brought something. */
  value: T | null;
  /** The first answer is in, whatever it was. */
  isSettled: boolean;
}

/** What the service tells again and again while the screen is there. An answer of null leaves what is known. */
export function usePolled<T>(request: () => Promise<T | null>, intervalMs: number): Polled<T> {
  const [polled, setPolled] = useState<Polled<T>>({ value: null, isSettled: false });
  const latest = useRef(request);
  latest.current = request;

  useEffect(() => {
    let isGone = false;
    const stop = startPolling(async () => {
      const value = await latest.current();
      if (!isGone) setPolled((before) => ({ value: value ?? before.value, isSettled: true }));
    }, intervalMs);
    return () => {
      isGone = true;
      stop();
    };
  }, [intervalMs]);
  return polled;
}
