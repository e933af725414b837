/*
 * Switches the cut for one opponent and notes each change in the chat. The state is a single
 * player id in the table store, so cutting a second player replaces the first.
 */
import type { GamePlayer } from '#shared/api/game-state';
import { captureEventFrame } from '../../safety/evidence/capture-session';
import { CameraIcon, CameraOffIcon } from '../hud/device-icons';
import { useIsFeedCut, useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';

/** Hides and mutes the opponent for this player only. */
export function FeedCutToggle({ opponent }: { opponent: Pick<GamePlayer, 'id' | 'displayName'> }) {
  const { id, displayName } = opponent;
  const isCut = useIsFeedCut(opponent);
  function toggle(): void {
    const { addSystemMessage } = useGameStore.getState();
    if (isCut) {
      addSystemMessage(`Feed restored — ${displayName}'s camera is live`);
    } else {
      // Captured before `cutPlayerId` is set below, while the opponent's feed is still uncut.
      // Restoring the feed captures nothing.
      captureEventFrame('cutfeed');
      addSystemMessage(`⚠ Feed cut — ${displayName}'s camera has been disabled`);
    }
    useTableStore.setState({ cutPlayerId: isCut ? null : id });
  }
  return (
    <button
      type="button"
      className={isCut ? 'qlmr-btn qlmr-btn--danger' : 'qlmr-btn'}
      title={isCut ? 'Restore camera feed' : 'Cut camera feed immediately'}
      onClick={toggle}
    >
      {isCut ? <CameraIcon /> : <CameraOffIcon />}
      {isCut ? 'Restore Feed' : 'Cut Feed'}
    </button>
  );
}
