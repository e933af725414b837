import { isRecord, type UnknownRecord } from '#shared/lib/records';
import type { FormatConfigV2 } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';
import { type FormatConfigV1, normalizeFormatConfig } from './format-v1';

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

/**
 * The format of a tournament, whichever version it was stored in. It is saved again as it was read, so all that is given
 * stays, also what this client wouldn't choose; only what is missing or mistyped is as usual.
 */
export function soundFormat(stored: unknown): FormatConfigV2 {
  const config = isFirstVersion(stored) ? normalizeFormatConfig(stored) : stored;
  const given: UnknownRecord = isRecord(config) ? { ...config } : {};
  for (const [field, example] of Object.entries({ ...USUAL, ...OPTIONAL })) {
    if (!isOfKind(given[field], example)) delete given[field];
  }
  // Who says nothing of heroes asks nobody for any.
  return { ...structuredClone(USUAL), bring: 0, ...given };
}

function isOfKind(value: unknown, example: unknown): boolean {
  // As the number of rounds.
  if (example === 'auto') return value === 'auto' || typeof value === 'number';
  if (Array.isArray(example)) return Array.isArray(value);
  return isRecord(example) ? isRecord(value) : typeof value === typeof example;
}

function isFirstVersion(stored: unknown): stored is Partial<FormatConfigV1> {
  // Only the second version has a structure, and some services leave out its number.
  const hasStructure = isRecord(stored) && typeof stored.structure === 'string';
  return isRecord(stored) && stored.version !== 2 && !hasStructure && typeof stored.preset === 'string';
}
