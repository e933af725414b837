import { type ConfirmOptions, confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { kept } from './kept';
import type { PageFrame } from './page-frame';

const openQuestions = kept((_: PageFrame) => new Set<() => void>());

/**
 * Closes the open questions of a frame. Call it when the module navigates: the host may do that under an open question,
 * and a late "yes" would act on the page that was left.
 */
export function dropQuestions(frame: PageFrame): void {
  for (const close of openQuestions(frame)) close();
  openQuestions(frame).clear();
}

/** Shows a confirmation dialog that closes with the module. Returns a function that closes it. */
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
  /** "Cancel" by default. */
  no?: string;
  /** Set for actions that can't be undone. */
  danger?: boolean;
}

/** The context of a question. Hosts may provide their own `confirm`. */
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
