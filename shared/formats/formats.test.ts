/*
 * Checks the format lookups against the real format table rather than made-up data, so a change to
 * a game's rules can fail these tests. It also checks that the counters of each game name only
 * formats which that game has.
 */
import { expect, test } from 'vitest';
import { GAME_TYPES } from '#shared/games/game-types';
import { GAME_COUNTERS } from './counters';
import {
  defaultFormat,
  displayTrackers,
  findFormat,
  formatSupportsMode,
  formatsFor,
  isRankedAllowed,
  matchLengthsOf,
} from './formats';

test('format ids are only unique within a game', () => {
  // The same id gives 20 life in one game and 6 prizes in the other, so a lookup needs the game as
  // well.
  expect(findFormat('MTG', 'standard')?.lifeDefault).toBe(20);
  expect(findFormat('POKEMON_TCG', 'standard')?.lifeDefault).toBe(6);
  // Lorcana has a format, but its id is "core". An unknown id gives null, not the default format.
  expect(findFormat('LORCANA', 'standard')).toBeNull();
  // The total over all games, which has to change whenever a format is added or removed.
  expect(GAME_TYPES.flatMap(formatsFor)).toHaveLength(24);
});

// The first two are known games with an empty list. "toString" is a property that every plain
// object inherits, so it must not count as an entry of the table.
test.each(['KAPOW', 'OTHER', 'toString', null])('%s has no formats', (gameType) => {
  expect(formatsFor(gameType)).toEqual([]);
  expect(defaultFormat(gameType)).toBeNull();
});

// The refusals have different reasons: Commander allows pod3 but doesn't rank it, Standard has no
// pod3 at all, and the last two formats are never ranked.
test.each([
  ['MTG', 'commander', '1v1', true],
  ['MTG', 'commander', 'pod3', false],
  ['MTG', 'standard', 'pod3', false],
  ['POKEMON_TCG', 'limited', '1v1', false],
  ['STAR_WARS_UNLIMITED', 'twin-suns', 'multi', false],
] as const)('ranked play of %s %s in %s: %s', (gameType, formatId, mode, allowed) => {
  expect(isRankedAllowed(gameType, formatId, mode)).toBe(allowed);
});

test('a format only supports its own modes', () => {
  expect(formatSupportsMode('RIFTBOUND', 'ffa3', 'pod3')).toBe(true);
  expect(formatSupportsMode('RIFTBOUND', 'ffa3', '1v1')).toBe(false);
});

test('side trackers are not shown as scores', () => {
  expect(displayTrackers(findFormat('STAR_WARS_UNLIMITED', 'premier'))).toEqual(['baseHp']);
  expect(displayTrackers(findFormat('MTG', 'commander'))).toEqual(['life', 'commanderDamage']);
  expect(displayTrackers(null)).toEqual([]);
});

test('a format without match lengths is played as single games', () => {
  const format = findFormat('YU_GI_OH', 'advanced');
  expect(format && matchLengthsOf(format)).toEqual(['bo3', 'bo1']);
  // An empty list still has to give one length, so that callers have a default.
  expect(format && matchLengthsOf({ ...format, matchLengths: [] })).toEqual(['bo1']);
});

test('counters only refer to formats of their game', () => {
  // Collects the unknown ids instead of a yes or no, so a failure shows which ones are wrong. A
  // counter without `formats` adds nothing.
  const strays = GAME_TYPES.flatMap((gameType) =>
    GAME_COUNTERS[gameType]
      .flatMap(({ formats = [] }) => formats)
      .filter((formatId) => !findFormat(gameType, formatId)),
  );
  expect(strays).toEqual([]);
});
