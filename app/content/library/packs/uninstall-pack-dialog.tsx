import { useState } from 'react';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { usePackStore } from '../../packs/pack-store';

interface UninstallPackDialogProps {
  pack: { id: string; name: string };
  onClose: () => void;
}

/** Removes the pack from this computer if the player means it. */
export function UninstallPackDialog({ pack: { id, name }, onClose }: UninstallPackDialogProps) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const uninstall = async () => {
    setBusy(true);
    setError(null);
    try {
      await usePackStore.getState().deletePack(id);
      onClose();
    } catch {
      setError(`Could not uninstall ${name}.`);
      setBusy(false);
    }
  };
  return (
    <ConfirmDialog
      title={`Uninstall ${name}?`}
      message={`This will remove ${name} from your installed games. You can re-download it from the Game Library at any time.`}
      confirmLabel="Uninstall"
      busy={isBusy}
      error={error}
      onConfirm={uninstall}
      onCancel={onClose}
    />
  );
}
