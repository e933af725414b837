import { gameLabel, TABLE } from '#shared/games/catalog';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { daysLater, epochMsOrNull } from '#shared/lib/dates';
import { sortedBy } from '#shared/lib/sorting';
import { shopGameType } from '#shared/shops/shop-games';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { allEvents, endOf, type ListedEvent, startOf } from '#shared/storehub-ui/pages/events/shop-events';
import { utcToZonedWall } from '#shared/times/wall-times';
import { type Cell, dayStart } from './calendar-days';

/** An event as the calendar has it: by the clocks of the shop. */
export interface CalendarItem {
  id: string;
  event: ListedEvent;
  title: string;
  startMs: number;
  endMs: number | null;
  day: string;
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
  const { timezone } = visit.shop;
  const [from, to] = rangeOf(cells, timezone);
  const items = allEvents(visit)
    // Reading a clock takes far longer than comparing two instants, and a shop may have thousands of events.
    .filter((event) => startOf(event) < to && endOf(event) >= from)
    .map((event) => itemOf(event, timezone));
  return sortedBy(items, (a, b) => a.startMs - b.startMs);
}

export function rangeOf(cells: readonly Cell[], zone: string): [from: number, to: number] {
  const [first = '', last = ''] = [cells[0]?.day, cells.at(-1)?.day];
  return [dayStart(first, zone), dayStart(daysLater(last, 1), zone)];
}

function itemOf(event: ListedEvent, zone: string): CalendarItem {
  const wall = utcToZonedWall(event.startDate, zone);
  return {
    id: event.id,
    event,
    title: event.title || 'Event',
    startMs: startOf(event),
    endMs: epochMsOrNull(event.endDate || null),
    day: wall?.date ?? '',
    time: wall?.time ?? '',
    game: shopGameType(event.games[0]) ?? 'OTHER',
  };
}
