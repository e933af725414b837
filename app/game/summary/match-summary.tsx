/*
 * Opens a dialog once the game state in the store is finished, with the result, the course of the
 * match and the ways to go on. The viewer's id decides the rest: a player gets a heading from
 * their own side, a review form for an opponent and, outside tournaments, a rematch button.
 * Somebody who isn't among the players gets a neutral heading and may close the dialog.
 */
import { type ReactNode, useState } from 'react';
import { useNavigate } from 'react-router';
import type { GameState } from '#shared/api/game-state';
import { rivalsOf } from '#shared/games/sides';
import { tournamentCodeFromRoomCode } from '#shared/tournament/live-tournaments';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Icon } from '../../core/kit/icons/icon';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { TableReportButton } from '../hud/table-report-button';
import { useGameStore } from '../session/game-store';
import { BREAKDOWN_PATH } from './breakdown/breakdown-path';
import { MatchCourse } from './match-course';
import { type Outcome, outcomeFor } from './outcome';
import { PlayerReview } from './player-review';
import { RematchStatus } from './rematch-status';
import { useRematchRoom } from './use-rematch-room';
import './match-summary.css';

/** A dialog over the table that opens when the match is finished, with its result and the next steps. */
export function MatchSummary() {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  // Stands here and not in `Summary`, so it runs while no dialog is shown as well.
  useRematchRoom();
  // `Summary` is mounted only while the match is finished. If the finish is undone, its `isOpen`
  // is discarded, and the next finish starts with an open dialog again.
  return gameState?.isFinished && <Summary gameState={gameState} myPlayerId={myPlayerId} />;
}

/**
 * Keyed by `Outcome`, so a new outcome doesn't compile until it has a heading.
 */
const HEADINGS: Readonly<Record<Outcome, { icon: ReactNode; title: string }>> = {
  won: { icon: <Icon name="crown" />, title: 'Victory!' },
  lost: { icon: <Icon name="cross" className="qlmr-summary__crossed" />, title: 'Defeat' },
  neutral: { icon: <Icon name="trophy" />, title: 'Match Over' },
};

function Summary({ gameState, myPlayerId }: { gameState: GameState; myPlayerId: string | null }) {
  const { players } = gameState;
  const me = players.find(({ id }) => id === myPlayerId);
  // Undefined for a spectator, who then gets no review form. With teams it is the first rival,
  // never an ally.
  const opponent = me && rivalsOf(me, players)[0];
  // Matters only for a match without a winner whose result is unconfirmed; otherwise `outcomeFor`
  // ignores it.
  const reason = useGameStore((store) => store.resultUnconfirmedReason);
  const { outcome, line } = outcomeFor(gameState, myPlayerId, reason);
  const { icon, title } = HEADINGS[outcome];
  const [isOpen, setOpen] = useState(true);
  // Must stay below all hooks, because React needs the same hooks in each render.
  if (!isOpen) return null;

  return (
    <ModalOverlay
      ariaLabel={title}
      className="qlmr-overlay__panel qlmr-summary"
      // A spectating host can close it, to reach the control that undoes the finish.
      {...(!me && { onClose: () => setOpen(false) })}
    >
      <header className={`qlmr-summary__head is-${outcome}`}>
        {icon}
        <h2>{title}</h2>
        <p>{line}</p>
      </header>
      <div className="qlmr-summary__columns">
        <MatchCourse match={gameState} myPlayerId={myPlayerId} />
        <div className="qlmr-summary__next">
          {opponent && <PlayerReview gameId={gameState.id} opponent={opponent} />}
          <WaysOn isPlayer={me !== undefined} roomCode={gameState.roomCode} />
          {/* The report button at the table is covered by this dialog. */}
          <TableReportButton />
        </div>
      </div>
    </ModalOverlay>
  );
}

/**
 * Every button that leaves the match goes through `leaveFor`. The one for the breakdown doesn't,
 * so it doesn't call `leaveGame`.
 */
function WaysOn({ isPlayer, roomCode }: { isPlayer: boolean; roomCode: string }) {
  const navigate = useNavigate();
  const isOfTournament = tournamentCodeFromRoomCode(roomCode) !== null;
  // False for a viewer without an id and as long as no rematch status exists. With `accepted:
  // ['ada']` it is true for Ada alone, whose button is then disabled so that she can't ask twice.
  const hasAsked = useGameStore(
    ({ rematchStatus, myPlayerId }) =>
      myPlayerId !== null && (rematchStatus?.accepted.includes(myPlayerId) ?? false),
  );
  // Read without subscribing, since these are actions and not values to be displayed.
  const { requestRematch, leaveGame } = useGameStore.getState();
  // The game is left in the store before the address changes, so the next page doesn't start with
  // the player still in the finished match.
  const leaveFor = (path: string) => {
    leaveGame();
    // `replace`, because Back would otherwise return to the finished match.
    navigate(path, { replace: true });
  };
  return (
    <>
      {isOfTournament && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          onClick={() => leaveFor(isPlayer ? '/tournament' : '/tournament/host')}
        >
          Back to Tournament
        </button>
      )}
      {!isOfTournament && <RematchStatus />}
      {/* No rematch in a tournament: it continues with the winner. */}
      {isPlayer && !isOfTournament && (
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
      <GoButton className="qlmr-btn qlmr-btn--ghost" to={BREAKDOWN_PATH}>
        View Detailed Breakdown
      </GoButton>
    </>
  );
}
