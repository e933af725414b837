import type { ExtraTurnsRule } from '#shared/api/round-clocks';
import { clamp, roundTo } from '#shared/lib/numbers';
import { extraTurnsDetail } from '#shared/tournament/clock/extra-turns';
import { ROUND_MINUTES_MAX, ROUND_MINUTES_MIN } from '#shared/tournament/clock/round-clock';

/** The notice when the time of a round is up. */
export function roundTimeBanner(rule: ExtraTurnsRule): { heading: string; detail: string } {
  return { heading: 'TIME', detail: extraTurnsDetail(rule) };
}

/** Parses the typed length of a round and limits it to the allowed range. Null if it isn't a number. */
export function typedRoundMinutes(text: string): number | null {
  const minutes = text.trim() === '' ? Number.NaN : Number(text);
  return Number.isFinite(minutes) ? clamp(roundTo(minutes), ROUND_MINUTES_MIN, ROUND_MINUTES_MAX) : null;
}
