import { type ReactNode, useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import type { GameState } from '#shared/api/game-state';
import { isSafeRoomCode } from '#shared/api/live-game';
import { rivalsOf } from '#shared/games/sides';
import { Icon } from '../../core/kit/icons/icon';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useGameStore } from '../session/game-store';
import { MatchCourse } from './match-course';
import { type Outcome, outcomeFor } from './outcome';
import { PlayerReview } from './player-review';
import './match-summary.css';

/** What a match comes to: shows itself over the table once it is finished, and leads on from there. */
export function MatchSummary() {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  useRematchRoom();
  return gameState?.isFinished && <Summary gameState={gameState} myPlayerId={myPlayerId} />;
}

/** Takes the player along as soon as everybody has agreed to play again. */
function useRematchRoom(): void {
  const navigate = useNavigate();
  const newRoomCode = useGameStore(({ rematchStatus }) =>
    rematchStatus?.ready ? rematchStatus.newRoomCode : undefined,
  );
  useEffect(() => {
    if (!isSafeRoomCode(newRoomCode)) return;
    useGameStore.getState().leaveGame();
    navigate(`/game/${newRoomCode}`);
  }, [newRoomCode, navigate]);
}

const HEADINGS: Readonly<Record<Outcome, { icon: ReactNode; title: string }>> = {
  won: { icon: <Icon name="crown" />, title: 'Victory!' },
  lost: { icon: <Icon name="cross" className="qlmr-summary__crossed" />, title: 'Defeat' },
  neutral: { icon: <Icon name="trophy" />, title: 'Match Over' },
};

function Summary({ gameState, myPlayerId }: { gameState: GameState; myPlayerId: string | null }) {
  const trackers = useGameStore((store) => store.trackers);
  const { players } = gameState;
  const me = players.find(({ id }) => id === myPlayerId);
  const opponent = me && rivalsOf(me, players)[0];
  // Who only watches sees the first two players.
  const compared = me ? [me, opponent].filter((player) => player !== undefined) : players.slice(0, 2);
  const { outcome, line } = outcomeFor(gameState, myPlayerId);
  const { icon, title } = HEADINGS[outcome];
  const [isOpen, setOpen] = useState(true);
  if (!isOpen) return null;

  return (
    <ModalOverlay
      ariaLabel={title}
      className="qlmr-overlay__panel qlmr-summary"
      // A host who watches may have to take the end back, by controls that stand beneath.
      {...(!me && { onClose: () => setOpen(false) })}
    >
      <header className={`qlmr-summary__head is-${outcome}`}>
        {icon}
        <h2>{title}</h2>
        {line && <p>{line}</p>}
      </header>
      <div className="qlmr-summary__columns">
        <MatchCourse match={{ ...gameState, trackers }} players={compared} myPlayerId={myPlayerId} />
        <div className="qlmr-summary__next">
          {opponent && <PlayerReview gameId={gameState.id ?? ''} opponent={opponent} />}
          <WaysOn mayPlayAgain={me !== undefined} />
        </div>
      </div>
    </ModalOverlay>
  );
}

function WaysOn({ mayPlayAgain }: { mayPlayAgain: boolean }) {
  const navigate = useNavigate();
  const rematch = useGameStore((store) => store.rematchStatus);
  const hasAsked = useGameStore(
    ({ rematchStatus, myPlayerId }) =>
      myPlayerId !== null && (rematchStatus?.accepted.includes(myPlayerId) ?? false),
  );
  const { requestRematch, leaveGame } = useGameStore.getState();
  const leaveFor = (path: string) => {
    leaveGame();
    navigate(path);
  };
  return (
    <>
      {rematch && !rematch.ready && (
        <p className="qlmr-summary__rematch" role="status">
          <strong>
            Rematch requested ({rematch.accepted.length}/{rematch.total})
          </strong>
          Waiting for all players to accept...
        </p>
      )}
      {mayPlayAgain && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={hasAsked}
          onClick={requestRematch}
        >
          {hasAsked ? 'Rematch Requested' : 'Rematch'}
        </button>
      )}
      <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={() => leaveFor('/matchmaking')}>
        Find New Match
      </button>
      <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={() => leaveFor('/')}>
        Quit to Menu
      </button>
      <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => navigate('/game/breakdown')}>
        View Detailed Breakdown
      </button>
    </>
  );
}
