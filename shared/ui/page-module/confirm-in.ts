import { type ConfirmOptions, confirmDialog } from '#shared/ui/kit/confirm-dialog';
import type { PageFrame } from './page-frame';

/** Asks before something is done, in a dialog that goes with the module. */
export function confirmIn(
  { root, listeners }: PageFrame,
  message: unknown,
  options: ConfirmOptions | null,
  onConfirm: () => void,
): void {
  listeners.add(confirmDialog(root, message, options, onConfirm).close);
}
