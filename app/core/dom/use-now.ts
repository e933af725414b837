import { useEffect, useState } from 'react';
import { serviceNow } from '../api/service-time';

/** The present moment in milliseconds, anew at every interval while `running`: for countdowns, and for ages. */
export function useNow(running: boolean, everyMs = 1000): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    if (!running) return;
    setNow(Date.now());
    const timer = setInterval(() => setNow(Date.now()), everyMs);
    return () => clearInterval(timer);
  }, [running, everyMs]);
  return now;
}

/** The same for the service, to count down to a moment that it has told. */
export function useServiceNow(running: boolean, everyMs?: number): number {
  return useNow(running, everyMs) + serviceNow() - Date.now();
}
