/*
 * Feeds random and damaged arguments to the functions that pages can call, and fails if one of
 * them throws; results aren't compared with anything. The function list is built from the module
 * objects, so a function added there is tested without a change here. Each run makes two calls:
 * one with purely random arguments, one with a damaged copy of the sound arguments listed for that
 * name.
 */
import { test } from 'vitest';
import { isRecord } from '#shared/lib/records';
import { fc } from '#shared/lib/testing/luck';
import { customFieldRules, demoBuilderModule, TOURNAMENT_MODULES } from './page-modules';

/** These functions throw for invalid arguments; all others must cope with any. */
const THROWING = ['seedOrder', 'singleElimBracket'];

/**
 * Modules also hold constants, which the type filter drops. What remains are pairs of name and
 * function, as test.each passes them on.
 */
const functions = [...Object.values(TOURNAMENT_MODULES), customFieldRules, demoBuilderModule]
  .flatMap((module): [string, unknown][] => Object.entries(module))
  .filter((entry): entry is [string, (...args: unknown[]) => unknown] => typeof entry[1] === 'function')
  .filter(([name]) => !THROWING.includes(name));

const clock = { mode: 'builtin', durationSec: 1800, startedAt: 0, pausedRemainingSec: 60, extraTurns: 0 };
const bracket = {
  size: 4,
  rounds: [
    [
      { slot: 0, p1: 'a', p2: 'b', winnerId: 'a' },
      { slot: 1, p1: 'c', p2: null },
    ],
  ],
};
/**
 * Game 2 of a best of 3, ready to be played: each player has made the one ban, and the starting
 * player and both picks for game 2 are set. So currentStep gives "active", which fits the report
 * for game 2 in the arguments of applyStep.
 */
const match = {
  format: {
    heroRule: 'bring_ban',
    ban: 1,
    gamesPerMatch: 3,
    bo3DistinctWinners: true,
    pickReveal: 'sequential',
  },
  p1: { id: 'a', roster: ['x', 'y'], lockedHeroes: ['x'], playedHeroes: ['y'] },
  p2: { id: 'b', roster: ['x', 'y'], lockedHeroes: [], playedHeroes: [] },
  games: [{ n: 1, winnerId: 'a', isDraw: false, p1Hero: 'x' }],
  bans: [
    { by: 'a', hero: 'x' },
    { by: 'b', hero: 'x' },
  ],
  banRollWinner: 'a',
  firstPlayers: [{ game: 2, by: 'b', choice: 'first' }],
  picks: [
    { game: 2, by: 'b', hero: 'y' },
    { game: 2, by: 'a', hero: 'y' },
  ],
};
const players = [
  { id: 'a', wins: 1, opponents: ['b', 'c', 'd'] },
  { id: 'b', wins: 1, opponents: ['a'] },
];
const results = [{ player1Id: 'a', player2Id: 'b', winnerId: 'a', games: [{ player1HealthRemaining: 3 }] }];

/** Function name → valid arguments, for functions that need more than simple values. */
const SOUND_ARGUMENTS: Readonly<Record<string, readonly unknown[]>> = {
  advanceBracket: [bracket, { '0-1': 'c' }],
  applyClockAction: [clock, { type: 'add', sec: 60 }, 0],
  applyStep: [match, { type: 'report_game', game: 2, winnerId: 'a', p1Hp: 3 }],
  bracketFinish: [bracket],
  bracketView: [
    bracket,
    { players: { a: { name: 'A' } }, matches: { '0-0': { games: [{}] } }, gamesPerMatch: 3 },
  ],
  clockState: [clock, 0],
  eliminationStandings: [bracket, [{ playerId: 'a' }]],
  groupsView: [[{ playerIds: ['a'] }], players, ['a']],
  legalHeroes: [match, 'a'],
  matchOutcome: [match],
  migrateTimer: [clock, { roundMinutes: 30 }],
  nextLocks: [match.p1, { heroRule: 'lockout' }, { hero: 'y', won: true }, 3],
  phaseOf: [match],
  rankStandings: [players, results, ['h2h', 'buchholz']],
  whoseTurn: [match],
};

const broken = fc.oneof(fc.constantFrom(null, undefined, '', 0, -1, 2.5, Number.NaN, [null]), fc.anything());

/** A copy of the value in which some parts are replaced, as `luck` decides. */
function damage(value: unknown, luck: () => { with: unknown } | null): unknown {
  // Luck is drawn once for each value, from the outside in. A struck object or array is replaced
  // whole, and its contents aren't visited.
  const struck = luck();
  if (struck) return struck.with;
  if (Array.isArray(value)) return value.map((entry) => damage(entry, luck));
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, damage(entry, luck)]));
}

test.each(functions)('%s takes whatever it is given', (name, call) => {
  // About one value in ten is struck. The replacement is wrapped in an object because it can be
  // null itself, which would otherwise look like no strike.
  const strikes = fc.infiniteStream(
    fc.oneof(
      { weight: 9, arbitrary: fc.constant(null) },
      { weight: 1, arbitrary: fc.record({ with: broken }) },
    ),
  );
  fc.assert(
    fc.property(strikes, fc.array(broken, { maxLength: 4 }), (luck, args) => {
      call(...args);
      // All arguments draw from the same stream, so the damage differs between them. A function
      // without listed arguments is called with none here.
      call(...(SOUND_ARGUMENTS[name] ?? []).map((argument) => damage(argument, () => luck.next().value)));
    }),
    { numRuns: 200 },
  );
});
