import type { PlayerRecord } from '#shared/api/players';
import { Refusal } from '../core/refusal';
import { awardToOpponent } from './match-play';
import { contestantsOf } from './standings';
import { type Entrant, isClosed, isTeamEvent, type Tournament, type Waiting } from './tournament';
import { CAP_MAX } from './tournament-drafts';

/** Organizers may bring in players for as long as there are rounds for everybody. */
export function isListOpen(tournament: Tournament, isOrganizer: boolean): boolean {
  const { status, cut, groups, lateRegistration } = tournament;
  return (
    status === 'registration' ||
    (!isClosed(tournament) && !cut && !groups && (isOrganizer || lateRegistration))
  );
}

/** Refuses who comes too late. */
export function requireOpenList(tournament: Tournament, isOrganizer: boolean): void {
  if (!isListOpen(tournament, isOrganizer)) throw new Refusal(409, 'This tournament takes no more players.');
}

/** Anybody can send names to the link, so organizers must be able to clear the queue by hand. */
const WAITING_BY_LINK_MAX = 20;

/** Refuses who comes by the tournament's link, without an account, when nobody can sign up there. */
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
 * Refuses who is on the list. Seats belong to players, whatever they are called; guests are known by their names alone,
 * and would be taken for others.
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
  // After the check-in nobody is asked any more, and who isn't there by it has no table.
  const isCheckInOver = checkIn === 'closed' || (checkIn === 'open' && status !== 'registration');
  for (const member of isCheckInOver ? members : []) member.isCheckedIn = true;
  tournament.waitlist = tournament.waitlist.filter((waiting) => waiting.id !== id);
  tournament.entrants.push(...members);
  if (isTeamEvent(tournament)) tournament.teams.push({ id, name, members });
}

/** Lets those in who waited for a free seat, before a newcomer has it. Where it costs something, organizers say how it is paid. */
export function fillSeats(tournament: Tournament): void {
  if (!isListOpen(tournament, false) || tournament.entryFeeCents !== null) return;
  for (const waiting of tournament.waitlist) {
    if (!hasRoom(tournament, waiting.members.length)) return;
    takeSeat(tournament, waiting);
  }
}

/** The player, and whoever plays in a team with them, plays no further round. */
export function drop(tournament: Tournament, entrant: Entrant): void {
  const contestant = contestantsOf(tournament).find(({ members }) => members.includes(entrant));
  for (const member of contestant?.members ?? [entrant]) member.isDropped = true;
  if (contestant) awardToOpponent(tournament, contestant.id);
  fillSeats(tournament);
}

/** Takes players off the list. Those who were paired stay on it as having left, since others played them. */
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
