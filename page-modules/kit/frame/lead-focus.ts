import { ownElements } from './page-root';

/**
 * Draws, and leads the focus on from what has gone: to what is drawn with `autofocus`, as the first field of a form that
 * was opened, or else to what has taken the old id.
 */
export function focusLeader(root: HTMLElement): (draw: () => void) => void {
  const known = new WeakSet<Element>();
  return (draw) => {
    const focused = root.contains(document.activeElement) ? document.activeElement : null;
    draw();
    // A dialog focuses its own once it is opened, and remembers first where the focus was.
    const newcomers = ownElements(root, '[autofocus]').filter(
      (field) => !known.has(field) && !field.closest('dialog:not([open])'),
    );
    for (const field of newcomers) known.add(field);
    const heir = focused?.id && !focused.isConnected ? document.getElementById(focused.id) : null;
    (newcomers[0] ?? heir)?.focus();
  };
}
