import { ownElements } from './page-root';

/**
 * Returns a wrapper for redraws that moves the focus afterwards: to a new element with `autofocus`, such as the first
 * field of a form that was just opened, or to the element with the same id as a focused one that was replaced.
 */
export function focusLeader(root: HTMLElement): (draw: () => void) => void {
  const known = new WeakSet<Element>();
  return (draw) => {
    const focused = root.contains(document.activeElement) ? document.activeElement : null;
    draw();
    // Skip closed dialogs: `openModal` first has to remember the focused element, and then focuses the dialog itself.
    const newcomers = ownElements(root, '[autofocus]').filter(
      (field) => !known.has(field) && !field.closest('dialog:not([open])'),
    );
    for (const field of newcomers) known.add(field);
    const heir = focused?.id && !focused.isConnected ? document.getElementById(focused.id) : null;
    (newcomers[0] ?? heir)?.focus();
  };
}
