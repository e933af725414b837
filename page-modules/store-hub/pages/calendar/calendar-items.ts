import { kept } from '#modules/kit/frame/kept';
import { datesOfSeries } from '#modules/store-hub/pages/events/series-dates';
import { allEvents, known, type ListedEvent } from '#modules/store-hub/pages/events/shop-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { ShopEventSummary } from '#shared/api/shop-events';
import { gameLabel, TABLE } from '#shared/games/catalog';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { type Day, daysLater, epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { attributes, type Markup } from '#shared/lib/markup';
import { readOr } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { sortedBy } from '#shared/lib/sorting';
import { shopGameType } from '#shared/shops/shop-games';
import { utcToZonedWall, type ZonedWall } from '#shared/times/wall-times';
import { shopTimeZone, type TimeZone } from '#shared/times/zones';
import { type Cell, dayStart } from './calendar-days';

/** An event with its day and time in the time zone of the shop. */
export interface CalendarItem {
  id: string;
  event: ListedEvent;
  title: string;
  day: Day;
  time: string;
  game: GameType;
  /** A future date of a series, for which the service hasn't created an event yet. */
  isVirtual: boolean;
}

/** The games that can be filtered. `name` is how events refer to them. */
export const CALENDAR_GAMES = GAME_TYPES.map((type) => ({
  type,
  label: gameLabel(type),
  name: type === 'OTHER' ? 'Other Board Games' : gameLabel(type),
}));

/** The attributes that give an element the colour of a game, in addition to the classes in `look`. */
export function gameLook(type: GameType, look: string): Markup {
  const { brandVar } = TABLE[type];
  const slug = brandVar.slice('var(--game-'.length, -1);
  return attributes({ class: `${look} qlmr-sh-cal-g--${slug}`, style: `--game: ${brandVar}` });
}

/** The events on these days, soonest first. */
export function itemsIn(visit: StoreVisit, cells: readonly Cell[]): CalendarItem[] {
  const { shop } = visit;
  const range = rangeOf(cells, shopTimeZone(shop));
  const [from, to] = range;
  const events = allEvents(visit).filter(({ startMs, endMs }) => startMs < to && endMs >= from);
  const items = events.flatMap((event) => itemOf(event, shopTimeZone(shop)));
  const dates = datesToCome(visit, events, range);
  if (dates.length === 0) return items;
  const virtual = dates.flatMap((event) => itemOf(event, shopTimeZone(shop), true));
  return sortedBy([...items, ...virtual], (a, b) => a.event.startMs - b.event.startMs);
}

/** Future dates of series, calculated with the host's rules before the service creates their events. */
function datesToCome(
  visit: StoreVisit,
  events: readonly ListedEvent[],
  range: readonly [from: number, to: number],
): ListedEvent[] {
  const { series } = known(visit);
  if (!Array.isArray(series)) return [];
  return series.flatMap((one) => {
    const { id, active, skips, rule, template } = one;
    if (!active) return [];
    const made = events.filter(({ seriesId }) => seriesId === id).map(({ startMs }) => startMs);
    const taken = new Set([...skips.map(epochMsOrNull), ...made]);
    const dates = datesOfSeries(one, visit.shop, range).filter((date) => !taken.has(date));
    const length = (rule?.durationMinutes ?? 0) * MINUTE_MS;
    return dates.flatMap((startMs) => {
      const startDate = new Date(startMs).toISOString();
      const endDate = length > 0 ? new Date(startMs + length).toISOString() : null;
      const given = { ...template, id: `v:${id}:${startMs}`, seriesId: id, startDate, endDate };
      const event = readOr(ShopEventSummary, given, null);
      return event ? { ...event, startMs, endMs: startMs + length } : [];
    });
  });
}

export function rangeOf(cells: readonly Cell[], zone: TimeZone): [from: number, to: number] {
  const [first, last] = [cells[0]?.day, cells.at(-1)?.day];
  if (!first || !last) return [0, 0];
  return [dayStart(first, zone), dayStart(daysLater(last, 1), zone)];
}

/** Cached, because converting time zones is by far the slowest part. */
const walls = kept((_: ListedEvent) => ({ zone: null as TimeZone | null, wall: null as ZonedWall | null }));

function itemOf(event: ListedEvent, zone: TimeZone, isVirtual = false): CalendarItem[] {
  const known = walls(event);
  if (known.zone !== zone) Object.assign(known, { zone, wall: utcToZonedWall(event.startDate, zone) });
  if (!known.wall) return [];
  const { date: day, time } = known.wall;
  const title = event.title || 'Event';
  return [{ id: event.id, event, title, day, time, game: gameOf(event.games[0]), isVirtual }];
}

/** `name` is a `GameType` or a name chosen by the shop. */
function gameOf(name: string | undefined): GameType {
  return isOneOf(GAME_TYPES, name) ? name : (shopGameType(name) ?? 'OTHER');
}
