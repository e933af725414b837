import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { DEFAULT_TIEBREAKERS, type FormatConfigV2 } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';

const { rules, ...USUAL } = FORMAT_PRESETS_V2.custom.config;

/** Optional fields, each with a value of the expected type. */
const OPTIONAL = {
  rules: '',
  topCut: {},
  groupSize: 0,
  timerMode: '',
  extraTurns: 0,
  topCutGamesPerMatch: 0,
};

/**
 * Missing fields that must stay empty: the usual defaults would add steps to matches, or make health required in
 * reports.
 */
const EMPTY: UnknownRecord = { preset: '', name: '', heroRule: '', bring: 0, tiebreakers: [] };

/**
 * Reads a stored format. Since it is saved again later, all valid values are kept, even those that this client doesn't
 * offer. Only missing or invalid ones are replaced.
 */
export function soundFormat(stored: unknown): FormatConfigV2 {
  const given: UnknownRecord = isRecord(stored) ? { ...stored } : {};
  for (const [field, example] of Object.entries({ ...USUAL, ...OPTIONAL })) {
    if (!isOfKind(given[field], example)) delete given[field];
  }
  return { ...structuredClone({ ...USUAL, ...EMPTY }), ...given };
}

/** Fills in the fields that must not be empty when the format is saved. */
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
  // `swissRounds` is "auto" or a number.
  if (example === 'auto') return value === 'auto' || typeof value === 'number';
  if (Array.isArray(example)) return Array.isArray(value);
  return isRecord(example) ? isRecord(value) : typeof value === typeof example;
}
