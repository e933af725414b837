import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import { focusFirst, keepTabInside } from './dialog-focus';

/** One item back or forth in a sequence. */
export type Step = -1 | 1;

const STEPS: Readonly<Record<string, Step>> = { ArrowLeft: -1, ArrowRight: 1 };

/** Holds the focus in the dialog while it is shown, and gives it back to where it was. */
export function useModalFocus(dialog: RefObject<HTMLElement | null>, shown: boolean): void {
  // Read while drawing, before a control of the dialog can have taken the focus.
  const [opener] = useState(() => document.activeElement);
  useLayoutEffect(() => {
    if (!shown || !dialog.current) return;
    focusFirst(dialog.current);
    return () => {
      if (opener instanceof HTMLElement) opener.focus();
    };
  }, [dialog, shown, opener]);
}

/** Tab goes round in the dialog; the arrows step, except where they move a caret or a choice. */
export function useModalKeys(
  dialog: RefObject<HTMLElement | null>,
  shown: boolean,
  onStep?: (step: Step) => void,
): void {
  useEffect(() => {
    if (!shown) return;
    const onKeyDown = (event: KeyboardEvent) => {
      if (!dialog.current || event.defaultPrevented || isOfAnotherLayer(event, dialog.current)) return;
      if (event.key === 'Tab') keepTabInside(event, dialog.current);
      else stepByArrow(event, onStep);
    };
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, [dialog, shown, onStep]);
}

/** A menu or another dialog above this one keeps its keys to itself. */
function isOfAnotherLayer({ target }: KeyboardEvent, dialog: HTMLElement): boolean {
  const layer = target instanceof Element && target.closest('[role="dialog"], [role="menu"]');
  return Boolean(layer) && layer !== dialog;
}

function stepByArrow(event: KeyboardEvent, onStep?: (step: Step) => void): void {
  const step = STEPS[event.key];
  const inField = event.target instanceof Element && event.target.matches('input, textarea, select');
  if (!step || !onStep || inField) return;
  event.preventDefault();
  onStep(step);
}
