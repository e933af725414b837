/*
 * Adds the routes with which organizers pair the next round, control the round clock and post
 * announcements. Before each handler, `member` and `allowed` run with the action that the route
 * needs, and the handler then takes the tournament from `c.var` and changes that object in place.
 * Requests that can't be carried out end in a 409 or 400.
 */
import type { NextRoundRefusal } from '#shared/api/tournament-calls';
import { numberOr } from '#shared/lib/numbers';
import { isOneOf } from '#shared/lib/records';
import { countText, cutText } from '#shared/lib/texts';
import { applyClockAction, type ClockAction } from '#shared/tournament/clock/clock-actions';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { tournamentGate } from './gate';
import { paidEntries, unpaidOf } from './paid-entries';
import { pairNextRound, readyContestants } from './pairing';
import { requireRunning } from './rights';
import { rosterProblem } from './rosters';
import { type Entrant, openMatches, type Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

const MESSAGE_MAX = 500;
const NAMES_MAX = 3;

/** Pairing and ending rounds, the round clock and announcements. */
export function rounds({ http, log, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { spoken } = use(bans);
  const { allowed } = use(tournamentGate);
  const { endWhenDecided } = use(tournamentBook);
  const { giveUp } = use(paidEntries);

  // The checks here come before the first change, so a request they refuse leaves the tournament
  // as it was. Keep `giveUp` and `pairNextRound` below them.
  http.post('/api/tournament/tournaments/:id/next-round', member, allowed('round.pair'), async (c) => {
    const { confirmPendingPayments } = await bodyFields(c);
    const { tournament } = c.var;
    requireRunning(tournament);
    // Open matches without a table number add nothing to this list.
    const pendingTables = openMatches(tournament).flatMap(({ table }) => table ?? []);
    if (pendingTables.length > 0) {
      const error = `${countText(pendingTables.length, 'table is', 'tables are')} still playing.`;
      return c.json<NextRoundRefusal>({ error, pendingTables }, 409);
    }
    const unpaid = unpaidOf(tournament);
    // Asks back instead of dropping people silently: the first call gets a code and the number of
    // unpaid entries, and a repeated call with exactly `true` gives these entries up.
    if (unpaid.length > 0 && confirmPendingPayments !== true) {
      return c.json<NextRoundRefusal>({ error: 'payments_pending', pending: unpaid.length }, 409);
    }
    const leaving = unpaid.flatMap(({ entrants }) => entrants);
    // Has to know who is leaving, as the unpaid entries are still in the tournament here. If two
    // of three ready players haven't paid, one remains, and the request is refused before anybody
    // loses their entry.
    requireField(tournament, leaving);
    for (const entry of unpaid) giveUp(tournament, entry);
    pairNextRound(tournament, now());
    endWhenDecided(tournament);
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/timer', member, allowed('timer.control'), async (c) => {
    const { action, minutes } = await bodyFields(c);
    const { tournament } = c.var;
    const change = clockActionOf(action, minutes);
    const answer = applyClockAction(tournament.clock, change, now().getTime());
    if (!answer.ok) throw new Refusal(409, answer.error);
    tournament.clock = answer.clock;
    // Setting the minutes also changes the tournament's own round length, while adding minutes
    // affects only the current clock.
    if (change.type === 'set') tournament.roundMinutes = change.minutes;
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/announcements', member, allowed('announce.post'), async (c) => {
    const { account, tournament } = c.var;
    const message = cutText(spoken(account.player, (await bodyFields(c)).message), MESSAGE_MAX);
    if (!message) throw new Refusal(400, 'Write something first.');
    tournament.announcements.push({ message, sentAt: now() });
    log(`[phones] ${tournament.name}: ${message}`);
    return c.body(null, 201);
  });
}

const SIMPLE_ACTIONS = ['start', 'pause', 'resume', 'reset'] as const;

/**
 * Turns the request's fields into an action for the clock. `add` counts in seconds, so 5 minutes
 * become 300, but `set` stays in minutes.
 */
function clockActionOf(action: unknown, minutes: unknown): ClockAction {
  if (isOneOf(SIMPLE_ACTIONS, action)) return { type: action };
  const given = numberOr(minutes, 0);
  if (action === 'add') return { type: 'add', sec: given * 60 };
  if (action === 'set') return { type: 'set', minutes: given };
  throw new Refusal(400, 'Unknown clock action');
}

/** Refuses to pair a round with fewer than two players, or with a player who has no hero. */
function requireField(tournament: Tournament, leaving: readonly Entrant[]): void {
  // A team is left out as a whole if one of its members is leaving.
  const field = readyContestants(tournament).filter(
    ({ members }) => !members.some((entrant) => leaving.includes(entrant)),
  );
  // Counts contestants, so a team of two counts once.
  if (field.length < 2) throw new Refusal(409, 'At least two players have to be ready.');
  const names = field
    .flatMap(({ members }) => members)
    .filter(({ roster }) => rosterProblem(tournament, roster))
    .map(({ name }) => name);
  if (names.length === 0) return;
  // Five names give three names and "2 more". With three or fewer, `others` isn't positive and
  // nothing is added.
  const others = names.length - NAMES_MAX;
  const shown = [...names.slice(0, NAMES_MAX), ...(others > 0 ? [`${others} more`] : [])].join(', ');
  throw new Refusal(409, `Too few heroes on the roster of ${shown}.`);
}
