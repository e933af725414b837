/*
 * Confirms and carries out the removal of a pack, staying open with a message if it fails.
 */
import { useTask } from '../../../core/async/use-task';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { usePackStore } from '../../packs/pack-store';

interface UninstallPackDialogProps {
  pack: { id: string; name: string };
  onClose: () => void;
}

/** Asks for confirmation and removes the pack from this computer. */
export function UninstallPackDialog({ pack: { id, name }, onClose }: UninstallPackDialogProps) {
  const { isBusy, error, run } = useTask('');
  const uninstall = async () => {
    const { deletePack } = usePackStore.getState();
    // Replaces the store's error by one that names the pack. It is thrown again so that the task
    // fails and the closing below is skipped.
    await deletePack(id).catch(() => {
      throw new Error(`Could not uninstall ${name}.`);
    });
    // Reached only after a successful removal.
    onClose();
  };
  return (
    <ConfirmDialog
      title={`Uninstall ${name}?`}
      message={`This will remove ${name} from your installed games. You can re-download it from the Game Library at any time.`}
      confirmLabel="Uninstall"
      busy={isBusy}
      error={error}
      onConfirm={() => void run(uninstall)}
      onCancel={onClose}
    />
  );
}
