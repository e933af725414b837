/*
 * Shows the turn number and whose turn it is, has a change of turn spoken, and offers the button
 * that ends the turn, which is highlighted on the player's own turn and disabled once the game is
 * finished.
 */
import { classNames } from '#shared/lib/class-names';
import { useSpoken } from '../../core/dom/use-spoken';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { isBeforeMatch } from '../pregame/pregame-overlay';
import { useGameStore } from '../session/game-store';
import { useTurn } from './use-turn';

export function TurnControls() {
  const turnNumber = useGameStore(({ gameState }) => gameState?.turnNumber);
  const isFinished = useGameStore(({ gameState }) => gameState?.isFinished);
  // The null check has to come first, as the other two conditions read the state. Outside a
  // running match an empty text is passed to `useSpoken` instead of the label.
  const isPlayed = useGameStore(
    ({ gameState }) => gameState !== null && !gameState.isFinished && !isBeforeMatch(gameState),
  );
  const { isMine, label } = useTurn();
  useSpoken(isPlayed ? label : '');
  return (
    <>
      <span>
        Turn {turnNumber} — <strong>{label}</strong>
      </span>
      <button
        type="button"
        className={classNames('qlmr-btn', isMine && 'qlmr-btn--primary')}
        disabled={isFinished}
        onClick={onFirstClick(useGameStore.getState().endTurn)}
      >
        End Turn
      </button>
    </>
  );
}
