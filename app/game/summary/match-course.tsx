import type { GamePlayer, GameState } from '#shared/api/game-state';
import { HealthTimeline } from './health-timeline';
import { PlayerSummary } from './player-summary';
import './match-course.css';

interface MatchCourseProps {
  match: GameState;
  players: readonly GamePlayer[];
  /** Null when nobody is "You". */
  myPlayerId: string | null;
}

/** What players did in a match, and how their health went. */
export function MatchCourse({ match, players, myPlayerId }: MatchCourseProps) {
  const { healthChangeLog } = match;
  return (
    <div className="qlmr-summary__match">
      <div className="qlmr-summary__players">
        {players.map((player) => (
          <PlayerSummary key={player.id} {...{ player, match }} isMe={player.id === myPlayerId} />
        ))}
      </div>
      {healthChangeLog.length > 0 && <HealthTimeline log={healthChangeLog} {...{ players, myPlayerId }} />}
    </div>
  );
}
