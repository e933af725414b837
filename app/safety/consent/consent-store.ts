import { taskQueue } from '#shared/lib/task-queue';
import { latestRequest } from '../../core/async/latest-request';
import { createPlayerStore } from '../../core/session/player-store';
import { hasSafetyConsent, isSignedIn, setConsentVersion } from '../../core/session/safety-consent';
import { useToastStore } from '../../core/toasts/toast-store';
import { revokeSafetyConsent, sendSafetyConsent } from './grant-consent';

type Waiter = (agreed: boolean) => void;

interface SafetyConsentStore {
  open: boolean;
  /** The consent is on its way to the service. */
  busy: boolean;
  error: string | null;
  /** Those who go on or turn back with the player's answer. */
  waiters: readonly Waiter[];
  show(): void;
  accept(): Promise<void>;
  decline(): Promise<void>;
}

/** The question for the player's consent, which any screen may bring up. */
export const useSafetyConsentStore = createPlayerStore<SafetyConsentStore>((set, get, ended) => {
  const answers = latestRequest();
  /** The service is told one answer after the other, so that the player's last one stands. */
  const inTurn = taskQueue();

  function close(agreed: boolean): void {
    const { waiters } = get();
    set({ open: false, busy: false, error: null, waiters: [] });
    for (const answer of waiters) answer(agreed);
  }

  // The next player is asked anew, and only when it matters to them.
  ended.addEventListener('abort', () => close(false));

  return {
    open: false,
    busy: false,
    error: null,
    waiters: [],
    show: () => set({ open: true, error: null }),
    async accept() {
      if (get().busy) return;
      set({ busy: true, error: null });
      const isLast = answers.begin();
      const version = await inTurn(sendSafetyConsent);
      if (!isLast()) return;
      if (!version) return set({ busy: false, error: 'Could not save your consent. Please try again.' });
      setConsentVersion(version);
      close(true);
    },
    async decline() {
      const hadAgreed = get().busy;
      answers.begin();
      close(false);
      if (hadAgreed) await inTurn(revokeSafetyConsent);
    },
  };
});

/** For when the service refuses Webcam Play with CAPTURE_CONSENT_REQUIRED. */
export function showSafetyConsent(): void {
  useSafetyConsentStore.getState().show();
}

/** The same, and answers whether the player agreed. */
export function askSafetyConsent(): Promise<boolean> {
  return new Promise((resolve) => {
    useSafetyConsentStore.setState(({ waiters }) => ({ waiters: [...waiters, resolve] }));
    showSafetyConsent();
  });
}

/** Whether the player may go on to Webcam Play; asks for the consent first if need be. */
export async function ensureSafetyConsent(): Promise<boolean> {
  if (hasSafetyConsent()) return true;
  const agreed = await askSafetyConsent();
  if (!agreed && isSignedIn()) {
    useToastStore.getState().push({
      title: 'Webcam Play needs safety capture',
      body: 'Webcam Play requires safety capture consent. You can give consent any time in Settings > Privacy.',
    });
  }
  return agreed;
}
