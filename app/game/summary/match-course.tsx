/*
 * Lays out the course of a match for both the summary dialog and the breakdown page: a card for
 * each player, then the health timeline. The players are put in order once and that list goes to
 * both, so the cards and the health bars have the same order.
 */
import type { GameState } from '#shared/api/game-state';
import { isCombatLogged } from './combat-logged';
import { facingPlayers } from './facing-players';
import { HealthTimeline } from './health-timeline';
import { PlayerSummary } from './player-summary';
import './match-course.css';

interface MatchCourseProps {
  match: GameState;
  /** Null if the viewer didn't play. */
  myPlayerId: string | null;
}

/** Totals of all players and the health timeline. */
export function MatchCourse({ match, myPlayerId }: MatchCourseProps) {
  const { healthChangeLog } = match;
  const players = facingPlayers(match.players, myPlayerId);
  // Affects the cards only, which get null instead of the log if this is false. The timeline
  // depends just on the log having entries.
  const isLogged = isCombatLogged(match);
  return (
    <div className="qlmr-summary__match">
      <div className="qlmr-summary__players">
        {players.map((seat) => (
          <PlayerSummary
            key={seat.player.id}
            {...seat}
            log={isLogged ? healthChangeLog : null}
            isMe={seat.player.id === myPlayerId}
          />
        ))}
      </div>
      {healthChangeLog.length > 0 && <HealthTimeline log={healthChangeLog} {...{ players, myPlayerId }} />}
    </div>
  );
}
