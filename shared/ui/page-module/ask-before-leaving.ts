import { onBack } from '#shared/ui/dom/on-back';
import { onLink } from '#shared/ui/dom/on-link';
import { confirmDialog } from '#shared/ui/kit/confirm-dialog';
import type { PageFrame } from './page-frame';

/**
 * Asks before Back or a link leaves something unsaved behind. `unsaved` answers the question, or null when nothing would
 * be lost.
 */
export function askBeforeLeaving({ root, listeners }: PageFrame, unsaved: () => string | null): void {
  const answer = (goOn: () => void) => {
    const question = unsaved();
    if (!question) return false;
    const dialog = confirmDialog(root, question, { danger: true, confirmLabel: 'Leave' }, goOn);
    listeners.add(() => dialog.close());
    return true;
  };
  listeners.add(onBack(answer));
  listeners.add(onLink(answer));
}
