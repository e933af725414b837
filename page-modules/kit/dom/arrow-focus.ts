import { wrapIndex } from '#shared/lib/lists';

const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** The enabled controls of a group that match the selector. */
export function usableControls(group: HTMLElement, selector: string): HTMLElement[] {
  const controls = [...group.querySelectorAll<HTMLElement>(selector)];
  return controls.filter((control) => !control.matches(':disabled, [aria-disabled="true"]'));
}

/** The fields that React's keyboard events and native ones have in common. */
export interface KeyInGroup {
  key: string;
  currentTarget: HTMLElement;
  preventDefault(): void;
}

/**
 * Moves the focus among the controls of a group that match the selector: arrow keys wrap around, Home and End jump to
 * the ends. Returns the control that is focused now, for groups in which moving also selects.
 */
export function moveFocus(event: KeyInGroup, selector: string): HTMLElement | null {
  const controls = usableControls(event.currentTarget, selector);
  const current = controls.findIndex((control) => control.contains(document.activeElement));
  const next = nextIndex(event.key, current, controls.length);
  const control = next === null ? undefined : controls[next];
  if (!control) return null;
  event.preventDefault();
  control.focus();
  return control;
}

function nextIndex(key: string, current: number, count: number): number | null {
  if (key === 'Home') return 0;
  if (key === 'End') return count - 1;
  const step = STEPS[key];
  if (step === undefined || count === 0) return null;
  // If none of them has the focus, forward goes to the first and back to the last.
  return current === -1 ? (step > 0 ? 0 : count - 1) : wrapIndex(current, count, step);
}
