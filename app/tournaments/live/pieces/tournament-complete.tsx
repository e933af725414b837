import { useNavigate } from 'react-router';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { Icon } from '../../../core/kit/icons/icon';
import { winnerName } from './outcome';
import './tournament-complete.css';

/** Who has won, and the way out. */
export function TournamentComplete({ tournament }: { tournament: LiveTournament }) {
  const navigate = useNavigate();
  const winner = winnerName(tournament);
  return (
    <section className="qlmr-tourney-complete">
      <Icon name="trophy" />
      <h2>Tournament Complete!</h2>
      {winner && (
        <p>
          Winner: <strong>{winner}</strong>
        </p>
      )}
      <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => navigate('/')}>
        Return Home
      </button>
    </section>
  );
}
