/*
 * Words the confirmation for leaving a match according to what leaving costs, and reports the
 * answer through `onLeave` or `onStay`. It neither leaves nor closes itself: the parent does both.
 */
import { LIVE_GAME_RECONNECT_MINUTES } from '#shared/api/live-game';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';

interface LeaveMatchDialogProps {
  /** Spectators and eliminated players can leave without forfeiting. */
  isWatching?: boolean;
  /**
   * Called on confirmation only; cancelling calls `onStay`.
   */
  onLeave: () => void;
  onStay: () => void;
}

/**
 * Used unless `isWatching` is set, so a caller that omits it gives the warning about forfeiting.
 */
const FOR_PLAYERS = `You can rejoin from the banner within ${LIVE_GAME_RECONNECT_MINUTES} minutes. After that you forfeit.`;
const FOR_WATCHERS = 'The players go on without you. You can rejoin from the banner while they play.';

/** Asks for confirmation before leaving a running match. */
export function LeaveMatchDialog({ isWatching = false, onLeave, onStay }: LeaveMatchDialogProps) {
  return (
    <ConfirmDialog
      title="Leave the match?"
      message={isWatching ? FOR_WATCHERS : FOR_PLAYERS}
      confirmLabel="Leave"
      cancelLabel="Stay"
      onConfirm={onLeave}
      onCancel={onStay}
    />
  );
}
