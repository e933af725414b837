import type { HubTournament } from '#shared/api/hub-summary';
import type { ShopRecord } from '#shared/api/shops';
import { MAX_PASS_DAYS, PASS_START_GRACE_MINUTES } from '#shared/displays/pass-limits';
import { meridiemMinutes } from '#shared/lib/clock-times';
import { DAY_MS, epochMsOrNull, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { openState } from '#shared/shops/open-state';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone, wallMs, zonedParts } from '#shared/times/zones';

export type WindowKind = 'next2h' | 'next4h' | 'todayUntilClose' | 'custom' | 'tournament';

/** For how long somebody is to have control of a screen. */
export interface WindowChoice {
  kind: WindowKind;
  /** What the fields of a custom window hold, by the clocks of the shop. */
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

/** Null while the shop is closed, or has no closing time. */
export function untilClose({ hours, timezone }: Hours, now: number): PassWindow | null {
  const state = openState(hours, timezone, now);
  const closing = state.status === 'open' ? meridiemMinutes(state.closesAt) : null;
  if (closing === null) return null;
  const wallAt = (instant: number) => wallMs(zonedParts(instant, shopTimeZone({ timezone })));
  const wall = wallAt(now);
  const left = (closing * MINUTE_MS - (wall % DAY_MS) + DAY_MS) % DAY_MS;
  // Clocks may change before the shop closes.
  const change = wallAt(now + left) - (wall + left);
  return windowOf(now, now + left - change);
}

/** It ends with the tournament, which nobody knows beforehand: a day after its start is late enough. */
function forTournament({ id, startsAt }: HubTournament, now: number): PassWindow | string {
  const end = Math.max(epochMsOrNull(startsAt) ?? now, now) + DAY_MS;
  return end - now > MAX_PASS_DAYS * DAY_MS ? NOT_AVAILABLE : { ...windowOf(now, end), tournamentId: id };
}

function custom({ start, end }: WindowChoice, shop: Hours, now: number): PassWindow | string {
  const instantOf = (entered: string) => epochMsOrNull(zonedWallToUtc(entered, shopTimeZone(shop)));
  const [from, to] = [instantOf(start), instantOf(end)];
  if (from === null || to === null) return 'Set both a start and an end.';
  if (to <= from) return 'The end must be after the start.';
  if (from < now - PASS_START_GRACE_MINUTES * MINUTE_MS) return 'The start cannot be in the past.';
  if (to - from > MAX_PASS_DAYS * DAY_MS) return `A pass can last at most ${MAX_PASS_DAYS} days.`;
  return windowOf(from, to);
}

/** The window as it is sent, or what is wrong with it. */
export function passWindow(
  choice: WindowChoice,
  { shop, tournaments, now }: { shop: Hours; tournaments: readonly HubTournament[]; now: number },
): PassWindow | string {
  switch (choice.kind) {
    case 'next2h':
      return windowOf(now, now + 2 * HOUR_MS);
    case 'next4h':
      return windowOf(now, now + 4 * HOUR_MS);
    case 'todayUntilClose':
      return untilClose(shop, now) ?? NOT_AVAILABLE;
    case 'custom':
      return custom(choice, shop, now);
    case 'tournament': {
      const tournament = tournaments.find(({ id }) => id === choice.tournamentId);
      return tournament ? forTournament(tournament, now) : 'Pick a tournament.';
    }
  }
}
