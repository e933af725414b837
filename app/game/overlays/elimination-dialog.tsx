/*
 * Shows a modal question while an elimination is pending in the game store. `EliminationDialog`
 * decides whether to ask, `Question` picks the wording and who gets the buttons, and `Expiry`
 * counts down if there is a deadline. Everyone else sees the same dialog with a waiting line
 * instead of the buttons.
 */
import type { EliminationPending } from '#shared/api/game-events';
import { secondsLeft } from '#shared/lib/dates';
import { useServiceNow } from '../../core/dom/use-now';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useGameStore } from '../session/game-store';
import './elimination-dialog.css';

/** Asks for confirmation that a player with 0 health is eliminated, since a card may still save them. */
export function EliminationDialog() {
  const pending = useGameStore((store) => store.eliminationPending);
  const isFinished = useGameStore(({ gameState }) => gameState?.isFinished);
  return pending && !isFinished && <Question {...pending} />;
}

function Question({
  eliminatedId,
  eliminatedName,
  eliminatedBy,
  eliminatedByName,
  expiresAt,
}: EliminationPending) {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  // A host who has no seat of their own may answer for the eliminated player. A host who is
  // playing gets the buttons only when they are the one eliminated.
  const isWatchingHost = useGameStore((store) => store.isHost() && !store.getMyPlayer());
  const { confirmElimination, cancelElimination } = useGameStore.getState();
  const isMe = eliminatedId === myPlayerId;
  const title = isMe ? 'You have been eliminated!' : `${eliminatedName}'s HP reached 0`;
  // The `isMe` check matters when a player has brought themselves to 0: `eliminatedBy` is then
  // their own id, and the line uses their name instead of "You".
  const finisher = eliminatedBy === myPlayerId && !isMe ? 'You' : eliminatedByName;

  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel qlmr-elimination">
      <h2>{title}</h2>
      <p>{finisher} dealt the final blow.</p>
      {isMe || isWatchingHost ? (
        <>
          <p>Confirm to end the game, or choose Not eliminated to restore 1 HP.</p>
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

/**
 * Kept as its own component so that the ticking clock is used only when there is a deadline. A
 * question without `expiresAt` never mounts it.
 */
function Expiry({ expiresAt }: { expiresAt: number }) {
  const seconds = secondsLeft(expiresAt - useServiceNow(true));
  return (
    <p className="qlmr-elimination__expiry">No answer in {seconds}s ends the game with no result recorded.</p>
  );
}
