import { useGameStore } from '../session/game-store';
import './rematch-status.css';

/** How many want to play again. */
export function RematchStatus() {
  const rematch = useGameStore((store) => store.rematchStatus);
  // A host who takes the end back takes this back, too.
  if (!rematch || rematch.ready || rematch.accepted.length === 0) return null;
  return (
    <p className="qlmr-rematch" role="status">
      <strong>
        Rematch requested ({rematch.accepted.length}/{rematch.total})
      </strong>
      Waiting for all players to accept...
    </p>
  );
}
