/*
 * After each redraw, ends the modals whose dialog has left the frame's root, then opens the
 * overlay dialogs that aren't open yet. The map pairs each dialog with the function that ends its
 * modal; the frame's listeners get a teardown that runs them all.
 */
import { openModal } from '#modules/kit/dom/open-modal';
import { askToLeave, LOSES_TEXT } from './ask-before-leaving';
import { holdsText } from './drafts';
import type { PageFrame } from './page-frame';
import { ownElements } from './page-root';

/**
 * Returns a function to call after each redraw: it opens dialogs that were added and closes those that were removed.
 */
export function followDialogs(frame: PageFrame): () => void {
  const { root, listeners } = frame;
  const open = new Map<HTMLDialogElement, () => void>();
  listeners.add(() => {
    for (const end of open.values()) end();
  });
  return () => {
    for (const [dialog, end] of open) {
      if (root.contains(dialog)) continue;
      open.delete(dialog);
      end();
    }
    for (const dialog of ownElements<HTMLDialogElement>(root, 'dialog.qlmr-overlay:not([open])')) {
      // Clicks the dialog's own button, so its usual handler runs; the modal ends once a redraw
      // drops the dialog.
      const close = () =>
        dialog.querySelector<HTMLElement>('.qlmr-overlay__close, [data-dismisses]')?.click();
      const dismiss = () => {
        if (!askToLeave({ frame }, holdsText(root, dialog) ? LOSES_TEXT : null, close)) close();
      };
      open.set(dialog, openModal(dialog, dismiss));
    }
  };
}
