import { onBack } from '#shared/ui/dom/on-back';
import { onLink } from '#shared/ui/dom/on-link';
import { confirmIn } from './confirm-in';
import type { PageFrame } from './page-frame';

export const LOSES_TEXT = 'Leave without saving? What you typed will be lost.';
export const LOSES_CHOICES = 'Leave without saving? What you changed will be lost.';

/** Puts the question, if there is one, and calls `leave` on a yes. Answers whether there was one. */
export function askToLeave(frame: PageFrame, question: string | null, leave: () => void): boolean {
  if (question) confirmIn(frame, question, { danger: true, confirmLabel: 'Leave' }, leave);
  return Boolean(question);
}

/**
 * Asks before Back or a link leaves something unsaved behind. `unsaved` answers the question, or null when nothing would
 * be lost. While it is being saved nobody can tell yet, and the page stays.
 */
export function askBeforeLeaving(frame: PageFrame, unsaved: () => string | null): void {
  const answer = (goOn: () => void) => {
    const question = unsaved();
    return frame.isSending || (question !== null && frame.isRunning) || askToLeave(frame, question, goOn);
  };
  frame.questions.unshift(unsaved);
  frame.listeners.add(onBack(answer));
  frame.listeners.add(onLink(answer));
}
