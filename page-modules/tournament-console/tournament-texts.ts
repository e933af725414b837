import { whenText } from '#modules/kit/frame/event-words';
import { library } from '#modules/kit/frame/libraries';
import { term } from '#modules/kit/frame/term';
import {
  TOURNAMENT_ACCENTS,
  type TournamentAccent,
  type TournamentRecord,
  type TournamentRow,
  type TournamentStatus,
} from '#shared/api/tournaments';
import { numberOr } from '#shared/lib/numbers';
import { hasOwnKey, isOneOf, ownValue } from '#shared/lib/records';
import { isValidTimeZone, type TimeZone, viewerTimeZone } from '#shared/times/zones';

const STATUS_TERMS = {
  registration: 'registrationOpen',
  active: 'live',
  complete: 'complete',
  cancelled: 'cancelled',
  archived: 'archived',
} as const satisfies Record<TournamentStatus, string>;

export function statusLabel(status: TournamentRow['status']): string {
  return hasOwnKey(STATUS_TERMS, status) ? term(STATUS_TERMS[status]) : 'Unknown';
}

/** Falls back to cyan for accents that this client doesn't know yet. */
export function drawnAccent(accent: string): TournamentAccent {
  return isOneOf(TOURNAMENT_ACCENTS, accent) ? accent : 'cyan';
}

/** Whether the tournament is over. */
export function isClosed({ status }: Pick<TournamentRow, 'status'>): boolean {
  return ['complete', 'cancelled', 'archived', 'deleted'].includes(status);
}

const STAGE_LABELS: Readonly<Record<string, string>> = {
  swiss: 'Swiss',
  groups: 'Groups',
  elimination: 'Top cut',
};

export function stageLabel({ status, currentRound, stage }: TournamentRecord): string {
  if (status === 'registration' || currentRound < 1) return 'Registration';
  return ownValue(STAGE_LABELS, stage) ?? 'Unknown';
}

/** "$12.50"; "$0.00" for anything that isn't a number. */
export function formatCents(cents: unknown): string {
  const amount = numberOr(cents, 0);
  return `${amount < 0 ? '-' : ''}$${(Math.abs(amount) / 100).toFixed(2)}`;
}

/** The allowed range of an entry fee, in cents. */
export function entryFeeBounds(): { min: number; max: number } {
  const { entryFeeMinCents, entryFeeMaxCents } = library('billing');
  return { min: numberOr(entryFeeMinCents, 500), max: numberOr(entryFeeMaxCents, 50_000) };
}

/** The service's share of each paid seat; null if unknown. */
export function platformFeeCents(): number | null {
  const fee = numberOr(library('billing').platformFeeCentsPerSeat, 0);
  return fee > 0 ? fee : null;
}

/** "Free entry" or e.g. "Paid entry $15.00"; "" if the service doesn't say. */
export function entryLabel({ entryType, entryFee }: Pick<TournamentRow, 'entryType' | 'entryFee'>): string {
  if (!entryType) return '';
  if (entryType === 'free') return 'Free entry';
  return `Paid entry${entryFee ? ` ${formatCents(entryFee.cents)}` : ''}`;
}

/** The time zone of the start time: the shop's, the tournament's own, or else the viewer's. */
function zoneOf({ hostShop, timeZone }: TournamentRow): TimeZone {
  return [hostShop?.timeZone, timeZone].find(isValidTimeZone) ?? viewerTimeZone();
}

/** "Mon, Jan 5 · 7:00 PM" */
export function startText(tournament: TournamentRow, zone = zoneOf(tournament)): string {
  return whenText(tournament.startsAt, null, zone, 'short') || 'TBD';
}

/** Name of a game that the service doesn't know. */
export function gameText({ gameType, customGameName }: TournamentRow): string {
  return customGameName || (gameType === 'OTHER' ? 'Custom' : '');
}
