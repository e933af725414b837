import { useEffect, useState } from 'react';
import { deviceNow, serviceNow } from '#shared/lib/now';

/**
 * The service's time in milliseconds, updated at every interval while `running`. For countdowns to a time from the
 * service and for the age of records.
 */
export function useServiceNow(running: boolean, everyMs?: number): number {
  return useDeviceNow(running, everyMs) + serviceNow() - deviceNow();
}

/** The same by the device's clock. Only for durations that are measured on this device. */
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
