import { taskQueue } from '#shared/lib/task-queue';
import { latestRequest } from '../../core/async/latest-request';
import { createPlayerStore } from '../../core/session/player-store';
import { hasSafetyConsent, isSignedIn, setConsentVersion } from '../../core/session/safety-consent';
import { useToastStore } from '../../core/toasts/toast-store';
import { revokeSafetyConsent, sendSafetyConsent } from './grant-consent';

type Waiter = (agreed: boolean) => void;

interface SafetyConsentStore {
  open: boolean;
  /** The request is running. */
  busy: boolean;
  error: string | null;
  /** The callers of `askSafetyConsent` that wait for the player's answer. */
  waiters: readonly Waiter[];
  show(): void;
  accept(): Promise<void>;
  decline(): Promise<void>;
}

/** The dialog that asks for the consent to safety captures. Any screen can open it. */
export const useSafetyConsentStore = createPlayerStore<SafetyConsentStore>((set, get, ended) => {
  const answers = latestRequest();
  /**
   * Requests are sent one after the other, so that the player's last answer is also the last one that the service gets.
   */
  const inTurn = taskQueue();

  function close(agreed: boolean): void {
    const { waiters } = get();
    set({ open: false, busy: false, error: null, waiters: [] });
    for (const answer of waiters) answer(agreed);
  }

  // If the session ends, close the dialog: the next player must be asked again, if at all.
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

/** Call this when the service refuses webcam play with CAPTURE_CONSENT_REQUIRED. */
export function showSafetyConsent(): void {
  useSafetyConsentStore.getState().show();
}

/** Opens the dialog and resolves to whether the player agreed. */
export function askSafetyConsent(): Promise<boolean> {
  return new Promise((resolve) => {
    useSafetyConsentStore.setState(({ waiters }) => ({ waiters: [...waiters, resolve] }));
    showSafetyConsent();
  });
}

/** Whether the player has given the consent that webcam play requires. Asks for it if necessary. */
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
