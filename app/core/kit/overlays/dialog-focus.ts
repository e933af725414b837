import { focusableSelectors } from '#shared/lib/focus';

function focusable(dialog: HTMLElement): HTMLElement[] {
  return [...dialog.querySelectorAll<HTMLElement>(focusableSelectors)];
}

export function focusFirst(dialog: HTMLElement): void {
  (focusable(dialog)[0] ?? dialog).focus();
}

/** Lets Tab go round within the dialog, also when the control that had the focus is gone. */
export function keepTabInside(event: KeyboardEvent, dialog: HTMLElement): void {
  const shown = focusable(dialog).filter((control) => control.checkVisibility());
  const [first, last] = [shown[0], shown.at(-1)];
  const [edge, opposite] = event.shiftKey ? [first, last] : [last, first];
  const focused = document.activeElement;
  const onAControl = focused !== dialog && dialog.contains(focused);
  if (!opposite || (onAControl && focused !== edge)) return;
  event.preventDefault();
  opposite.focus();
}
