/*
 * Moves demos forward by bots: one step on request, everything up to the end, or on a timer. All
 * of these combine two moves, playing the open matches and pairing the next round, and a round is
 * paired only when no match is open. The handlers take account and tournament from the request
 * context, so the middleware has to run first. Running timers are held in memory, while the chosen
 * interval is stored on the demo.
 */
import type { PlayerRecord } from '#shared/api/players';
import { SECOND_MS } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { DEMO_AUTOPLAY_SECONDS } from '#shared/tournament/setup/demo-tournaments';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { playMatch } from './bots';
import { tournamentGate } from './gate';
import { pairNextRound, readyContestants } from './pairing';
import { canSimulate } from './rights';
import { type Demo, isClosed, openMatches, type Tournament } from './tournament';
import { tournamentBook } from './tournament-book';
import { hasHumans } from './tournament-record';

/** Controls of demos, which are tournaments played by bots. They are deleted after a day. */
export function demoRuns({ http, use }: Ground) {
  const { now, after } = use(clock);
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { all, endWhenDecided, remove } = use(tournamentBook);
  /** Tournament → the function that stops its automatic play. */
  const autoplays = new Map<Tournament, () => void>();

  // Timers are lost when the process ends, so the demos already in the book get theirs again here,
  // for the time they have left.
  for (const tournament of all()) {
    const { demo } = tournament;
    if (demo) after(demo.expiresAt.getTime() - now().getTime(), () => remove(tournament));
  }

  // Without `includeHumans`, tables with a human stay open, and that also holds back the next
  // pairing.
  function playTables(tournament: Tournament, includeHumans: boolean): void {
    for (const match of openMatches(tournament)) {
      if (includeHumans || !hasHumans(tournament, match)) playMatch(tournament, match);
    }
    endWhenDecided(tournament);
  }

  // Returns whether a round was paired. The loop in simulate-all ends on false, which also comes
  // when fewer than two contestants are ready.
  function pairWhenDone(tournament: Tournament): boolean {
    const isDone = openMatches(tournament).length === 0 && !isClosed(tournament);
    if (!isDone || readyContestants(tournament).length < 2) return false;
    pairNextRound(tournament, now());
    return true;
  }

  /** Pairs a round in one step and plays its matches in the next, so that viewers can see the pairings. */
  function playOn(tournament: Tournament): void {
    const seconds = tournament.demo?.autoplaySeconds;
    if (!seconds || isClosed(tournament)) return;
    // With 10 seconds, a tick that finds nothing open pairs the round, and its results follow 10
    // seconds later. Each tick calls `playOn` again, which stops by itself once the tournament is
    // closed.
    const stop = after(seconds * SECOND_MS, () => {
      if (!pairWhenDone(tournament)) playTables(tournament, false);
      playOn(tournament);
    });
    autoplays.set(tournament, stop);
  }

  function requireStarted(tournament: Tournament): void {
    if (isClosed(tournament)) throw new Refusal(409, 'tournament_ended');
    if (tournament.status !== 'active') throw new Refusal(409, 'Start the demo first.');
  }

  // The order matters: the gate reads the account that must already be in the context, then adds
  // the tournament.
  const simulating = [member, allowed('dev.simulate')] as const;

  http.post('/api/tournament/tournaments/:id/simulate-step', ...simulating, async (c) => {
    const { includeHumans } = await bodyFields(c);
    const { tournament, account } = c.var;
    requireOwnDemo(tournament, account.player);
    requireStarted(tournament);
    // Unlike autoplay, a step also plays the round it has just paired. With `includeHumans` it
    // pairs nothing and only finishes the matches already open.
    if (includeHumans !== true) pairWhenDone(tournament);
    playTables(tournament, includeHumans === true);
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/simulate-all', ...simulating, (c) => {
    const { tournament, account } = c.var;
    requireOwnDemo(tournament, account.player);
    requireStarted(tournament);
    // Playing comes first, because a round with open matches can't be followed by a pairing.
    do playTables(tournament, true);
    while (pairWhenDone(tournament));
    return c.body(null, 204);
  });

  http.put('/api/tournament/tournaments/:id/autoplay', ...simulating, async (c) => {
    const { seconds } = await bodyFields(c);
    const { tournament, account } = c.var;
    const demo = requireOwnDemo(tournament, account.player);
    if (isClosed(tournament)) throw new Refusal(409, 'tournament_ended');
    if (seconds !== null && !isOneOf(DEMO_AUTOPLAY_SECONDS, seconds)) {
      throw new Refusal(400, 'Choose 10, 30 or 60 seconds.');
    }
    // Stop the old timer first, or two chains would play the same demo. With null, `playOn` then
    // starts nothing.
    autoplays.get(tournament)?.();
    demo.autoplaySeconds = seconds;
    playOn(tournament);
    return c.body(null, 204);
  });
}

function requireOwnDemo(tournament: Tournament, player: PlayerRecord): Demo {
  if (tournament.demo && canSimulate(tournament, player)) return tournament.demo;
  throw new Refusal(403, "Only the demo's creator can run it.");
}
