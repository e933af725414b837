import type { EliminationPending } from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';
import { secondsLeft } from '#shared/lib/dates';
import { useServiceNow } from '../../core/dom/use-now';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useGameStore } from '../session/game-store';
import './elimination-dialog.css';

/** Asks whether a player whose health reached 0 is out, since cards can still save them. */
export function EliminationDialog() {
  const pending = useGameStore((store) => store.eliminationPending);
  const isSettled = useGameStore(
    ({ gameState }) =>
      gameState?.isFinished ||
      gameState?.players.some(({ id, isEliminated }) => isEliminated && id === pending?.eliminatedId),
  );
  return pending && !isSettled && <Question {...pending} />;
}

/** Whether the match goes on for the player's side without them. */
function isTeamStanding(players: readonly GamePlayer[], fallenId: string): boolean {
  const fallen = players.find(({ id }) => id === fallenId);
  return players.some(
    (player) => fallen && player !== fallen && !player.isEliminated && areOnOneSide(player, fallen),
  );
}

function Question({
  eliminatedId,
  eliminatedName,
  eliminatedBy,
  eliminatedByName,
  expiresAt,
}: EliminationPending) {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isWatchingHost = useGameStore((store) => store.isHost() && !store.getMyPlayer());
  const hasTeam = useGameStore(({ gameState }) => isTeamStanding(gameState?.players ?? [], eliminatedId));
  const { confirmElimination, cancelElimination } = useGameStore.getState();
  const isMe = eliminatedId === myPlayerId;
  const title = isMe ? 'You have been eliminated!' : `${eliminatedName}'s HP reached 0`;
  const finisher = eliminatedBy === myPlayerId && !isMe ? 'You' : eliminatedByName;

  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel qlmr-elimination">
      <h2>{title}</h2>
      <p>{finisher} dealt the final blow.</p>
      {isMe || isWatchingHost ? (
        <>
          <p>
            {hasTeam ? 'Confirm to let the team play on without this hero' : 'Confirm to end the game'}, or
            choose Not eliminated to restore 1 HP.
          </p>
          <div className="qlmr-elimination__answers">
            <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={cancelElimination}>
              Not eliminated (restore 1 HP)
            </button>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--danger qlmr-btn--lg"
              onClick={confirmElimination}
            >
              Confirm Elimination
            </button>
          </div>
        </>
      ) : (
        <p role="status">Waiting for {eliminatedName} to confirm</p>
      )}
      {expiresAt !== undefined && <Expiry expiresAt={expiresAt} />}
    </ModalOverlay>
  );
}

function Expiry({ expiresAt }: { expiresAt: number }) {
  const seconds = secondsLeft(expiresAt - useServiceNow(true));
  return (
    <p className="qlmr-elimination__expiry">No answer in {seconds}s ends the game with no result recorded.</p>
  );
}
