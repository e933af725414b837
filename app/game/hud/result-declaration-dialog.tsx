/*
 * Puts a modal question to a player when the other side has declared a result. `useDeclaredResult`
 * supplies the declaration with its declarer, and both buttons answer through `confirmResult`,
 * with true or false. The dialog keeps no open state of its own: it goes away when the store drops
 * the declaration or the game counts as finished.
 */
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { DeckIdentityChips } from '../../play/decks/deck-identity-chips';
import { PlayerLink } from '../../players/player-link';
import { useGameStore } from '../session/game-store';
import { useDeclaredResult } from './use-declared-result';
import './result-declaration-dialog.css';

/** Asks the player to confirm or reject the result that the opponent has declared. */
export function ResultDeclarationDialog() {
  const gameType = useGameStore(({ gameState }) => gameState?.gameType);
  const isFinished = useGameStore(({ gameState }) => gameState?.isFinished);
  const declared = useDeclaredResult();
  const { confirmResult } = useGameStore.getState();
  // Has to stay below the hooks, because React needs the same hooks to run on every render.
  // `isOurs` also covers team mates, so a declarer's partner isn't asked either.
  if (!gameType || !declared || declared.isOurs || isFinished) return null;
  const { declaredBy, declaredByName, result, declarer } = declared;
  // The declarer is undefined if their id isn't among the players. The deck line is then left out,
  // while the name still shows because it comes from the declaration itself.
  const deck = declarer?.deck;
  const title = gameType === 'DICE_THRONE' ? 'Game Result Declared' : 'Match Result Declared';
  return (
    // No `onClose`: the question must be answered.
    <ModalOverlay
      ariaLabel={title}
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow qlmr-result-question"
    >
      <h2>{title}</h2>
      <p>
        <PlayerLink playerId={declaredBy} displayName={declaredByName} liveSession /> declared they{' '}
        <strong style={{ color: result === 'win' ? 'var(--green)' : 'var(--red)' }}>
          {result === 'win' ? 'won' : 'lost'}
        </strong>
        . Do you confirm this result?
      </p>
      {deck && (
        <p>
          {deck.name} <DeckIdentityChips gameType={gameType} identity={deck.identity} />
        </p>
      )}
      <p>Auto-confirms in 60 seconds if no response.</p>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={() => confirmResult(false)}>
          Reject
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => confirmResult(true)}>
          Confirm
        </button>
      </div>
    </ModalOverlay>
  );
}
