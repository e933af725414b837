import { LIVE_GAME_RECONNECT_MINUTES } from '#shared/api/live-game';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';

/** Asks before a match is left that still runs. */
export function LeaveMatchDialog({ onLeave, onStay }: { onLeave: () => void; onStay: () => void }) {
  return (
    <ConfirmDialog
      title="Leave the match?"
      message={`You can rejoin from the banner within ${LIVE_GAME_RECONNECT_MINUTES} minutes. After that you forfeit.`}
      confirmLabel="Leave"
      cancelLabel="Stay"
      onConfirm={onLeave}
      onCancel={onStay}
    />
  );
}
