/*
 * Shows one tournament to somebody who wants to join it. The id from the route is fetched, and
 * until an answer or a failure arrives a loading line stands in its place. The answer goes down to
 * the summary, which adds the host shop and the chips and leaves the choice of link to its last
 * part: signing up, watching, or asking the organizer. The way back home is shown in all of these
 * cases.
 */
import { Link, useParams } from 'react-router';
import type { HostShop, JoinableTournament } from '#shared/api/tournaments';
import { entryChip } from '#shared/organizer/event-labels';
import { GLOSSARY } from '#shared/organizer/glossary';
import {
  isJoinCode,
  type TournamentLink,
  tournamentShortLink,
  tournamentStatusLabel,
} from '#shared/shops/shop-tournaments';
import { SERVER_ORIGIN } from '../../../core/api/origin';
import { useAnswer } from '../../../core/async/use-answer';
import { Panel } from '../../../core/kit/layout/panel';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useQrCode } from '../../../play/lobby/invite/use-qr-code';
import { fetchJoinTournament } from './fetch-join-tournament';
import './tournament-join-page.css';

/** Explains how to sign up for a tournament. The address contains its id or join code. */
export function TournamentJoinPage() {
  const { id = '' } = useParams();
  const { answer: tournament, hasFailed } = useAnswer(id, () => fetchJoinTournament(id));
  return (
    <main className="qlmr-join-tourney" data-pillar="colosseum">
      <h1>Join a Tournament</h1>
      {tournament && <Summary tournament={tournament} />}
      {hasFailed && <Panel accent="colosseum">Tournament not found.</Panel>}
      {!tournament && !hasFailed && <LoadingLine>Loading...</LoadingLine>}
      <Link className="qlmr-btn qlmr-btn--ghost" to="/">
        Back to Home
      </Link>
    </main>
  );
}

/**
 * Null without a shop, so the summary leaves the line out. A shop that isn't verified gets the
 * waiting label after its name, and a verified one is named alone.
 */
export function hostedAtLine(shop: HostShop | null): string | null {
  if (!shop) return null;
  return `${GLOSSARY.hostedAt} ${shop.name}${shop.verified ? '' : ` · ${GLOSSARY.statusAwaitingShop}`}`;
}

function Summary({ tournament }: { tournament: JoinableTournament }) {
  const { name, status, hostShop } = tournament;
  const hostedAt = hostedAtLine(hostShop);
  return (
    <Panel title={name} accent="colosseum" contentClassName="qlmr-join-tourney__body">
      {hostedAt && <p>{hostedAt}</p>}
      <p className="qlmr-join-tourney__chips">
        <span className="qlmr-badge qlmr-badge--cyan">{tournamentStatusLabel(status)}</span>
        <span className="qlmr-badge">{entryChip(tournament)}</span>
      </p>
      <WayIn tournament={tournament} />
    </Panel>
  );
}

/**
 * A null link stays null, so callers can test the result before they offer a button.
 */
const serviceLink = (link: TournamentLink | null) => link && SERVER_ORIGIN + link.path;

function WayIn({ tournament: { status, joinCode, lateRegistration } }: { tournament: JoinableTournament }) {
  // An active tournament is open only with late registration. Any status other than these two
  // counts as closed.
  const isOpen = status === 'registration' || (status === 'active' && lateRegistration);
  const signUp = isOpen ? serviceLink(tournamentShortLink('registration', joinCode)) : null;
  const watch = isOpen ? null : serviceLink(tournamentShortLink(status, joinCode));
  // Runs before the early returns, because React needs hooks in the same order on each render. It
  // gets null when there is nothing to sign up for, and the address is shown as text while there
  // is no picture.
  const picture = useQrCode(signUp);
  if (signUp) {
    return (
      <>
        <h3>Sign up on your phone</h3>
        {picture ? (
          <img src={picture} alt="QR code to sign up on your phone" width="220" height="220" />
        ) : (
          <code>{signUp}</code>
        )}
        <WebButton href={signUp}>Open sign-up page</WebButton>
      </>
    );
  }
  if (!isJoinCode(joinCode)) return <p>Ask the organizer for the sign-up link.</p>;
  return (
    <>
      <p>Registration is closed.</p>
      {watch && <WebButton href={watch}>Watch standings</WebButton>}
    </>
  );
}

function WebButton({ href, children }: { href: string; children: string }) {
  return (
    <a className="qlmr-btn qlmr-btn--primary" href={href} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  );
}
