import { onBack } from '#modules/kit/dom/on-back';
import { onLink } from '#modules/kit/dom/on-link';
import type { PageFrame } from './page-frame';
import { type Asking, askFirst } from './questions';

export const LOSES_TEXT = 'Leave without saving? What you typed will be lost.';
export const LOSES_CHOICES = 'Leave without saving? What you changed will be lost.';

/**
 * Shows the question, if there is one, and calls `leave` when it is confirmed. Returns whether there was a question.
 */
export function askToLeave(context: Asking, question: string | null, leave: () => void): boolean {
  if (question) askFirst(context, { message: question, yes: 'Leave', danger: true }, leave);
  return Boolean(question);
}

/**
 * Asks before Back or a link discards unsaved input. `unsaved` returns the question, or null if nothing would be lost.
 * While a form is being sent, the page stays without a question: the outcome isn't known yet.
 */
export function askBeforeLeaving(frame: PageFrame, unsaved: () => string | null): void {
  const answer = (goOn: () => void) => {
    const question = unsaved();
    return frame.isSending || (question !== null && frame.isRunning) || askToLeave({ frame }, question, goOn);
  };
  frame.questions.unshift(unsaved);
  frame.listeners.add(onBack(answer));
  frame.listeners.add(onLink(answer));
}
