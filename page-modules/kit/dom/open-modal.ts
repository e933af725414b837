import { onBack } from './on-back';

/** The dialogs that stand above the page, the latest last. */
const opened: HTMLDialogElement[] = [];

/**
 * Shows a dialog above everything else, whatever it stands in. Escape, Back and a press beside its panel dismiss it,
 * the press only unless it is marked as kept.
 * The answered function ends that, and gives the focus back to where it was.
 */
export function openModal(dialog: HTMLDialogElement, dismiss: () => void): () => void {
  const opener = document.activeElement;
  const onKeyDown = (event: KeyboardEvent) => {
    // What it stood in may have gone without a word.
    if (!dialog.isConnected) return dismiss();
    if (event.key !== 'Escape' || opened.at(-1) !== dialog) return;
    // What stands below must not close along.
    event.preventDefault();
    event.stopImmediatePropagation();
    dismiss();
  };
  const onMouseDown = (event: MouseEvent) => {
    if (event.target !== dialog || dialog.hasAttribute('data-kept')) return;
    // The browser would take the focus away from where the dialog gives it back to.
    event.preventDefault();
    dismiss();
  };
  const stopBack = onBack(() => {
    const isThere = dialog.isConnected;
    dismiss();
    return isThere;
  });
  dialog.showModal();
  opened.push(dialog);
  document.addEventListener('keydown', onKeyDown, true);
  dialog.addEventListener('mousedown', onMouseDown);
  return () => {
    opened.splice(opened.indexOf(dialog), 1);
    stopBack();
    document.removeEventListener('keydown', onKeyDown, true);
    dialog.removeEventListener('mousedown', onMouseDown);
    dialog.close();
    const focused = document.activeElement;
    const isLost = !focused || focused === document.body || dialog.contains(focused);
    if (isLost && opener instanceof HTMLElement) opener.focus();
  };
}
