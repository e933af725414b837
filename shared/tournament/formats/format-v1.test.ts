/*
 * Checks the conversion between the two versions of the format in both directions, and the
 * decision whether older clients can run a tournament. The expected results are built from the
 * presets plus the flags for the old rules, so the tests follow when a preset's texts change.
 */
import { expect, test } from 'vitest';
import { LEGACY_TIEBREAKERS } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';
import { deriveV1Fields, type FormatConfigV1, needsV2Client, normalizeFormatConfig } from './format-v1';

// This preset is used because it has a nested `topCut`; a shallow copy would pass `toEqual` but
// share that object.
test("a format of version 2 is copied, so that changes don't affect the original", () => {
  const { config } = FORMAT_PRESETS_V2.groups_topcut;
  const copy = normalizeFormatConfig(config);
  expect(copy).toEqual(config);
  expect(copy.topCut).not.toBe(config.topCut);
  expect(copy.tiebreakers).not.toBe(config.tiebreakers);
});

// The second case shows that a known `preset` wins over the separate legacy format, the third that
// the latter counts when there is no preset. The last shows that an empty `rules` text is kept
// rather than replaced by that of the preset.
test.each([
  [null, null, 'single_hero', {}],
  [{ preset: 'swiss' }, 'bring4', 'single_hero', {}],
  [{}, 'bring3ban1', 'b3b1_ranked', { legacyBanOrder: true }],
  [
    { preset: 'bring4', name: 'Winter Lockout' },
    null,
    'lockout',
    { name: 'Winter Lockout', legacyLockReset: 'round5' },
  ],
  [{ preset: 'bring3ban1', rules: '' }, null, 'b3b1_ranked', { rules: '', legacyBanOrder: true }],
] as const)('the old format %j (%j) goes on as %s', (old, legacyFormat, preset, changes) => {
  expect(normalizeFormatConfig(old, legacyFormat)).toEqual({
    ...FORMAT_PRESETS_V2[preset].config,
    tiebreakers: LEGACY_TIEBREAKERS,
    legacySkipFirstPlayer: true,
    ...changes,
  });
});

test.each<[Partial<FormatConfigV1>, object]>([
  [{}, { name: 'Custom', rules: '', heroRule: 'open', bring: 0, ban: 0 }],
  [{ bring: 1 }, { heroRule: 'single', bring: 1 }],
  [
    { bring: 3, winLock: true },
    { heroRule: 'lockout', legacyLockReset: 'round5' },
  ],
  [
    { bring: 3, ban: 1 },
    { heroRule: 'bring_ban', bring: 3, ban: 1 },
  ],
  [{ bring: 3 }, { heroRule: 'play_all', pickReveal: 'sequential' }],
])('an old custom format with %j is converted to %j', (old, fields) => {
  const config = normalizeFormatConfig({ ...old, preset: 'custom' });
  expect(config).toMatchObject({ preset: 'custom', legacySkipFirstPlayer: true, ...fields });
  // `toMatchObject` ignores additional keys, so the absence of the flag needs its own check.
  expect('legacyLockReset' in config).toBe(old.winLock === true);
});

// A round trip: what was converted to version 2 has to come back with the same version 1 preset.
test.each(['bring3ban1', 'bring4', 'swiss'] as const)(
  'older clients treat the converted %s like the original',
  (preset) => {
    const config = normalizeFormatConfig({ preset });
    expect(deriveV1Fields(config)).toMatchObject({ preset, characterFormat: preset, base: 'swiss' });
    expect(needsV2Client(config)).toBe(false);
  },
);

test("older clients get the closest match for newer formats, but can't run them", () => {
  // The preset itself has no `legacyLockReset`, so it isn't passed off as the old 'bring4',
  // although `winLock` still tells that winners are locked.
  expect(deriveV1Fields(FORMAT_PRESETS_V2.lockout.config)).toMatchObject({
    preset: 'custom',
    characterFormat: 'bring3ban1',
    winLock: true,
  });
  // `custom` is in the list because its initial values are one game, random seeding, open picks in
  // sequence and a single hero. The two checks below change one field each, which is enough to
  // exclude it.
  const runByOldClients = Object.values(FORMAT_PRESETS_V2).filter(({ config }) => !needsV2Client(config));
  expect(runByOldClients.map(({ id }) => id)).toEqual(['single_hero', 'custom']);
  const { config } = FORMAT_PRESETS_V2.custom;
  expect(needsV2Client({ ...config, heroRule: 'play_all' })).toBe(true);
  expect(needsV2Client({ ...config, seeding: 'registration' })).toBe(true);
});
