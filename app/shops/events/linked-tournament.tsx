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
import { GoButton } from '../../core/kit/buttons/go-button';
import './event-chips.css';

interface TournamentProps {
  tournament: LinkedTournament;
}

/** Badges of a tournament: its status (`children`), sign-ups, entry and special rules. */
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

/**
 * The tournament's badges on the event page and in a shop's list of events. They include the status only where
 * `tournamentStatusBadge` has one, and if the tournament is cancelled.
 */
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
      {/* `tournamentStatusBadge` has no badge for it, but players must know. */}
      {status === 'cancelled' && <span className="qlmr-badge">{tournamentStatusLabel(status)}</span>}
    </Chips>
  );
}

/** The tournament's badges in the list of all events, always with its status. */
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

const SIGN_UP = {
  className: 'qlmr-btn qlmr-btn--sm',
  'data-accent': 'gold',
  'data-linked-cta': 'signup',
  children: GLOSSARY.signUp,
};

/**
 * Links to the tournament's page on the service. If there is none, links to the client's own sign-up page while
 * registration is open; `Own` is the component for that link.
 */
function SignUp({ tournament, Own }: TournamentProps & { Own: typeof Link | typeof GoButton }) {
  const { status, joinCode } = tournament;
  const link = tournamentShortLink(status, joinCode);
  if (!link) return status === 'registration' && <Own {...SIGN_UP} to={tournamentJoinPath(tournament)} />;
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

export const TournamentSignUpButton = (props: TournamentProps) => <SignUp {...props} Own={Link} />;

/** Like `TournamentSignUpButton`, but with a `GoButton` as the link to the client's own page. */
export const EventTournamentAction = (props: TournamentProps) => <SignUp {...props} Own={GoButton} />;
