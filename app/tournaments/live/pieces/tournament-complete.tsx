import { Link } from 'react-router';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { Icon } from '../../../core/kit/icons/icon';
import { participantName } from './participants';
import './tournament-complete.css';

/** Who has won, and the way out. */
export function TournamentComplete({
  bracket,
  participants,
}: Pick<LiveTournament, 'bracket' | 'participants'>) {
  const lastRound = Math.max(0, ...bracket.map(({ round }) => round));
  const winnerId = bracket.find(({ round }) => round === lastRound)?.winnerId;
  return (
    <section className="qlmr-tourney-complete">
      <Icon name="trophy" />
      <h2>Tournament Complete!</h2>
      {winnerId && (
        <p>
          Winner: <strong>{participantName(participants, winnerId)}</strong>
        </p>
      )}
      <Link className="qlmr-btn qlmr-btn--primary" to="/">
        Return Home
      </Link>
    </section>
  );
}
