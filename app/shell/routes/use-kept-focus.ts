import { useEffect } from 'react';
import { placeKeeper } from '#modules/kit/frame/regain-focus';

/** The code that removed the control has this much time to move the focus itself. */
const GRACE_MS = 100;

/**
 * When the focused control is removed, moves the focus to the element around it. Otherwise keyboard users would start
 * again at the top of the page.
 */
export function useKeptFocus(): void {
  useEffect(() => {
    let focused: Element | null = null;
    let keepPlace = () => {};
    const remember = ({ target }: FocusEvent) => {
      focused = target instanceof Element ? target : null;
      keepPlace = placeKeeper(document.body);
    };
    const lead = () => {
      if (!focused || focused.isConnected) return;
      focused = null;
      setTimeout(keepPlace, GRACE_MS);
    };
    const changes = new MutationObserver(lead);
    changes.observe(document.body, { childList: true, subtree: true });
    document.addEventListener('focusin', remember);
    return () => {
      changes.disconnect();
      document.removeEventListener('focusin', remember);
    };
  }, []);
}
