import { toEpochMs } from '#shared/lib/dates';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { DEFAULT_ROUND_MINUTES } from '#shared/tournament/clock/round-clock';

/**
 * Tournaments stay as they were stored, and older ones say some things in other ways. These functions say them as the
 * records of today do.
 */

/** Before there were formats of the second version. */
export function updatedTournament(stored: UnknownRecord): UnknownRecord {
  const formatConfigV2 = stored.formatConfigV2 ?? stored.formatConfig;
  return { ...stored, formatConfigV2, formatName: isRecord(formatConfigV2) ? formatConfigV2.name : '' };
}

/** Before a timer held a clock. */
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

/** Before a player could ban more than one hero, or a match have more than one game. */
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
