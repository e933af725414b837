import { captureEventFrame } from '../../safety/evidence/capture-session';
import { useGameStore } from '../session/game-store';

interface FeedCutToggleProps {
  isCut: boolean;
  opponentName: string;
  onChange: (isCut: boolean) => void;
}

/** Takes the opponent out of sight and hearing at once, for this player alone. */
export function FeedCutToggle({ isCut, opponentName, onChange }: FeedCutToggleProps) {
  function toggle(): void {
    const { addSystemMessage } = useGameStore.getState();
    if (isCut) {
      addSystemMessage(`Feed restored — ${opponentName}'s camera is live`);
    } else {
      captureEventFrame('cutfeed');
      addSystemMessage(`⚠ Feed cut — ${opponentName}'s camera has been disabled`);
    }
    onChange(!isCut);
  }
  return (
    <button
      type="button"
      className={isCut ? 'qlmr-btn qlmr-btn--danger' : 'qlmr-btn'}
      title={isCut ? 'Restore camera feed' : 'Cut camera feed immediately'}
      onClick={toggle}
    >
      {isCut ? 'Restore Feed' : 'Cut Feed'}
    </button>
  );
}
