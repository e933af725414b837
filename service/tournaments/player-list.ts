import type { PlayerRecord } from '#shared/api/players';
import { Refusal } from '../core/refusal';
import { awardToOpponent } from './match-play';
import { contestantsOf } from './standings';
import { type Entrant, isClosed, isTeamEvent, type Tournament, type Waiting } from './tournament';
import { CAP_MAX } from './tournament-drafts';

/** Whether players can still be added. Organizers may do so after the start, until the elimination or group stage. */
export function isListOpen(tournament: Tournament, isOrganizer: boolean): boolean {
  const { status, cut, groups, lateRegistration } = tournament;
  return (
    status === 'registration' ||
    (!isClosed(tournament) && !cut && !groups && (isOrganizer || lateRegistration))
  );
}

/** Refuses the sign-up when the list is closed. */
export function requireOpenList(tournament: Tournament, isOrganizer: boolean): void {
  if (!isListOpen(tournament, isOrganizer)) throw new Refusal(409, 'This tournament takes no more players.');
}

/** Anybody can send names to the sign-up link, so the waiting list must stay short enough to clean up by hand. */
const WAITING_BY_LINK_MAX = 20;

/**
 * Refuses a sign-up through the tournament's link, which needs no account, when the link is closed or the waiting list
 * full.
 */
export function requireOpenLink(tournament: Tournament): void {
  requireOpenList(tournament, false);
  if (isTeamEvent(tournament)) throw new Refusal(409, 'Only teams of two can sign up, at the desk.');
  const { entrants, waitlist, playerCap } = tournament;
  const wanted = entrants.filter(({ isDropped }) => !isDropped).length + waitlist.length;
  if (wanted >= (playerCap ?? CAP_MAX) + WAITING_BY_LINK_MAX) {
    throw new Refusal(409, 'The waiting list is full. Ask the organizer at the desk.');
  }
}

/**
 * Refuses somebody who is already on the list. Players with an account are compared by account, guests by name, as they
 * have nothing else to tell them apart.
 */
export function requireNewcomer(
  { entrants, waitlist }: Tournament,
  name: string,
  player: PlayerRecord | null = null,
): void {
  const known = [
    ...entrants.filter(({ isDropped }) => !isDropped),
    ...waitlist.flatMap(({ members }) => members),
  ];
  const isSame = (one: Entrant) =>
    player && one.player ? one.player === player : one.name.toLowerCase() === name.toLowerCase();
  if (known.some(isSame)) {
    throw new Refusal(409, `${name} is on the list already.`);
  }
}

export function hasRoom({ entrants, playerCap }: Tournament, players: number): boolean {
  const seated = entrants.filter(({ isDropped }) => !isDropped).length;
  return playerCap === null || seated + players <= playerCap;
}

export function takeSeat(tournament: Tournament, { id, name, members }: Waiting): void {
  const { checkIn, status } = tournament;
  // The check-in is over, so nobody would ask these players any more, and without it they wouldn't be paired.
  const isCheckInOver = checkIn === 'closed' || (checkIn === 'open' && status !== 'registration');
  for (const member of isCheckInOver ? members : []) member.isCheckedIn = true;
  tournament.waitlist = tournament.waitlist.filter((waiting) => waiting.id !== id);
  tournament.entrants.push(...members);
  if (isTeamEvent(tournament)) tournament.teams.push({ id, name, members });
}

/**
 * Gives free seats to the waiting list before anybody new can take them. Not with an entry fee, since organizers must
 * then choose how each player pays.
 */
export function fillSeats(tournament: Tournament): void {
  if (!isListOpen(tournament, false) || tournament.entryFeeCents !== null) return;
  for (const waiting of tournament.waitlist) {
    if (!hasRoom(tournament, waiting.members.length)) return;
    takeSeat(tournament, waiting);
  }
}

/** Drops the player from the tournament, together with their team partner. */
export function drop(tournament: Tournament, entrant: Entrant): void {
  const contestant = contestantsOf(tournament).find(({ members }) => members.includes(entrant));
  for (const member of contestant?.members ?? [entrant]) member.isDropped = true;
  if (contestant) awardToOpponent(tournament, contestant.id);
  fillSeats(tournament);
}

/** Removes players. After the first round they stay on the list as dropped, because others have played against them. */
export function remove(tournament: Tournament, entrants: readonly Entrant[]): void {
  if (tournament.rounds.length > 0) {
    for (const entrant of entrants) drop(tournament, entrant);
    return;
  }
  tournament.teams = tournament.teams.filter(
    ({ members }) => !members.some((member) => entrants.includes(member)),
  );
  tournament.entrants = tournament.entrants.filter((entrant) => !entrants.includes(entrant));
  fillSeats(tournament);
}
