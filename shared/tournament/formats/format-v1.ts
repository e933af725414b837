/*
 * Translates between the stored version 1 of a tournament format and version 2. Reading goes
 * through `normalizeFormatConfig`, which starts from a version 2 preset and adds flags that
 * preserve the old rules. For older clients, `deriveV1Fields` gives the closest version 1
 * description, while `needsV2Client` tells separately whether such a client can run the
 * tournament. The flags link both directions: without them, a converted lockout would no longer be
 * recognized as the old one.
 */
import { numberOr } from '#shared/lib/numbers';
import { isRecord, ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { type FormatConfigV2, type FormatPresetId, type HeroRule, LEGACY_TIEBREAKERS } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';

/** The lowest client version that can run local tournaments with formats of version 2. */
export const LOCAL_TOURNAMENT_V2_MIN_CLIENT_VERSION = '0.22.0';

/** Version 1 of the tournament format, which older clients still read. */
export interface FormatConfigV1 {
  preset: 'bring3ban1' | 'bring4' | 'swiss' | 'custom';
  name: string;
  base: 'swiss';
  bring: number;
  ban: number;
  /** True if a hero that has won is locked. */
  winLock: boolean;
  rules: string;
  characterFormat: 'bring3ban1' | 'bring4' | 'swiss' | 'open';
}

/**
 * `v1PresetOf` is the way back, so a change to one mapping has to be matched in the other.
 */
const PRESETS_OF_V1: Readonly<Record<FormatConfigV1['preset'], FormatPresetId>> = {
  bring3ban1: 'b3b1_ranked',
  bring4: 'lockout',
  custom: 'custom',
  swiss: 'single_hero',
};

/**
 * There is no entry for 'swiss', because anything not found here ends up as `single_hero` anyway.
 */
const PRESETS_OF_LEGACY_FORMATS: Readonly<Record<string, FormatPresetId>> = {
  bring3ban1: 'b3b1_ranked',
  bring4: 'lockout',
};

/** The flags that keep the old rules for tournaments with these presets. */
const LEGACY_FORMAT_FLAGS: Readonly<Partial<Record<FormatPresetId, Partial<FormatConfigV2>>>> = {
  b3b1_ranked: { legacyBanOrder: true },
  lockout: { legacyLockReset: 'round5' },
};

/** Converts a stored format of any version to version 2. */
export function normalizeFormatConfig(
  config: FormatConfigV2 | Partial<FormatConfigV1> | null | undefined,
  legacyFormat?: string | null,
): FormatConfigV2 {
  // Only the version is checked, not the fields. The deep copy lets callers change the result
  // without touching the stored object or a shared preset.
  if (isV2(config)) return structuredClone(config);
  const old = recordOf(config);
  // The format's own preset comes first, then the separate legacy format, then `single_hero`. With
  // preset 'swiss' and legacy format 'bring4', the result is therefore `single_hero`.
  const preset =
    ownValue(PRESETS_OF_V1, old.preset) ?? ownValue(PRESETS_OF_LEGACY_FORMATS, legacyFormat) ?? 'single_hero';
  const { config: base } = FORMAT_PRESETS_V2[preset];
  // The order matters: the flags or custom fields come last, so that for a custom format they
  // replace the hero rule and counts of the base. Checking the type of `name` and `rules` instead
  // of their truth keeps texts that were deliberately left empty.
  return {
    ...structuredClone(base),
    name: typeof old.name === 'string' ? old.name : base.name,
    rules: typeof old.rules === 'string' ? old.rules : base.rules,
    tiebreakers: [...LEGACY_TIEBREAKERS],
    legacySkipFirstPlayer: true,
    ...(preset === 'custom' ? customFieldsOf(old) : LEGACY_FORMAT_FLAGS[preset]),
  };
}

function isV2(config: unknown): config is FormatConfigV2 {
  return isRecord(config) && config.version === 2;
}

function customFieldsOf(old: Partial<FormatConfigV1>): Partial<FormatConfigV2> {
  const bring = numberOr(old.bring, 0);
  const ban = numberOr(old.ban, 0);
  const winLock = old.winLock === true;
  // Spreading `false` adds nothing, so without `winLock` the key is absent rather than undefined.
  return {
    heroRule: heroRuleOf(bring, ban, winLock),
    bring,
    ban,
    ...(winLock && { legacyLockReset: 'round5' }),
  };
}

/**
 * The number of heroes decides before the lock does: with `bring` 1, `winLock` has no effect on
 * the rule. With 3 heroes, `winLock` gives 'lockout' even if there is a ban; without it, one ban
 * gives 'bring_ban' and none gives 'play_all'.
 */
function heroRuleOf(bring: number, ban: number, winLock: boolean): HeroRule {
  if (bring <= 0) return 'open';
  if (bring === 1) return 'single';
  if (winLock) return 'lockout';
  return ban > 0 ? 'bring_ban' : 'play_all';
}

/** The version 1 fields for older clients. */
export function deriveV1Fields(config: FormatConfigV2): FormatConfigV1 {
  const format = recordOf(config);
  // `base` is 'swiss' for any structure, since version 1 has no other value. Callers need
  // `needsV2Client` to learn whether the result is more than an approximation.
  return {
    ...v1PresetOf(format),
    name: textOf(format.name),
    base: 'swiss',
    bring: numberOr(format.bring, 0),
    ban: numberOr(format.ban, 0),
    winLock: format.heroRule === 'lockout',
    rules: textOf(format.rules),
  };
}

function v1PresetOf({
  preset,
  heroRule,
  legacyLockReset,
}: Partial<FormatConfigV2>): Pick<FormatConfigV1, 'preset' | 'characterFormat'> {
  if (preset === 'b3b1_ranked') return { preset: 'bring3ban1', characterFormat: 'bring3ban1' };
  // Without the old reset rule, a lockout falls through to 'custom', because 'bring4' would
  // promise older clients the old behaviour.
  if (preset === 'lockout' && legacyLockReset === 'round5') {
    return { preset: 'bring4', characterFormat: 'bring4' };
  }
  const isOpen = heroRule === 'open';
  if (preset === 'single_hero') return { preset: 'swiss', characterFormat: isOpen ? 'open' : 'swiss' };
  return { preset: 'custom', characterFormat: isOpen ? 'open' : 'bring3ban1' };
}

/** True if the format has a feature that clients for version 1 can't run. */
export function needsV2Client(config: FormatConfigV2): boolean {
  const format = recordOf(config);
  const { structure, gamesPerMatch, teamSize, ban } = format;
  // These features rule out an older client whatever the preset, so they are tested first. A
  // missing ban counts as 0.
  if (structure !== 'swiss' || gamesPerMatch === 3 || teamSize === 2 || numberOr(ban, 0) > 1) return true;
  switch (format.preset) {
    case 'single_hero':
      return false;
    case 'b3b1_ranked':
      // The two presets with an old counterpart stay playable only while they carry the flag for
      // the old rules, which `normalizeFormatConfig` sets.
      return format.legacyBanOrder !== true;
    case 'lockout':
      return format.legacyLockReset !== 'round5';
    case 'custom':
      return (
        format.pickReveal !== 'sequential' ||
        format.seeding !== 'random' ||
        format.bo3DistinctWinners === true ||
        format.heroRule === 'play_all'
      );
    // The remaining presets, and unknown ones, have no counterpart in version 1.
    default:
      return true;
  }
}
