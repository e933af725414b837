import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { placeKeeper } from '#modules/kit/frame/regain-focus';
import { focusFirst, keepTabInside } from '../../dom/tab-stops';

/** One item back or forth in a sequence. */
export type Step = -1 | 1;

const STEPS: Readonly<Record<string, Step>> = { ArrowLeft: -1, ArrowRight: 1 };

const TEXT_FIELDS = 'textarea, input:not([type="checkbox"], [type="radio"], [type="range"])';

interface Opener {
  control: Element | null;
  /** Leads the focus near it when it has gone. */
  keepPlace: () => void;
}

/** Where the focus was before each dialog. */
const openers = new WeakMap<Element, Opener>();

/** Moves the focus into the dialog while it is shown, and then back to where it was. */
export function useModalFocus(dialog: RefObject<HTMLElement | null>, shown: boolean): void {
  // Read while drawing, before a control of the dialog can have taken the focus.
  const [opener] = useState(() => ({
    control: document.activeElement,
    keepPlace: placeKeeper(document.body),
  }));

  useLayoutEffect(() => {
    if (!shown || !dialog.current) return;
    // One of its controls has taken it already.
    if (dialog.current.contains(document.activeElement)) return;
    // The next key of somebody who is writing must not press the first button.
    if (opener.control?.matches(TEXT_FIELDS)) dialog.current.focus();
    else focusFirst(dialog.current);
  }, [dialog, shown, opener]);

  // Not in the layout phase: by now it shows whether another dialog has taken the focus over.
  useEffect(() => {
    const element = dialog.current;
    if (!shown || !element) return;
    openers.set(element, opener);
    return () => {
      const focused = document.activeElement;
      if (focused === document.body || element.contains(focused)) focusOpener(element);
    };
  }, [dialog, shown, opener]);
}

/** A dialog that was opened from another one, which is gone as well, leads back to where that one was opened. */
function focusOpener(dialog: Element): void {
  const opener = openers.get(dialog);
  if (!opener) return;
  const { control, keepPlace } = opener;
  const goneDialog = control?.isConnected ? null : control?.closest('[aria-modal]');
  if (goneDialog) focusOpener(goneDialog);
  else if (control instanceof HTMLElement) control.focus();
  keepPlace();
}

/** Tab goes round in the dialog; the arrows step, except where they move a caret or a choice. */
export function useModalKeys(
  dialog: RefObject<HTMLElement | null>,
  shown: boolean,
  onStep?: (step: Step) => void,
): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (event.defaultPrevented || !dialog.current || !isOnTop(dialog.current)) return;
    if (event.key === 'Tab') keepTabInside(event, dialog.current);
    else stepByArrow(event, onStep);
  });
  useEffect(() => {
    if (!shown) return;
    const listener = (event: KeyboardEvent) => onKeyDown(event);
    document.addEventListener('keydown', listener);
    return () => document.removeEventListener('keydown', listener);
  }, [shown]);
}

function isOnTop(dialog: HTMLElement): boolean {
  const shownDialogs = document.querySelectorAll('.qlmr-overlay:not([inert])');
  return [...shownDialogs].at(-1)?.contains(dialog) ?? false;
}

function stepByArrow(event: KeyboardEvent, onStep?: (step: Step) => void): void {
  const step = STEPS[event.key];
  const hasOtherUse =
    event.target instanceof Element && event.target.closest('input, textarea, select, [role="menu"]');
  if (!step || !onStep || hasOtherUse) return;
  event.preventDefault();
  onStep(step);
}
