import { captureEventFrame } from '../../safety/evidence/capture-session';
import { CameraIcon, CameraOffIcon } from '../hud/device-icons';
import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';

/** Takes the opponent out of sight and hearing at once, for this player alone. */
export function FeedCutToggle({ opponentName = 'Opponent' }: { opponentName: string | undefined }) {
  const isCut = useTableStore((store) => store.isFeedCut);
  function toggle(): void {
    const { addSystemMessage } = useGameStore.getState();
    if (isCut) {
      addSystemMessage(`Feed restored — ${opponentName}'s camera is live`);
    } else {
      captureEventFrame('cutfeed');
      addSystemMessage(`⚠ Feed cut — ${opponentName}'s camera has been disabled`);
    }
    useTableStore.setState({ isFeedCut: !isCut });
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
