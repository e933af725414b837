/*
 * Asks the browser for the device's location when told to, and holds the coordinates with a
 * status. A failed attempt changes only the status, so coordinates found earlier stay until
 * `forget` clears them.
 */
import { useState } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import type { AreaCenter } from '../../play/arena/local-area';

/**
 * In milliseconds, as the browser's timeout option expects; when it runs out, the status becomes
 * "error".
 */
const PATIENCE_MS = 10 * SECOND_MS;

/** The location of this device; null until `locate` is called and succeeds. */
export function usePosition() {
  const [coords, setCoords] = useState<AreaCenter | null>(null);
  const [status, setStatus] = useState<'idle' | 'locating' | 'error'>('idle');

  function locate() {
    if (!('geolocation' in navigator)) return setStatus('error');
    setStatus('locating');
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => {
        setCoords({ lat: latitude, lng: longitude });
        setStatus('idle');
      },
      () => setStatus('error'),
      { timeout: PATIENCE_MS },
    );
  }
  function forget() {
    setCoords(null);
    setStatus('idle');
  }
  return { coords, status, locate, forget };
}
