import { useEffect } from 'react';
import { placeKeeper } from '#modules/kit/frame/regain-focus';

/** So long whatever took the control away may take to lead the focus on itself. */
const GRACE_MS = 100;

/** When a control goes that has the focus, the part of the page that it stood in has it: whoever uses keys goes on there. */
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
