/*
 * Turns two unchecked lists, the tournaments a viewer plays in and those they host, into one short
 * list of rows for display. `rowsOf` drops the entries that are malformed or that `currentStatus`
 * rejects and fills in the texts for the rest. `myEventsList` then merges both lists by id, sorts
 * the rows and cuts them to `MY_EVENTS_MAX`. The current time is passed in throughout, so the same
 * input gives the same result.
 */
import { DAY_MS, epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { sortedBy } from '#shared/lib/sorting';
import { textOf } from '#shared/lib/texts';

export const MY_EVENTS_MAX = 5;
/** A tournament that hasn't started is listed from 7 days before its scheduled start until 2 days after it. */
export const MY_EVENTS_DAYS_AHEAD = 7;
export const MY_EVENTS_DAYS_BEHIND = 2;

/** A tournament in which the viewer plays or which they organize. */
export interface MyEvent {
  id: string;
  name: string;
  status: 'active' | 'registration';
  /**
   * Null if the source has no string here. Such a row sorts after the dated ones of the same
   * status.
   */
  startsAt: string | null;
  shopName: string;
  role: 'playing' | 'hosting';
  /** The viewer's results; empty for organizers. */
  standing: string;
  /**
   * Empty for organizers, like `standing`, or if the tournament has none.
   */
  joinCode: string;
  statusLabel: string;
}

/**
 * Drops the fraction toward zero, so 2.9 becomes 2.
 */
function wholeOr0(value: unknown): number {
  return Math.trunc(numberOr(value, 0));
}

/** "2-1-1 · 7 pts · Rank #3" */
export function standingSummary(standing: unknown): string {
  if (!isRecord(standing)) return '';
  const { wins, losses, draws, matchPoints, rank, dropped, approved } = standing;
  const record = [wholeOr0(wins), wholeOr0(losses), wholeOr0(draws)];
  // Draws appear only if there are some: 3 wins and 1 loss give "3-1", and one more draw gives
  // "3-1-1".
  const parts = [record.slice(0, wholeOr0(draws) > 0 ? 3 : 2).join('-'), `${wholeOr0(matchPoints)} pts`];
  if (wholeOr0(rank) > 0) parts.push(`Rank #${wholeOr0(rank)}`);
  // A dropped player doesn't also read as awaiting approval, even if `approved` is false.
  if (dropped === true) parts.push('Dropped');
  else if (approved === false) parts.push('Awaiting approval');
  return parts.join(' · ');
}

export function startsInLabel(start: number, now: number): string {
  // Rounding down also makes a start in the past negative, which the next line catches as "Starts
  // now".
  const minutes = Math.floor((start - now) / MINUTE_MS);
  if (minutes < 1) return 'Starts now';
  if (minutes < 60) return `Starts in ${minutes}m`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `Starts in ${hours}h` : `Starts in ${Math.floor(hours / 24)}d`;
}

/** The tournament's status, or null if it should not be listed now. */
function currentStatus(tournament: UnknownRecord, now: number): MyEvent['status'] | null {
  if (tournament.isDemo === true) return null;
  // Running tournaments are listed whatever their start, so this must come before the date check.
  if (tournament.status === 'active') return 'active';
  const start = epochMsOrNull(tournament.startsAt);
  const isNear =
    start !== null &&
    start >= now - MY_EVENTS_DAYS_BEHIND * DAY_MS &&
    start <= now + MY_EVENTS_DAYS_AHEAD * DAY_MS;
  return tournament.status === 'registration' && isNear ? 'registration' : null;
}

function rowsOf(tournaments: unknown, role: MyEvent['role'], now: number): MyEvent[] {
  if (!Array.isArray(tournaments)) return [];
  // Returning an empty array from `flatMap` leaves the entry out, which filters and converts in
  // one pass.
  return tournaments.filter(isRecord).flatMap((tournament): MyEvent[] => {
    const id = textOf(tournament.id);
    const status = currentStatus(tournament, now);
    if (id === '' || !status) return [];
    const { hostShop, startsAt } = tournament;
    const plays = role === 'playing';
    return [
      {
        id,
        name: textOf(tournament.name) || 'Untitled',
        status,
        startsAt: typeof startsAt === 'string' ? startsAt : null,
        shopName: isRecord(hostShop) ? textOf(hostShop.name) : '',
        role,
        standing: plays ? standingSummary(tournament.standing) : '',
        joinCode: plays ? textOf(tournament.joinCode) : '',
        statusLabel: status === 'active' ? 'In progress' : startsInLabel(epochMsOrNull(startsAt) ?? now, now),
      },
    ];
  });
}

/** The viewer's tournaments: running ones first, then by start. */
export function myEventsList(playing: unknown, hosting: unknown, now: Date): MyEvent[] {
  const time = now.getTime();
  const played = rowsOf(playing, 'playing', time);
  const rows = new Map<string, MyEvent>();
  // The played rows come first and the first row for an id is kept, so someone who hosts and plays
  // sees their own standing. This also removes duplicates within one list.
  for (const row of [...played, ...rowsOf(hosting, 'hosting', time)]) {
    if (!rows.has(row.id)) rows.set(row.id, row);
  }
  // Equal starts are compared separately below because two missing ones would give Infinity -
  // Infinity, which is NaN and no valid order.
  const startOf = (row: MyEvent) => epochMsOrNull(row.startsAt) ?? Number.POSITIVE_INFINITY;
  return sortedBy(
    [...rows.values()],
    (a, b) => Number(b.status === 'active') - Number(a.status === 'active'),
    (a, b) => (startOf(a) === startOf(b) ? 0 : startOf(a) - startOf(b)),
  ).slice(0, MY_EVENTS_MAX);
}
