import { isRecord, type UnknownRecord } from '#shared/lib/records';
import type { FormatConfigV2 } from './format-config';
import { FORMAT_PRESETS_V2 } from './format-presets';
import { type FormatConfigV1, normalizeFormatConfig } from './format-v1';
import { validateFormatConfig } from './format-validation';

/**
 * The format of a tournament, whichever version it was stored in. What nobody can run of it gives way to the usual, so
 * that all the rest still holds.
 */
export function soundFormat(stored: unknown): FormatConfigV2 {
  const config = isFirstVersion(stored) ? normalizeFormatConfig(stored) : stored;
  const given: UnknownRecord = isRecord(config) ? { ...config } : {};
  for (const { field } of validateFormatConfig(given).errors) delete given[field];
  // Rules are texts that somebody may have left out on purpose.
  const { rules, ...usual } = structuredClone(FORMAT_PRESETS_V2.custom.config);
  return { ...usual, ...given };
}

function isFirstVersion(stored: unknown): stored is Partial<FormatConfigV1> {
  return isRecord(stored) && stored.version !== 2 && typeof stored.preset === 'string';
}
