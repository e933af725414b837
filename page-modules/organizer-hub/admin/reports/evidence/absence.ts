import { MINUTE_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';

const EVIDENCE_IDLE_LOCK_MS = 15 * MINUTE_MS;
const EVIDENCE_HIDDEN_LOCK_MS = MINUTE_MS;

const SIGNS_OF_LIFE = ['click', 'keydown', 'pointerdown', 'pointermove', 'touchstart', 'scroll'] as const;

/**
 * Calls `onAbsence` after a long time without input in the matching element, or when the page becomes visible again
 * after being hidden for long: somebody else may be at the computer by then. Returns a function that stops it.
 */
export function watchForAbsence(
  root: HTMLElement,
  selector: string,
  onAbsence: (why: 'idle' | 'hidden') => void,
): () => void {
  let timer: ReturnType<typeof setTimeout>;
  let hiddenSince = document.visibilityState === 'hidden' ? deviceNow() : null;

  function isHere(): void {
    clearTimeout(timer);
    timer = setTimeout(() => onAbsence('idle'), EVIDENCE_IDLE_LOCK_MS);
  }

  function notice({ target }: Event): void {
    if (target instanceof Element && target.closest(selector)) isHere();
  }

  function turn(): void {
    if (document.visibilityState === 'hidden') {
      hiddenSince ??= deviceNow();
      return;
    }
    const wasLong = hiddenSince !== null && deviceNow() - hiddenSince >= EVIDENCE_HIDDEN_LOCK_MS;
    hiddenSince = null;
    if (wasLong) onAbsence('hidden');
  }

  isHere();
  for (const type of SIGNS_OF_LIFE) root.addEventListener(type, notice, { capture: true, passive: true });
  document.addEventListener('visibilitychange', turn);
  return () => {
    clearTimeout(timer);
    for (const type of SIGNS_OF_LIFE) root.removeEventListener(type, notice, { capture: true });
    document.removeEventListener('visibilitychange', turn);
  };
}
