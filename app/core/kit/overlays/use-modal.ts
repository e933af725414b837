import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { placeKeeper } from '#modules/kit/frame/regain-focus';
import { focusFirst, keepTabInside } from '../../dom/tab-stops';

/** The previous or next item. */
export type Step = -1 | 1;

const STEPS: Readonly<Record<string, Step>> = { ArrowLeft: -1, ArrowRight: 1 };

const TEXT_FIELDS = 'textarea, input:not([type="checkbox"], [type="radio"], [type="range"])';

interface Opener {
  control: Element | null;
  /** Moves the focus to an element near the control if the control was removed. */
  keepPlace: () => void;
}

/** For each dialog, the control that had the focus before it opened. */
const openers = new WeakMap<Element, Opener>();

/** Moves the focus into the dialog while it is shown, and back to the previous control afterwards. */
export function useModalFocus(dialog: RefObject<HTMLElement | null>, shown: boolean): void {
  // Read this during the first render: in an effect, a control of the dialog may already have the focus.
  const [opener] = useState(() => ({
    control: document.activeElement,
    keepPlace: placeKeeper(document.body),
  }));

  useLayoutEffect(() => {
    if (!shown || !dialog.current) return;
    // A control in the dialog has taken the focus itself.
    if (dialog.current.contains(document.activeElement)) return;
    // If the user was typing, focus the dialog itself: on its first button, the next key would press it.
    if (opener.control?.matches(TEXT_FIELDS)) dialog.current.focus();
    else focusFirst(dialog.current);
  }, [dialog, shown, opener]);

  // Not a layout effect: only later is it known whether another dialog has taken the focus.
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

/** If the opener was in another dialog that was removed as well, the focus returns to the opener of that dialog. */
function focusOpener(dialog: Element): void {
  const opener = openers.get(dialog);
  if (!opener) return;
  const { control, keepPlace } = opener;
  const goneDialog = control?.isConnected ? null : control?.closest('[aria-modal]');
  if (goneDialog) focusOpener(goneDialog);
  else if (control instanceof HTMLElement) control.focus();
  keepPlace();
}

/** Keeps Tab within the dialog. Arrow keys call `onStep`, except in text fields and choices, which use them. */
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
