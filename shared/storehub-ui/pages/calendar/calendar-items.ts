import { gameLabel, TABLE } from '#shared/games/catalog';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { type Day, daysLater } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { shopGameType } from '#shared/shops/shop-games';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { allEvents, type ListedEvent } from '#shared/storehub-ui/pages/events/shop-events';
import { utcToZonedWall, type ZonedWall } from '#shared/times/wall-times';
import { eventTimeZone, shopTimeZone, type TimeZone } from '#shared/times/zones';
import { kept } from '#shared/ui/page-module/kept';
import { type Cell, dayStart } from './calendar-days';

/** An event as the calendar has it: by the clocks of where it takes place. */
export interface CalendarItem {
  id: string;
  event: ListedEvent;
  title: string;
  day: Day;
  time: string;
  game: GameType;
}

/** The games that the calendar tells apart, by the names under which events are sent. */
export const CALENDAR_GAMES = GAME_TYPES.map((type) => ({
  type,
  label: gameLabel(type),
  name: type === 'OTHER' ? 'Other Board Games' : gameLabel(type),
}));

export function gameColor(type: GameType): string {
  return `--game: ${TABLE[type].brandVar}`;
}

/** What takes place on the days that are shown, soonest first. */
export function itemsIn(visit: HubVisit, cells: readonly Cell[]): CalendarItem[] {
  const { shop } = visit;
  const [from, to] = rangeOf(cells, shopTimeZone(shop));
  return allEvents(visit)
    .filter(({ startMs, endMs }) => startMs < to && endMs >= from)
    .flatMap((event) => itemOf(event, eventTimeZone(event, shop)));
}

export function rangeOf(cells: readonly Cell[], zone: TimeZone): [from: number, to: number] {
  const [first, last] = [cells[0]?.day, cells.at(-1)?.day];
  if (!first || !last) return [0, 0];
  return [dayStart(first, zone), dayStart(daysLater(last, 1), zone)];
}

/** Reading the clocks of a zone takes far longer than all else about an event. */
const walls = kept((_: ListedEvent) => ({ zone: null as TimeZone | null, wall: null as ZonedWall | null }));

function itemOf(event: ListedEvent, zone: TimeZone): CalendarItem[] {
  const known = walls(event);
  if (known.zone !== zone) Object.assign(known, { zone, wall: utcToZonedWall(event.startDate, zone) });
  if (!known.wall) return [];
  const { date: day, time } = known.wall;
  const title = event.title || 'Event';
  return [{ id: event.id, event, title, day, time, game: gameOf(event.games[0]) }];
}

/** Events name a game by its key, or as the shop calls it. */
function gameOf(name: string | undefined): GameType {
  return isOneOf(GAME_TYPES, name) ? name : (shopGameType(name) ?? 'OTHER');
}
