import { useGameStore } from '../session/game-store';
import './rematch-status.css';

/** Shows how many players want a rematch. */
export function RematchStatus() {
  const rematch = useGameStore((store) => store.rematchStatus);
  // `accepted` is empty after the host has undone the finish, which also cancels the rematch.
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
