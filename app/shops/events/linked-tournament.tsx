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

const SIGN_UP = {
  className: 'qlmr-btn qlmr-btn--sm',
  'data-accent': 'gold',
  'data-linked-cta': 'signup',
  children: GLOSSARY.signUp,
};

/** Leads to the service's page of the tournament; where there is none, to the client's own as long as one may sign up. */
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

/** The same in a list of events. */
export const EventTournamentAction = (props: TournamentProps) => <SignUp {...props} Own={GoButton} />;
