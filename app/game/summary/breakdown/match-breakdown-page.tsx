/*
 * Puts together the page shown after a match. The match comes from the game store and is turned
 * into seats and a timeline of events, which the panels below share, so that they agree on names,
 * colours and totals. Panels that need a course of events appear only if there is one, while the
 * final health is shown in any case. Leaving the page also leaves the game, unless the breakdown
 * is still the open route.
 */
import { Fragment, useEffect } from 'react';
import { saveAsFile } from '#modules/kit/dom/save-as-file';
import { serviceNow } from '#shared/lib/now';
import { countText } from '#shared/lib/texts';
import { PageBanner } from '../../../core/kit/banner/page-banner';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { Panel } from '../../../core/kit/layout/panel';
import { useGameStore } from '../../session/game-store';
import { isCombatLogged } from '../combat-logged';
import { outcomeFor } from '../outcome';
import { useRematchRoom } from '../use-rematch-room';
import { BattleTimeline } from './battle-timeline';
import { isBreakdownOpen } from './breakdown-path';
import { DamageByTurn } from './damage-by-turn';
import { DamageByType } from './damage-by-type';
import { FinalHealth } from './final-health';
import { buildHealthTimeline, eventsOf, type HealthTimelineEvent } from './health-events';
import { HealthOverTime } from './health-over-time';
import { MatchFigures } from './match-figures';
import { PlayerCard } from './player-card';
import { SeatName } from './seat-name';
import { type FinishedMatch, type Seat, seatsOf } from './seats';
import './match-breakdown.css';

/**
 * Takes the place of a match while the store has none, so that the hooks and calculations below
 * need no special case. The page then shows zeros, and its export is an empty list.
 */
const NO_MATCH: FinishedMatch = {
  gameType: 'DICE_THRONE',
  players: [],
  winnerId: null,
  turnNumber: 0,
  healthChangeLog: [],
};

/** Charts and totals of the match that has just ended. */
export function MatchBreakdownPage() {
  const match = useGameStore((store) => store.gameState) ?? NO_MATCH;
  useRematchRoom();
  // The empty dependency list makes the cleanup run when the page goes away, not after each change
  // of the match.
  useEffect(
    () => () => {
      // The cleanup can also run while the breakdown stays open, as in React's strict mode, which
      // unmounts and remounts effects in development. Without the check, that would leave the
      // game. The store is read at this moment, so no old state is used.
      if (!isBreakdownOpen()) useGameStore.getState().leaveGame();
    },
    [],
  );
  const { healthChangeLog: log, turnNumber } = match;
  const seats = seatsOf(match);
  // Starts from the players' maximum health and replays the whole log, so the snapshots depend on
  // the log being in order of time.
  const events = buildHealthTimeline(log, match.players);
  const isLogged = isCombatLogged(match);
  // The comparisons need an opponent and at least one event; `HealthOverTime` divides by the
  // number of events.
  const hasCourse = seats.length > 1 && events.length > 0;
  return (
    <main className="qlmr-page">
      <PageBanner
        pillar="arena"
        eyebrow="Match Breakdown"
        title="Game Over"
        subtitle={
          <>
            {match.winnerId && (
              <>
                <strong>
                  <WinnerLine match={match} seats={seats} />
                </strong>
                <br />
              </>
            )}
            {isLogged && figuresOf(match, events)}
          </>
        }
        actions={
          <>
            <GoButton className="qlmr-btn" to="/">
              Back to Home
            </GoButton>
            <GoButton className="qlmr-btn" to="/matchmaking">
              Find New Match
            </GoButton>
            <button type="button" className="qlmr-btn" onClick={() => exportLog(log)}>
              Export Log
            </button>
          </>
        }
      />
      {seats.length > 0 && (
        <div className="qlmr-breakdown__players">
          {seats.map((seat) => (
            <PlayerCard key={seat.id} {...{ seat, events, log, isLogged }} />
          ))}
        </div>
      )}
      {hasCourse && (
        <div className="qlmr-breakdown__course">
          <BattleTimeline seats={seats} events={events} />
          <div className="qlmr-breakdown__charts">
            <HealthOverTime seats={seats} events={events} />
            <DamageByType seats={seats} events={events} />
            <DamageByTurn seats={seats} events={events} />
          </div>
        </div>
      )}
      {hasCourse && <MatchFigures seats={seats} events={events} turnNumber={turnNumber} />}
      <Panel title="Final Health" accent="arena">
        <FinalHealth seats={seats} />
      </Panel>
    </main>
  );
}

/**
 * Rendered only if the match has a `winnerId`. All seats on the winning side are named, so a team
 * reads "A and B win!" and a single player "A wins!".
 */
function WinnerLine({ match, seats }: { match: FinishedMatch; seats: readonly Seat[] }) {
  const winners = seats.filter(({ isWinner }) => isWinner);
  // Reached if `winnerId` matches none of the players, so that there is no name to show.
  if (winners.length === 0) return outcomeFor(match, null).line;
  return (
    <>
      {winners.map((seat, index) => (
        <Fragment key={seat.id}>
          {index > 0 && ' and '}
          <SeatName seat={seat} />
        </Fragment>
      ))}
      {winners.length > 1 ? ' win!' : ' wins!'}
    </>
  );
}

/**
 * Builds a line such as "3 turns • 4 events • Biggest hit: 42 dmg". The turns come from the match,
 * the other two figures from the timeline, which holds just hits and heals.
 */
function figuresOf(match: FinishedMatch, events: readonly HealthTimelineEvent[]): string {
  // The 0 in the maximum below is needed for a match without hits: `Math.max()` without arguments
  // is -Infinity.
  const hits = eventsOf(events, 'damage').map(({ amount }) => amount);
  return [
    countText(match.turnNumber, 'turn'),
    countText(events.length, 'event'),
    `Biggest hit: ${Math.max(0, ...hits)} dmg`,
  ].join(' • ');
}

/**
 * Saves the log as it is in the match, including the entries that the timeline leaves out. The
 * time in the name keeps several exports apart.
 */
function exportLog(log: FinishedMatch['healthChangeLog']): void {
  saveAsFile(`game-log-${serviceNow()}.json`, 'application/json', JSON.stringify(log, null, 2));
}
