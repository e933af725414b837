import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { DEFAULT_TIEBREAKERS, type FormatConfigV2 } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';

const { rules, ...USUAL } = FORMAT_PRESETS_V2.custom.config;

/** The fields that a format may do without, by a value of their type. */
const OPTIONAL = {
  rules: '',
  topCut: {},
  groupSize: 0,
  timerMode: '',
  extraTurns: 0,
  topCutGamesPerMatch: 0,
};

/** Missing fields that don't get the usual values: those would add steps to matches, or require health in reports. */
const EMPTY: UnknownRecord = { preset: '', name: '', heroRule: '', bring: 0, tiebreakers: [] };

/**
 * The format of a tournament. It is saved again as it was read, so all that is given stays, also what this client wouldn't
 * choose; only what is missing or mistyped is filled in.
 */
export function soundFormat(stored: unknown): FormatConfigV2 {
  const given: UnknownRecord = isRecord(stored) ? { ...stored } : {};
  for (const [field, example] of Object.entries({ ...USUAL, ...OPTIONAL })) {
    if (!isOfKind(given[field], example)) delete given[field];
  }
  return { ...structuredClone({ ...USUAL, ...EMPTY }), ...given };
}

/** The format with values for those empty fields without which it can't be saved. */
export function savableFormat(format: FormatConfigV2): FormatConfigV2 {
  return {
    ...format,
    preset: format.preset || 'custom',
    name: format.name || USUAL.name,
    heroRule: format.heroRule || 'open',
    tiebreakers: format.tiebreakers.length > 0 ? format.tiebreakers : [...DEFAULT_TIEBREAKERS],
  };
}

function isOfKind(value: unknown, example: unknown): boolean {
  // As the number of rounds.
  if (example === 'auto') return value === 'auto' || typeof value === 'number';
  if (Array.isArray(example)) return Array.isArray(value);
  return isRecord(example) ? isRecord(value) : typeof value === typeof example;
}
