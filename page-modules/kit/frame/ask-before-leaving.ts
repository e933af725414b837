import { onBack } from '#modules/kit/dom/on-back';
import { onLink } from '#modules/kit/dom/on-link';
import type { PageFrame } from './page-frame';
import { type Asking, askFirst } from './questions';

export const LOSES_TEXT = 'Leave without saving? What you typed will be lost.';
export const LOSES_CHOICES = 'Leave without saving? What you changed will be lost.';

/** Puts the question, if there is one, and calls `leave` on a yes. Answers whether there was one. */
export function askToLeave(context: Asking, question: string | null, leave: () => void): boolean {
  if (question) askFirst(context, { message: question, yes: 'Leave', danger: true }, leave);
  return Boolean(question);
}

/**
 * Asks before Back or a link leaves something unsaved behind. `unsaved` answers the question, or null when nothing would
 * be lost. While it is being saved nobody can tell yet, and the page stays.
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
