import { Link } from 'react-router';
import type { LinkedTournament } from '#shared/api/shop-events';
import { entryChip, seatsLabel } from '#shared/organizer/event-labels';
import { GLOSSARY } from '#shared/organizer/glossary';
import {
  tournamentJoinPath,
  tournamentShortLink,
  tournamentStatusBadge,
} from '#shared/shops/shop-tournaments';
import { SERVER_ORIGIN } from '../../core/api/origin';

interface TournamentProps {
  tournament: LinkedTournament;
}

/** How the tournament of an event stands, and what it asks of players. */
export function TournamentUnratedChip({ tournament }: TournamentProps) {
  const { status, count, cap, unrated, customGameName } = tournament;
  const badge = tournamentStatusBadge(status);
  return (
    <span className="qlmr-events__chips">
      {badge && <span className={`qlmr-badge qlmr-badge--${badge.tone}`}>{badge.label}</span>}
      <span className="qlmr-badge">{seatsLabel(count, cap)}</span>
      <span className="qlmr-badge">{entryChip(tournament)}</span>
      {unrated && <span className="qlmr-badge">Unrated</span>}
      {customGameName && <span className="qlmr-badge">{customGameName}</span>}
    </span>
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
    <Link className="qlmr-btn qlmr-btn--sm" to={tournamentJoinPath(tournament)}>
      {GLOSSARY.signUp}
    </Link>
  );
}
