import type { ExtraTurnsRule } from '#shared/api/round-clocks';
import { clamp, roundTo } from '#shared/lib/numbers';
import { extraTurnsDetail } from '#shared/tournament/clock/extra-turns';
import { ROUND_MINUTES_MAX, ROUND_MINUTES_MIN } from '#shared/tournament/clock/round-clock';

/** What is said when a round's time is up. */
export function roundTimeBanner(rule: ExtraTurnsRule): { heading: string; detail: string } {
  return { heading: 'TIME', detail: extraTurnsDetail(rule) };
}

/** The length of a round that somebody typed, brought within what the clock takes; null when it is no number. */
export function typedRoundMinutes(text: string): number | null {
  const minutes = text.trim() === '' ? Number.NaN : Number(text);
  return Number.isFinite(minutes) ? clamp(roundTo(minutes), ROUND_MINUTES_MIN, ROUND_MINUTES_MAX) : null;
}
