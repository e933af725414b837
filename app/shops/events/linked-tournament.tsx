import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { LinkedTournament } from '#shared/api/shop-events';
import { entryChip, seatsLabel } from '#shared/organizer/event-labels';
import { GLOSSARY } from '#shared/organizer/glossary';
import {
  tournamentJoinPath,
  tournamentShortLink,
  tournamentStatusBadge,
  tournamentStatusLabel,
} from '#shared/shops/shop-tournaments';
import { SERVER_ORIGIN } from '../../core/api/origin';
import './event-chips.css';

interface TournamentProps {
  tournament: LinkedTournament;
}

/** What a tournament asks of its players, after how it stands. */
function Chips({ tournament, children }: TournamentProps & { children: ReactNode }) {
  const { count, cap, unrated, customGameName } = tournament;
  return (
    <span className="qlmr-events__chips">
      {children}
      <span className="qlmr-badge">{seatsLabel(count, cap)}</span>
      <span className="qlmr-badge">{entryChip(tournament)}</span>
      {unrated && (
        <span className="qlmr-badge" data-testid="unrated-chip">
          Unrated
        </span>
      )}
      {customGameName && (
        <span className="qlmr-badge" data-testid="custom-game-chip">
          {customGameName}
        </span>
      )}
    </span>
  );
}

/** The tournament of an event, where the ways to it stand out. */
export function TournamentUnratedChip({ tournament }: TournamentProps) {
  const { status } = tournament;
  const badge = tournamentStatusBadge(status);
  return (
    <Chips tournament={tournament}>
      {badge && (
        <span className={`qlmr-badge qlmr-badge--${badge.tone}`} data-linked-status={status}>
          {badge.label}
        </span>
      )}
      {/* Nobody should go there for it. */}
      {status === 'cancelled' && <span className="qlmr-badge">{tournamentStatusLabel(status)}</span>}
    </Chips>
  );
}

/** The same in a list of events, which also tells when there is no way to it any more. */
export function EventTournamentChips({ tournament }: TournamentProps) {
  return (
    <Chips tournament={tournament}>
      {tournament.status && (
        <span className="qlmr-badge" data-linked-status={tournament.status}>
          {tournamentStatusLabel(tournament.status)}
        </span>
      )}
    </Chips>
  );
}

/** Leads to where players sign up for the tournament, or look on. */
export function TournamentSignUpButton({ tournament }: TournamentProps) {
  const { status, joinCode } = tournament;
  const link = tournamentShortLink(status, joinCode);
  if (link) {
    return (
      <a
        className="qlmr-btn qlmr-btn--sm"
        data-accent={link.kind === 'signup' ? 'gold' : 'cyan'}
        data-linked-cta={link.kind}
        href={SERVER_ORIGIN + link.path}
        target="_blank"
        rel="noopener noreferrer"
      >
        {link.label}
      </a>
    );
  }
  if (status !== 'registration') return null;
  return (
    <Link
      className="qlmr-btn qlmr-btn--sm"
      data-accent="gold"
      data-linked-cta="signup"
      to={tournamentJoinPath(tournament)}
    >
      {GLOSSARY.signUp}
    </Link>
  );
}
