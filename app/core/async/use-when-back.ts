import { useEffect, useEffectEvent } from 'react';
import { handleEvents } from '../realtime/handle-events';
import { getSocket } from '../realtime/socket';

const PAUSE_MS = 20_000;

/**
 * Tries again what has failed for as long as the component is there: as soon as the connection is back, and now and
 * then, as the service can fail while it stands.
 */
export function useWhenBack(tryAgain: () => void): void {
  const latest = useEffectEvent(tryAgain);
  useEffect(() => {
    const stopListening = handleEvents(getSocket(), { connect: () => latest() });
    const timer = setInterval(() => {
      if (document.visibilityState === 'visible') latest();
    }, PAUSE_MS);
    return () => {
      stopListening();
      clearInterval(timer);
    };
  }, []);
}
