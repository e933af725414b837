import { onBack } from './on-back';

/** The open dialogs, topmost last. */
const opened: HTMLDialogElement[] = [];

/**
 * Opens a dialog in the browser's top layer. Escape, Back and a press on the backdrop call `dismiss`; with `data-kept`
 * the backdrop doesn't. Returns a function that closes the dialog and restores the focus.
 */
export function openModal(dialog: HTMLDialogElement, dismiss: () => void): () => void {
  const opener = document.activeElement;
  const onKeyDown = (event: KeyboardEvent) => {
    // The dialog's parent may have been removed from the page without closing it.
    if (!dialog.isConnected) return dismiss();
    if (event.key !== 'Escape' || opened.at(-1) !== dialog) return;
    // Keep the key from closing a dialog or menu below, too.
    event.preventDefault();
    event.stopImmediatePropagation();
    dismiss();
  };
  const onMouseDown = (event: MouseEvent) => {
    if (event.target !== dialog || dialog.hasAttribute('data-kept')) return;
    // Otherwise the browser moves the focus after `dismiss` has restored it.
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
