import { type ConfirmOptions, confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import type { PageFrame } from './page-frame';

/** Asks before something is done, in a dialog that goes with the module. Answers what closes it. */
export function confirmIn(
  { root, listeners }: PageFrame,
  message: unknown,
  options: ConfirmOptions | null,
  onConfirm: () => void,
): () => void {
  const { close } = confirmDialog(root, message, options, onConfirm);
  listeners.add(close);
  return close;
}

export interface Question {
  message: string;
  yes: string;
  /** "Cancel" unless told otherwise. */
  no?: string;
  /** What is done can't be taken back. */
  danger?: boolean;
}

/** Whoever asks something first. Some hosts have a way of their own to ask. */
export interface Asking {
  readonly frame: PageFrame;
  confirm?(message: string, options: ConfirmOptions, onYes: () => void): void;
}

export function askFirst(context: Asking, { message, yes, no, danger }: Question, onYes: () => void): void {
  const { frame, confirm = (...question) => confirmIn(frame, ...question) } = context;
  confirm(message, { confirmLabel: yes, cancelLabel: no, danger }, () => frame.isOpen && onYes());
}
