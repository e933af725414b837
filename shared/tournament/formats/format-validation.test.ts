/*
 * Checks which formats are accepted and the exact messages for those that aren't. Most cases
 * change a few fields of a valid preset, so that each error can be traced to the change. All
 * presets are validated too, which means that a preset edited beyond the limits fails here.
 */
import { expect, test } from 'vitest';
import { FORMAT_PRESETS_V2 } from './format-presets';
import { validateFormatConfig } from './format-validation';

/**
 * The base for most cases: three heroes, one ban, one game per match and no top cut.
 */
const valid = FORMAT_PRESETS_V2.b3b1_ranked.config;
const single = FORMAT_PRESETS_V2.single_hero.config;

/**
 * Lays the changes over a valid format and joins field and message into one text, so that a case
 * can be written on one line. A change to `undefined` overwrites the value and thus stands for a
 * missing field.
 */
const errorsOf = (changes: object, base: object = valid) =>
  validateFormatConfig({ ...base, ...changes }).errors.map(({ field, message }) => `${field}: ${message}`);

test.each(Object.values(FORMAT_PRESETS_V2))('the preset $id can be played as it is', ({ id, config }) => {
  expect(validateFormatConfig(config)).toEqual({ ok: true, errors: [] });
  expect(config.preset).toBe(id);
});

// `name` consists of a space, which counts as empty after trimming.
test('all errors are reported at once, in the order of the form', () => {
  expect(validateFormatConfig({ ...valid, version: 1, preset: 'mine', name: ' ' })).toEqual({
    ok: false,
    errors: [
      { field: 'version', message: 'formatConfig version must be 2' },
      { field: 'preset', message: 'unknown preset "mine"' },
      { field: 'name', message: 'name is required' },
    ],
  });
});

const SWISS_ROUNDS = 'swissRounds: swissRounds must be "auto" or an integer from 1 to 20';
const ONE_OF_BOTH = 'topCut: topCut must specify exactly one of size or percent';

// Expected lists are complete, so a case also fails if an additional error appears. The cases with
// 20 rounds and 100 percent have no errors and pin the upper limits as inclusive. A ban of 3 fails
// because it equals `bring` and would leave no hero to play.
test.each([
  [{ name: 'x'.repeat(61) }, ['name: name must be 60 characters or fewer']],
  [{ rules: 'x'.repeat(4001) }, ['rules: rules must be 4000 characters or fewer']],
  [
    { structure: 'league' },
    ['structure: structure must be one of swiss, single_elim, swiss_topcut, groups_topcut'],
  ],
  [{ swissRounds: undefined }, [SWISS_ROUNDS]],
  [{ swissRounds: 2.5 }, [SWISS_ROUNDS]],
  [{ swissRounds: 21 }, [SWISS_ROUNDS]],
  [{ swissRounds: 20 }, []],
  [{ topCut: {} }, [ONE_OF_BOTH]],
  [{ topCut: { size: 4, percent: 50 } }, [ONE_OF_BOTH]],
  [{ topCut: { size: 1 } }, ['topCut: topCut.size must be an integer of at least 2']],
  [{ topCut: { percent: 100.5 } }, ['topCut: topCut.percent must be greater than 0 and at most 100']],
  [{ topCut: { percent: 100 } }, []],
  [{ groupSize: 17 }, ['groupSize: groupSize must be an integer from 2 to 16']],
  [{ seeding: 'rating' }, ['seeding: seeding must be one of random, registration']],
  [{ teamSize: 3 }, ['teamSize: teamSize must be 1 or 2']],
  [{ teamSize: 2 }, ['teamSize: 2v2 teams (teamSize 2) require heroRule "single"']],
  // With an unknown rule `bring` can't be checked, so there is only one error.
  [{ heroRule: 'toString', bring: 99 }, ['heroRule: unknown heroRule "toString"']],
  [{ bring: 9 }, ['bring: bring must be between 2 and 8 for heroRule "bring_ban"']],
  [{ ban: 3 }, ['ban: ban must be at least 1 and less than bring for heroRule "bring_ban"']],
  [{ pickReveal: 'late' }, ['pickReveal: pickReveal must be one of sequential, hidden']],
  [{ gamesPerMatch: 2 }, ['gamesPerMatch: gamesPerMatch must be 1 or 3']],
  [{ roundMinutes: 4 }, ['roundMinutes: roundMinutes must be an integer from 5 to 10080']],
  [{ timerMode: 'hourglass' }, ['timerMode: timerMode must be builtin or external']],
  [{ extraTurns: 11 }, ['extraTurns: extraTurns must be an integer from 0 to 10']],
  [{ topCutGamesPerMatch: 5 }, ['topCutGamesPerMatch: topCutGamesPerMatch must be 1 or 3']],
  [{ tiebreakers: [] }, ['tiebreakers: tiebreakers must be a non-empty array']],
  [
    { tiebreakers: ['wins', 'age'] },
    ['tiebreakers: tiebreakers may only contain h2h, median_buchholz, buchholz, health_diff, wins'],
  ],
])('a format with %j has the errors %j', (changes, errors) => {
  expect(errorsOf(changes)).toEqual(errors);
});

// For this rule the lower and upper limit of `bring` are both 1, so the message names one number
// instead of a range.
test("a format for a single hero can't have more heroes or bans", () => {
  expect(errorsOf({ bring: 2, ban: 1 }, single)).toEqual([
    'bring: bring must be 1 for heroRule "single"',
    'ban: ban must be 0 for heroRule "single"',
  ]);
  expect(errorsOf({ teamSize: 2, structure: 'swiss_topcut' }, single)).toEqual([
    'teamSize: 2v2 Teams runs Swiss only',
  ]);
  // Two errors for the same field are intended: the preset has only one game per match and only
  // one hero, and organizers have to change both.
  expect(errorsOf({ bo3DistinctWinners: true }, single)).toEqual([
    'bo3DistinctWinners: bo3DistinctWinners requires gamesPerMatch 3',
    'bo3DistinctWinners: bo3DistinctWinners requires at least 2 heroes available',
  ]);
});

// Compares only the fields, not the messages. `null` isn't treated as an absent `topCut`; only
// `undefined` is.
test.each([{ topCut: null }, { topCut: 8 }, { name: 7 }])('%j is an error of its field', (changes) => {
  const fields = validateFormatConfig({ ...valid, ...changes }).errors.map(({ field }) => field);
  expect(fields).toEqual(Object.keys(changes));
});
