/*
 * Grows a sample tournament out of a seed, in the order in which a real one would develop. It
 * creates the tournament, adds staff, signs up named players and guests, forms teams and payments,
 * and then plays rounds with the same pairing code that real tournaments use. Each step fills in
 * the same tournament object, and the rounds come after the sign-ups because pairing reads the
 * entrants. Rosters, pairings and match results all draw from one random function based on the
 * seed's id.
 */
import { randomUUID } from 'node:crypto';
import { hasHeroes } from '#shared/games/has-heroes';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { chunksOf } from '#shared/lib/lists';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { chanceOf } from '../core/chance';
import { randomToken } from '../core/tokens';
import type { Cast } from '../players/players';
import type { shopBook } from '../shops/shop-book';
import { claimResult, drawRoster, playMatch } from './bots';
import { guestName } from './guest-names';
import { newEntrant, newOrganizer, newTournament } from './new-tournament';
import { isDecided, pairNextRound } from './pairing';
import type { TournamentSeed } from './seed-tournaments';
import { type Entrant, isTeamEvent, openMatches, type PaidEntry, type Tournament } from './tournament';
import { withoutHeroes } from './without-heroes';

interface Soil {
  cast: Cast;
  shops: ReturnType<typeof shopBook>;
  others: readonly Tournament[];
  now: Date;
}

function entriesOf<K extends string, V>(table: Partial<Record<K, V>>): [K, V][] {
  return Object.entries(table) as [K, V][];
}

/**
 * Creates a sample tournament and simulates it up to the point that the seed describes. The result is the same at every
 * start.
 */
export function plantTournament(seed: TournamentSeed, { cast, shops, others, now }: Soil): Tournament {
  const chance = chanceOf(seed.id);
  // Turns a whole number into a fraction below 1, the range that Math.random has: 999999 becomes
  // 0.999999.
  const random = () => chance.number(0, 999_999) / 1_000_000;
  const { preset = 'b3b1_ranked', gameType = 'DICE_THRONE', playing = [], guests = 0 } = seed;
  const format = structuredClone(FORMAT_PRESETS_V2[preset].config);
  const shop = seed.shop ? shops.existing(seed.shop) : null;
  const event = seed.event ? shops.eventById(seed.event) : null;
  // The date of an event takes precedence over startsInHours.
  const startsAt = event ? new Date(event.startDate) : new Date(now.getTime() + seed.startsInHours * HOUR_MS);

  // Games without heroes get a format stripped of hero settings, with wins as the only tiebreaker.
  // A demo needs a shop as well as the seed's flag, and it expires one day from now.
  const tournament = newTournament(
    {
      id: seed.id,
      name: seed.name,
      gameType,
      format: hasHeroes(gameType) ? format : { ...withoutHeroes(format), tiebreakers: ['wins'] },
      startsAt,
      playerCap: seed.playerCap ?? null,
      prizes: seed.prizes ?? [],
      lateRegistration: seed.lateRegistration ?? false,
      checkIn: seed.checkIn ?? 'unused',
      host: shop && { shop, isVerified: !seed.isVenuePending },
      event,
      entryFeeCents: seed.feeCents ?? null,
      demo:
        seed.isDemo && shop
          ? { shop, autoplaySeconds: null, expiresAt: new Date(now.getTime() + DAY_MS) }
          : null,
    },
    cast[seed.owner],
    others,
    now,
  );
  for (const [name, role] of entriesOf(seed.staff ?? {})) {
    tournament.staff.push({ ...newOrganizer(cast[name], role, now), isPending: false });
  }
  for (const [name, role] of entriesOf(seed.invited ?? {})) {
    tournament.staff.push(newOrganizer(cast[name], role, now));
  }

  // The order matters, as the list is cut by position below: named players, then guests, then
  // those waiting. With 3 playing, 4 guests and 2 waiting, indexes 0 to 6 become entrants and 7
  // and 8 the waitlist.
  const people = [
    ...playing.map((name) => ({ name: cast[name].displayName, player: cast[name] })),
    ...Array.from({ length: guests + (seed.waiting ?? 0) }, (_, index) => ({ name: guestName(index) })),
  ];
  // Only people from the cast have a `player` key, which tells them from guests. Unapproved ones
  // are counted from the end of the whole list, waiting people included: with 9 people and 3
  // unapproved, indexes 6 to 8 are affected. Every third person, from index 0 on, isn't checked
  // in.
  const signedUp = people.map((person, index) =>
    newEntrant({
      ...person,
      isBot: seed.isDemo === true && !('player' in person),
      isWalkIn: !('player' in person) && !seed.isDemo,
      isCheckedIn: index % 3 > 0,
      isApproved: index < people.length - (seed.unapproved ?? 0),
      roster: drawRoster(tournament, random),
    }),
  );
  tournament.entrants = signedUp.slice(0, playing.length + guests);
  tournament.waitlist = signedUp
    .slice(playing.length + guests)
    .map((entrant) => ({ id: entrant.id, name: entrant.name, members: [entrant] }));
  if (isTeamEvent(tournament)) {
    // Neighbours in the list form a team named after the first words of their names: "Ann Lee" and
    // "Bo Ray" become "Ann & Bo".
    tournament.teams = chunksOf(tournament.entrants, 2).map((members) => ({
      id: randomUUID(),
      name: members.map(({ name }) => name.split(' ')[0]).join(' & '),
      members,
    }));
  }
  if (seed.feeCents) {
    tournament.entries = tournament.entrants.map(entryFor(seed.feeCents, seed.end ? startsAt : now, now));
  }

  if (seed.hasHelperLink) tournament.helperKeys.push(randomToken());

  playOn(tournament, seed, tournament.startsAt ?? now, random);
  // This must come after playOn, because pairing a round replaces the clock with a fresh one that
  // hasn't started.
  if (seed.minutesPlayed) tournament.clock.startedAt = now.getTime() - seed.minutesPlayed * MINUTE_MS;
  return tournament;
}

/** Sample payments: most by card, some in cash, one complimentary and, before the start, the last one still open. */
function entryFor(amountCents: number, until: Date, now: Date) {
  return (entrant: Entrant, index: number, { length }: readonly Entrant[]): PaidEntry => {
    // Only the last entrant can have an open payment, and only if `until` isn't in the past. With
    // 5 entrants and `until` at the present, index 4 is pending and dated 4 days back, index 3 is
    // complimentary if it is a guest, and index 0 is dated 20 days back.
    const isPaying = index === length - 1 && until >= now;
    const method = entrant.player || isPaying ? 'online' : index === length - 2 ? 'comp' : 'cash';
    return {
      id: randomUUID(),
      entrants: [entrant],
      method,
      state: isPaying ? 'pending_payment' : 'paid',
      amountCents: method === 'comp' ? 0 : amountCents,
      // Far enough in the past that some entries are on a finished bill.
      enteredAt: new Date(until.getTime() - (length - index) * 4 * DAY_MS),
      refundedAt: null,
      heldUntil: isPaying ? new Date(now.getTime() + DAY_MS) : null,
    };
  };
}

function playOn(tournament: Tournament, seed: TournamentSeed, at: Date, random: () => number): void {
  const { rounds = 0, tables = 0, end, hasClaim } = seed;
  const isPlayedOut = end === 'complete' || end === 'archived';
  // A played-out tournament ignores `rounds` and goes on until it is decided. isDecided is false
  // during registration, so at least one round gets paired.
  for (let round = 0; isPlayedOut ? !isDecided(tournament) : round < rounds; round++) {
    pairNextRound(tournament, at, random);
    for (const match of openMatches(tournament)) playMatch(tournament, match, random);
  }
  if (end) {
    // The final status is set only after the loop: isDecided returns false for every status but
    // 'active', so setting it earlier would keep the loop running forever.
    tournament.status = end;
  } else if (rounds > 0) {
    // One more round is paired and left in progress. With rounds 2, tables 1 and 8 players in a
    // Swiss event, the third round has four matches: one is played, three stay open, and the last
    // of these can get a claimed result. With 0 rounds the tournament stays in registration.
    pairNextRound(tournament, at, random);
    for (const match of openMatches(tournament).slice(0, tables)) playMatch(tournament, match, random);
    const last = openMatches(tournament).at(-1);
    if (hasClaim && last) claimResult(tournament, last, random);
  }
}
