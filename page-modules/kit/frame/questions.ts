import { type ConfirmOptions, confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { kept } from './kept';
import type { PageFrame } from './page-frame';

const openQuestions = kept((_: PageFrame) => new Set<() => void>());

/**
 * Closes the questions that are open in a frame. To be called when it goes on to another place: a host may lead it there
 * under an open question, and a yes would then still do something to what was left.
 */
export function dropQuestions(frame: PageFrame): void {
  for (const close of openQuestions(frame)) close();
  openQuestions(frame).clear();
}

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
  const { frame } = context;
  const confirm: typeof context.confirm =
    context.confirm ?? ((...question) => void openQuestions(frame).add(confirmIn(frame, ...question)));
  confirm(message, { confirmLabel: yes, cancelLabel: no, danger }, () => frame.isOpen && onYes());
}
