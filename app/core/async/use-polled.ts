import { useEffect, useRef, useState } from 'react';
import { handleEvents } from '../realtime/handle-events';
import { getSocket } from '../realtime/socket';
import { startPolling } from './polling';

interface Polled<T> {
  /** Null until the first answer that brought something. */
  value: T | null;
  /** The first answer is in, whatever it was. */
  isSettled: boolean;
}

interface Polling<T> extends Polled<T> {
  /** Nothing has come yet, and the last request failed. */
  hasFailed: boolean;
  retry: () => void;
}

/**
 * What the service tells while the screen is there: again at every interval, or once without one. An answer of null
 * leaves what is known, and the question is put again as soon as the connection is back.
 */
export function usePolled<T>(request: () => Promise<T | null>, intervalMs?: number): Polling<T> {
  const [polled, setPolled] = useState<Polled<T>>({ value: null, isSettled: false });
  const latest = useRef(request);
  latest.current = request;
  const askNow = useRef(() => {});

  useEffect(() => {
    let isGone = false;
    let hasFailed = false;
    const ask = async () => {
      const value = await latest.current();
      hasFailed = value === null;
      if (!isGone) setPolled((before) => ({ value: value ?? before.value, isSettled: true }));
    };
    askNow.current = () => void ask();
    const stopListening = handleEvents(getSocket(), { connect: () => void (hasFailed && ask()) });
    const stopPolling = intervalMs === undefined ? void ask() : startPolling(ask, intervalMs);
    return () => {
      isGone = true;
      stopListening();
      stopPolling?.();
    };
  }, [intervalMs]);
  return {
    ...polled,
    hasFailed: polled.isSettled && polled.value === null,
    retry: () => askNow.current(),
  };
}
