/*
 * Checks that reading a stored format repairs it without losing unknown values, and that the
 * result can be saved although some fields are empty.
 */
import { expect, test } from 'vitest';
import { validateFormatConfig } from './format-validation';
import { savableFormat, soundFormat } from './sound-format';

test('a stored format keeps its values, and missing or invalid ones get defaults', () => {
  const stored = { version: 2, preset: 'spring_cup', name: 'Ours', teamSize: 2, ban: 0, sponsor: 'Lantern' };
  // The text "3" isn't converted to a number: `bring` becomes 0, and the null becomes an empty
  // list.
  expect(soundFormat({ ...stored, bring: '3', swissRounds: 5, tiebreakers: null })).toEqual({
    ...soundFormat(null),
    ...stored,
    swissRounds: 5,
  });
});

test('a format without heroes and tiebreakers gets none, but can still be saved', () => {
  const format = soundFormat({ gamesPerMatch: 3 });
  expect(format).toMatchObject({ heroRule: '', tiebreakers: [], gamesPerMatch: 3 });
  expect(validateFormatConfig(savableFormat(format)).errors).toEqual([]);
});
