/*
 * Checks the labels of single field values and the summary sentences, using real presets as input,
 * so a changed preset can also change the expected sentences here.
 */
import { expect, test } from 'vitest';
import type { FormatPresetId } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';
import { formatFieldLabel, formatSummarySentence } from './format-texts';

// `toString` is inherited by every plain object but isn't a format field, so its value has to be
// turned into words like any unknown key.
test.each([
  ['teamSize', 2, '2-player teams'],
  ['structure', 'double_elim', 'Double elim'],
  ['structure', 'constructor', 'Constructor'],
  ['toString', 'best_of--5', 'Best of 5'],
  ['structure', undefined, ''],
])('the label of %s %j is %j', (field, value, label) => {
  expect(formatFieldLabel(field, value)).toBe(label);
});

// `teams_2v2` leaves `swissRounds` at 'auto', so its sentence names no number of rounds.
test.each<[FormatPresetId, string]>([
  ['lockout_national', 'Swiss + top cut, 4 rounds, best of 1. Heroes lock out after use.'],
  ['b3b1_bo3_league', 'Swiss, 4 rounds, best of 3. Bring 3, ban 1.'],
  ['teams_2v2', 'Swiss, best of 1. One hero per player. 2-player teams.'],
  ['bring4_play4', 'Swiss, 4 rounds, best of 1. Play all 4 heroes.'],
])('the summary of %s', (preset, summary) => {
  expect(formatSummarySentence(FORMAT_PRESETS_V2[preset].config)).toBe(summary);
});

// The first case also covers the singular "1 round"; in the second, the 3 is dropped because the
// structure has no Swiss part.
test('the summary contains the number of rounds only if there are Swiss rounds', () => {
  const { config } = FORMAT_PRESETS_V2.single_hero;
  expect(formatSummarySentence({ ...config, swissRounds: 1, heroRule: 'open' })).toBe(
    'Swiss, 1 round, best of 1. Any hero.',
  );
  expect(formatSummarySentence({ ...config, swissRounds: 3, structure: 'single_elim' })).toBe(
    'Single elimination, best of 1. One hero per player.',
  );
});
