/*
 * Turns a tournament into the shapes that lists show: a row whose role and rights depend on the
 * viewer, and the standing of one player in it. The row is built from the tournament's current
 * state on each call. A standing takes two steps: the player's own seat is found among the
 * contestants, then its id is looked up in the ranked standings.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { TournamentRow, TournamentStanding } from '#shared/api/tournaments';
import { memberOf } from '../shops/shop';
import { actionsOf, organizerOf } from './rights';
import { contestantsOf, hasDropped, isApproved, standingsOf } from './standings';
import { type Tournament, timeZoneOf } from './tournament';

/** A tournament in a list, as this viewer may see it. */
export function tournamentRow(tournament: Tournament, viewer: PlayerRecord | null): TournamentRow {
  const { host, event, startsAt, entrants, entryFeeCents } = tournament;
  // Null without an event or host shop. The row then has no timeZone key at all, as spreading null
  // adds nothing.
  const timeZone = timeZoneOf(tournament);
  const organizer = organizerOf(tournament, viewer);
  // Dropped entrants stay in the list, so they must be left out before the counts. With 10
  // entrants of whom one has dropped, playerCount is 9, and a dropped entrant who was never
  // approved isn't pending any more.
  const playing = entrants.filter(({ isDropped }) => !isDropped);
  return {
    id: tournament.id,
    name: tournament.name,
    status: tournament.status,
    gameType: tournament.gameType,
    customGameName: tournament.customGameName,
    unrated: tournament.isUnrated,
    isDemo: tournament.demo !== null,
    startsAt: startsAt?.toISOString() ?? null,
    ...(timeZone && { timeZone }),
    hostShop: host && {
      id: host.shop.id,
      name: host.shop.name,
      verified: host.isVerified,
      timeZone: host.shop.timezone,
    },
    event: event && { id: event.id, shopId: event.shop.id },
    playerCount: playing.length,
    playerCap: tournament.playerCap,
    pendingApprovals: playing.filter((entrant) => !entrant.isApproved).length,
    checkedIn: playing.filter(({ isCheckedIn }) => isCheckedIn).length,
    entryType: entryFeeCents === null ? 'free' : 'paid',
    entryFee: entryFeeCents === null ? null : { cents: entryFeeCents },
    formatConfigV2: tournament.format,
    joinCode: tournament.joinCode,
    storeHub: Boolean(viewer && host?.isVerified && memberOf(host.shop, viewer.id)),
    role: organizer?.role ?? null,
    isPrimary: organizer?.isPrimary ?? false,
    viewerCan: actionsOf(tournament, viewer),
  };
}

/** The player's result so far, or null if they haven't signed up. */
export function standingOf(tournament: Tournament, player: PlayerRecord): TournamentStanding | null {
  // Compares records by identity, so a copy of the player's record would find nothing. In a team,
  // either member matches.
  const seats = contestantsOf(tournament).filter(({ members }) =>
    members.some((member) => member.player === player),
  );
  // A player who was dropped and signed up again has two entries.
  const contestant = seats.find((seat) => !hasDropped(seat)) ?? seats.at(-1);
  if (!contestant) return null;
  const ranked = standingsOf(tournament).find(({ id }) => id === contestant.id);
  // A contestant missing from the standings gets zeros throughout, so rank 0 means unranked.
  const { wins = 0, losses = 0, draws = 0, points = 0, rank = 0 } = ranked ?? {};
  return {
    wins,
    losses,
    draws,
    matchPoints: points,
    rank,
    dropped: hasDropped(contestant),
    approved: isApproved(contestant),
  };
}
