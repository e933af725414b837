import type { GamePlayer } from '#shared/api/game-state';
import { captureEventFrame } from '../../safety/evidence/capture-session';
import { CameraIcon, CameraOffIcon } from '../hud/device-icons';
import { useGameStore } from '../session/game-store';
import { useFeedCut } from './feed-cut';

/** Takes the opponent out of sight and hearing at once, for this player alone. */
export function FeedCutToggle({ opponent }: { opponent: Pick<GamePlayer, 'id' | 'displayName'> }) {
  const isCut = useFeedCut(({ cutPlayerId }) => cutPlayerId === opponent.id);
  function toggle(): void {
    const { addSystemMessage } = useGameStore.getState();
    if (isCut) {
      addSystemMessage(`Feed restored — ${opponent.displayName}'s camera is live`);
    } else {
      captureEventFrame('cutfeed');
      addSystemMessage(`⚠ Feed cut — ${opponent.displayName}'s camera has been disabled`);
    }
    useFeedCut.setState({ cutPlayerId: isCut ? null : opponent.id });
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
