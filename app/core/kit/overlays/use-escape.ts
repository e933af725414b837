import { useDismiss } from '../../dom/use-dismiss';

const page = { current: document.body };

/** Escape for layers that judge presses themselves: for them, every press is inside the page. */
export function useEscape(active: boolean, dismiss: () => void): void {
  useDismiss(page, active, dismiss);
}
