/*
 * Renders the closing card of a finished tournament: a trophy, the winner's line and a button that
 * leads to the home route.
 */
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { Icon } from '../../../core/kit/icons/icon';
import { winnerName } from './outcome';
import './tournament-complete.css';

/** Shows the winner, with a button to leave. */
export function TournamentComplete({ tournament }: { tournament: LiveTournament }) {
  // A falsy name leaves out the whole winner line, while the heading and the button still appear.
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
      <GoButton className="qlmr-btn qlmr-btn--primary" to="/">
        Return Home
      </GoButton>
    </section>
  );
}
