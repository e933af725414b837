import { useEffect, useRef, useState } from 'react';
import { hasSafetyConsent, onSessionChange } from '../../core/session/safety-consent';
import { useSafetyConsentStore } from '../../safety/consent/consent-store';

/**
 * Whether to show that the safety consent is missing: after a search was refused because of it, until the player gives
 * it.
 */
export function useMissingConsent() {
  const [isMissing, setMissing] = useState(false);
  const wasAsked = useRef(false);
  useEffect(() => onSessionChange(() => hasSafetyConsent() && setMissing(false)), []);
  useEffect(
    () =>
      useSafetyConsentStore.subscribe(({ open }, before) => {
        if (!before.open || open || !wasAsked.current) return;
        wasAsked.current = false;
        setMissing(!hasSafetyConsent());
      }),
    [],
  );
  return {
    isMissing,
    granted: () => setMissing(false),
    async during(join: () => Promise<void>): Promise<void> {
      wasAsked.current = !hasSafetyConsent();
      await join().finally(() => {
        if (!useSafetyConsentStore.getState().open) wasAsked.current = false;
      });
    },
  };
}
