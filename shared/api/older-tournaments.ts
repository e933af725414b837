import { toEpochMs } from '#shared/lib/dates';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { DEFAULT_ROUND_MINUTES } from '#shared/tournament/clock/round-clock';

/**
 * Stored tournaments are never migrated, so older ones have other fields. These functions convert them to the current
 * form.
 */

/** Converts tournaments stored before version 2 of the format configuration. */
export function updatedTournament(stored: UnknownRecord): UnknownRecord {
  const formatConfigV2 = stored.formatConfigV2 ?? stored.formatConfig;
  return { ...stored, formatConfigV2, formatName: isRecord(formatConfigV2) ? formatConfigV2.name : '' };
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
