import type { GamePlayer } from '#shared/api/game-state';
import { useGameStore } from '../session/game-store';
import './rematch-status.css';

/** Who wants to play again, and who can't say so any more. */
export function RematchStatus() {
  const rematch = useGameStore((store) => store.rematchStatus);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const players = useGameStore(({ gameState }) => gameState?.players) ?? [];
  const gone = players.filter(({ id, isConnected }) => id !== myPlayerId && !isConnected);
  const asked = rematch && !rematch.ready && rematch.accepted.length > 0 ? rematch : null;
  if (!asked && gone.length === 0) return null;
  const namesOf = (some: readonly GamePlayer[]) =>
    some.map(({ id, displayName }) => (id === myPlayerId ? 'you' : displayName)).join(' and ');
  return (
    <p className="qlmr-rematch" role="status">
      {asked && (
        <strong>
          Rematch requested ({asked.accepted.length}/{asked.total}) by{' '}
          {namesOf(players.filter(({ id }) => asked.accepted.includes(id)))}
        </strong>
      )}
      {gone.length > 0
        ? `${namesOf(gone)} ${gone.length > 1 ? 'have' : 'has'} left the table.`
        : 'Waiting for all players to accept...'}
    </p>
  );
}
