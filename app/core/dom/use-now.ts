import { useEffect, useState } from 'react';
import { deviceNow, serviceNow } from '#shared/lib/now';

/**
 * The present moment in milliseconds, anew at every interval while `running`, to count down to a moment that the
 * service has told, and for ages.
 */
export function useServiceNow(running: boolean, everyMs?: number): number {
  return useDeviceNow(running, everyMs) + serviceNow() - deviceNow();
}

/** The same by this device's own clock, for how long something takes here. */
export function useDeviceNow(running: boolean, everyMs = 1000): number {
  const [now, setNow] = useState(() => deviceNow());
  useEffect(() => {
    if (!running) return;
    setNow(deviceNow());
    const timer = setInterval(() => setNow(deviceNow()), everyMs);
    return () => clearInterval(timer);
  }, [running, everyMs]);
  return now;
}
