/*
 * Prepares the players of a tournament for its first round: organizers open and close check-in,
 * remove or alert those who are absent, set seeds and export the list as CSV. The state lives on
 * the tournament itself, as one `checkIn` phase plus `isCheckedIn` and `seed` on each entrant.
 * Removal and shuffling go through `contestantsOf`, so they act on whole teams. Opening, removing
 * and seeding are refused once a round exists.
 */
import { MINUTE_MS } from '#shared/lib/dates';
import { shuffled } from '#shared/lib/lists';
import { isWholeBetween } from '#shared/lib/numbers';
import { isRecord, ownValue } from '#shared/lib/records';
import { heroDisplayName } from '#shared/tournament/matches/hero-names';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { tournamentGate } from './gate';
import { paidEntries } from './paid-entries';
import { remove } from './player-list';
import { requireRunning } from './rights';
import { contestantsOf, hasDropped, isApproved, talliesOf } from './standings';
import type { Tournament } from './tournament';

function requireBeforeRounds({ rounds }: Tournament): void {
  if (rounds.length > 0) throw new Refusal(409, 'The first round has been paired.');
}

/** Check-in, seeding, and other actions on all players before the first round. */
export function checkIn({ http, log, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { release } = use(paidEntries);
  // Counted per tournament id, so all organizers of one tournament share the single alert a
  // minute.
  const alerts = attemptLimit(now, {
    most: 1,
    withinMs: MINUTE_MS,
    message: 'Please wait before sending another alert.',
  });

  function removeUnchecked(tournament: Tournament): void {
    const absent = tournament.entrants.filter(({ isCheckedIn }) => !isCheckedIn);
    // When one player of a team is missing, the whole team is removed.
    const leaving = contestantsOf(tournament)
      .map(({ members }) => members)
      .filter((members) => members.some((entrant) => absent.includes(entrant)))
      .flat();
    remove(tournament, leaving);
    release(tournament, leaving);
  }

  http.post('/api/tournament/tournaments/:id/check-in', member, allowed('checkin.manage'), async (c) => {
    const { action } = await bodyFields(c);
    const { tournament } = c.var;
    requireRunning(tournament);
    switch (action) {
      case 'open':
        requireBeforeRounds(tournament);
        // If a second organizer opens the check-in again, that must not reset players who have already checked in.
        if (tournament.checkIn === 'open') break;
        tournament.checkIn = 'open';
        // Each opening starts from zero: after a close and a second opening, everybody has to
        // check in again.
        for (const entrant of tournament.entrants) entrant.isCheckedIn = false;
        break;
      case 'close':
        // Closing is possible after pairing too, and it leaves a check-in that isn't open as it
        // was.
        if (tournament.checkIn === 'open') tournament.checkIn = 'closed';
        break;
      case 'remove-unchecked':
        requireBeforeRounds(tournament);
        // The flags say who is absent only while a check-in is running. Without one, this could
        // remove players who were never asked to check in.
        if (tournament.checkIn !== 'open') throw new Refusal(409, 'Open check-in first.');
        removeUnchecked(tournament);
        break;
      default:
        throw new Refusal(400, 'Unknown check-in action');
    }
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/check-in-alert', member, allowed('checkin.manage'), (c) => {
    const { id, name, entrants } = c.var.tournament;
    alerts.count(id);
    const absent = entrants.filter(({ isCheckedIn, isDropped }) => !isCheckedIn && !isDropped);
    log(`[phones] ${name}: check in now (to ${absent.length} players)`);
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/seed', member, allowed('seed.manage'), async (c) => {
    const { action, seeds } = await bodyFields(c);
    const { tournament } = c.var;
    requireBeforeRounds(tournament);
    // Only shuffling uses this field. Players who await approval or have dropped keep whatever
    // seed they had.
    const field = contestantsOf(tournament).filter((one) => isApproved(one) && !hasDropped(one));
    switch (action) {
      case 'shuffle':
        // Team members share one seed: everyone in the second team of the shuffled field gets 2.
        shuffled(field).forEach(({ members }, index) => {
          for (const entrant of members) entrant.seed = index + 1;
        });
        break;
      case 'reset':
        for (const entrant of tournament.entrants) entrant.seed = null;
        break;
      case 'manual':
        seedByHand(tournament, isRecord(seeds) ? seeds : {});
        break;
      default:
        throw new Refusal(400, 'Unknown seeding action');
    }
    return c.body(null, 204);
  });

  http.get('/api/tournament/tournaments/:id/players/export', member, allowed('player.edit'), (c) =>
    c.body(playerList(c.var.tournament), 200, { 'Content-Type': 'text/csv; charset=utf-8' }),
  );
}

/** Sets seeds by hand. If another player has the seed already, the two swap. */
function seedByHand({ entrants }: Tournament, seeds: Readonly<Record<string, unknown>>): void {
  const playing = entrants.filter(({ isDropped }) => !isDropped);
  // Players missing from `seeds` are skipped here, and ids that match no playing entrant are
  // ignored.
  const given = playing.flatMap((entrant) => {
    const seed = ownValue(seeds, entrant.id);
    return seed === undefined ? [] : [{ entrant, seed }];
  });
  const numbers = given.map(({ seed }) => seed);
  // All checks come before the first assignment, so a refused request leaves the seeds unchanged.
  if (!numbers.every((seed) => isWholeBetween(seed, 1, playing.length))) {
    throw new Refusal(400, `Seeds must be whole numbers from 1 to ${playing.length}.`);
  }
  if (new Set(numbers).size < numbers.length) throw new Refusal(400, 'Two players cannot share a seed.');
  // With A, B and C seeded 1, 2 and 3, giving A seed 3 hands 1 to C. As the given numbers differ,
  // a later swap can't take a seed away from a player who has just received it. If A had no seed
  // before, C ends up without one.
  for (const { entrant, seed } of given) {
    const holder = playing.find((other) => other.seed === seed);
    if (holder) holder.seed = entrant.seed;
    entrant.seed = Number(seed);
  }
}

/**
 * The order must match the cells that `playerList` builds for each row.
 */
const LIST_COLUMNS = ['Name', 'Team', 'Heroes', 'Record', 'Checked in', 'Status', 'Email'];

function playerList(tournament: Tournament): string {
  const tallyOf = talliesOf(tournament);
  const rows = contestantsOf(tournament).flatMap(({ id, name, members }) =>
    members.map((entrant) => {
      const { wins, losses, draws } = tallyOf(id);
      // Dropping outranks approval, so a dropped player who was never approved is listed as
      // Dropped.
      const status = entrant.isDropped ? 'Dropped' : entrant.isApproved ? 'In' : 'Awaiting approval';
      return [
        entrant.name,
        members.length > 1 ? name : '',
        entrant.roster.map((hero) => heroDisplayName(hero)).join(', '),
        `${wins}-${losses}-${draws}`,
        entrant.isCheckedIn ? 'Yes' : 'No',
        status,
        entrant.contactEmail,
      ];
    }),
  );
  return [LIST_COLUMNS, ...rows].map((cells) => `${cells.map(csvCell).join(',')}\r\n`).join('');
}

/**
 * Each cell is quoted and its inner quotes are doubled, so commas and quotes in names can't shift
 * the columns: Al "Ace" becomes "Al ""Ace""".
 */
function csvCell(text: string): string {
  // Spreadsheets would run a cell that starts with one of these characters as a formula.
  const safe = /^[=+\-@\t\r]/.test(text) ? `'${text}` : text;
  return `"${safe.replaceAll('"', '""')}"`;
}
