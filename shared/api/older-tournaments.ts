import { toEpochMs } from '#shared/lib/dates';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isRecord, recordOf, type UnknownRecord } from '#shared/lib/records';
import { DEFAULT_ROUND_MINUTES } from '#shared/tournament/clock/round-clock';
import { normalizeFormatConfig } from '#shared/tournament/formats/format-v1';

/**
 * Stored tournaments are never migrated, so older ones have other fields. These functions convert them to the current
 * form.
 */

/** Converts tournaments stored before version 2 of the format configuration. */
export function updatedTournament(stored: UnknownRecord): UnknownRecord {
  const { formatConfigV2, formatConfig } = stored;
  const format = recordOf(formatConfigV2 ?? formatConfig);
  return {
    ...stored,
    formatConfigV2: isFirstVersion(format, isRecord(formatConfigV2)) ? normalizeFormatConfig(format) : format,
    formatName: format.name,
  };
}

/** Presets that only formats of the first version have. "custom" is in both. */
const OLDER_PRESETS = ['bring3ban1', 'bring4', 'swiss'];

/** Some services leave out the number of the version, but only formats of the second have a structure. */
function isFirstVersion({ preset, structure }: UnknownRecord, isInNewerField: boolean): boolean {
  if (typeof preset !== 'string' || typeof structure === 'string') return false;
  return !isInNewerField || OLDER_PRESETS.includes(preset);
}

/** Converts timers stored before they contained a `clock`. */
export function updatedTimer(stored: UnknownRecord): UnknownRecord {
  if (isRecord(stored.clock)) return stored;
  const {
    mode,
    state,
    durationSec,
    duration = DEFAULT_ROUND_MINUTES,
    running,
    startedAt,
    pausedRemainingSec,
  } = stored;
  const length = numberOr(durationSec, Math.max(0, numberOr(duration, 0)) * 60);
  const clock = {
    mode: mode === 'external' || state === 'external' ? 'external' : 'builtin',
    durationSec: length,
    startedAt: (running === true && length > 0 && toEpochMs(startedAt)) || null,
    pausedRemainingSec: state === 'paused' ? finiteOrNull(pausedRemainingSec) : null,
  };
  return { ...stored, clock, isOlder: true };
}

/** Converts matches stored when a player could ban only one hero and a match had only one game. */
export function updatedMatch(stored: UnknownRecord): UnknownRecord {
  const { player1Id, player2Id, banFirstPlayerId, firstPlayerId } = stored;
  const heroes = (first: unknown, second: unknown, more: object = {}) =>
    [
      { by: player1Id, hero: first, ...more },
      { by: player2Id, hero: second, ...more },
    ].filter(({ hero }) => hero);
  const known = (list: unknown, otherwise: readonly object[]) =>
    Array.isArray(list) && list.length > 0 ? list : otherwise;
  return {
    ...stored,
    banRollWinnerId: stored.banRollWinnerId ?? banFirstPlayerId,
    bans: known(stored.bans, heroes(stored.player1Ban, stored.player2Ban)),
    firstPlayers: known(
      stored.firstPlayers,
      firstPlayerId ? [{ game: 1, by: firstPlayerId, choice: 'first' }] : [],
    ),
    selections: known(
      stored.selections,
      heroes(stored.player1SelectedHero, stored.player2SelectedHero, { game: 1 }),
    ),
  };
}
