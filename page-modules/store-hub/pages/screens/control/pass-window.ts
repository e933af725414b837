import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { screenLimit } from '#modules/store-hub/screen-limits';
import type { ShopRecord } from '#shared/api/shops';
import type { StoreTournament } from '#shared/api/store-summary';
import { PASS_START_GRACE_MINUTES } from '#shared/displays/pass-limits';
import { DAY_MS, epochMsOrNull, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';

export type WindowKind = 'next2h' | 'next4h' | 'todayUntilClose' | 'custom' | 'tournament';

/** The period during which somebody may control a screen. */
export interface WindowChoice {
  kind: WindowKind;
  /** Values of the fields for a custom period, in the time zone of this device. */
  start: string;
  end: string;
  tournamentId: string;
}

export interface PassWindow {
  startsAt: string;
  endsAt: string;
  tournamentId?: string;
}

type Hours = Pick<ShopRecord, 'hours' | 'timezone'>;

const NOT_AVAILABLE = 'That time window is not available right now.';

function windowOf(start: number, end: number): PassWindow {
  return { startsAt: new Date(start).toISOString(), endsAt: new Date(end).toISOString() };
}

/** Reads the answer of a host's function, which is null if the period isn't available. */
function windowFrom(answer: { startsAt: unknown; endsAt: unknown } | null | undefined): PassWindow | null {
  const [start, end] = [epochMsOrNull(answer?.startsAt), epochMsOrNull(answer?.endsAt)];
  return start === null || end === null ? null : windowOf(start, end);
}

const HOURS: Partial<Record<WindowKind, number>> = { next2h: 2, next4h: 4 };

/**
 * The period for a preset. Presets that depend on opening hours are available only if the host has `passPresetWindow`.
 */
export function presetWindow(kind: WindowKind, { hours, timezone }: Hours, now: number): PassWindow | null {
  const { passPresetWindow } = library('screens');
  if (typeof passPresetWindow === 'function') {
    return windowFrom(attempt(passPresetWindow, kind, now, timezone, hours));
  }
  const length = HOURS[kind];
  return length === undefined ? null : windowOf(now, now + length * HOUR_MS);
}

const TOURNAMENT_HOURS = 3;

/** Only hosts with `tournamentPassWindow` offer a period for a tournament. */
function forTournament({ id, startsAt }: StoreTournament, now: number): PassWindow | string {
  const start = epochMsOrNull(startsAt);
  const end = start === null ? null : start + TOURNAMENT_HOURS * HOUR_MS;
  const window = windowFrom(attempt(library('screens').tournamentPassWindow, now, end));
  return window ? { ...window, tournamentId: id } : NOT_AVAILABLE;
}

function custom({ start, end }: WindowChoice, now: number): PassWindow | string {
  const [from, to] = [epochMsOrNull(start), epochMsOrNull(end)];
  if (from === null || to === null) return 'Set both a start and an end.';
  if (to <= from) return 'The end must be after the start.';
  if (from < now - PASS_START_GRACE_MINUTES * MINUTE_MS) return 'The start cannot be in the past.';
  const days = screenLimit('MAX_PASS_DAYS');
  if (to - from > days * DAY_MS) return `A pass can last at most ${days} days.`;
  return windowOf(from, to);
}

/** The period to send, or an error text. */
export function passWindow(
  choice: WindowChoice,
  { shop, tournaments, now }: { shop: Hours; tournaments: readonly StoreTournament[]; now: number },
): PassWindow | string {
  if (choice.kind === 'custom') return custom(choice, now);
  if (choice.kind !== 'tournament') return presetWindow(choice.kind, shop, now) ?? NOT_AVAILABLE;
  const tournament = tournaments.find(({ id }) => id === choice.tournamentId);
  return tournament ? forTournament(tournament, now) : 'Pick a tournament.';
}
