import { say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import { can } from '#modules/store-hub/kit/rights';
import { EVENT_TABS } from '#modules/store-hub/pages/events/event-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { GameType } from '#shared/games/game-types';
import type { Day } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { shopTimeZone } from '#shared/times/zones';
import { type CalendarView, cellsAround, todayIn } from './calendar-days';
import { type CalendarItem, itemsIn } from './calendar-items';

/** One thing is changed at a time, and what came of it is said here. */
export const CHANGE = 'calendar';

export interface AddPanel {
  kind: 'add';
  day: Day;
  /** By the names under which they are sent. */
  games: string[];
}

type CalendarPanel =
  AddPanel | { kind: 'day'; day: Day } | { kind: 'event'; id: string; editsSeries: boolean };

interface CalendarState {
  view: CalendarView | 'list';
  /** The day around which the others are shown. */
  anchor: Day;
  /** Null for all games. */
  game: GameType | null;
  panel: CalendarPanel | null;
  /** Whether an event's editor stands in the place of the days. */
  isEditing: boolean;
}

export const calendarState = kept(
  ({ shop, params: { id, tab } }: StoreVisit): CalendarState => ({
    view: !id && isOneOf(EVENT_TABS, tab) ? 'list' : 'month',
    anchor: todayIn(shopTimeZone(shop)),
    game: null,
    panel: null,
    isEditing: Boolean(id),
  }),
);

/** The days and the events that are shown; none in the list, which has its own. */
export function shownDays(visit: StoreVisit) {
  const { view, anchor } = calendarState(visit);
  return cellsAround(anchor, view === 'week' ? 'week' : 'month');
}

export function itemById(visit: StoreVisit, id: string): CalendarItem | undefined {
  return itemsIn(visit, shownDays(visit)).find((item) => item.id === id);
}

/** Where somebody begins who has opened a panel beside the days. */
const START = '.qlmr-sh-panel[autofocus], .qlmr-sh-panel [autofocus]';

export function openPanel(visit: StoreVisit, panel: CalendarPanel | null): void {
  const state = calendarState(visit);
  const { panel: before } = state;
  state.panel = panel;
  say(visit, CHANGE, null);
  visit.frame.redraw();
  // One that was open already goes on with another day or event.
  if (panel) visit.frame.root.querySelector<HTMLElement>(START)?.focus();
  else if (before) regainFocus(openerOf(visit, before));
}

/** Closes the panel in which something was done, unless somebody has gone on to another one. */
export function closePanel(visit: StoreVisit, isDone: (panel: CalendarPanel) => boolean): void {
  const { panel } = calendarState(visit);
  if (panel && isDone(panel)) openPanel(visit, null);
}

/** What stands on the days for what a panel tells of. */
function openerOf({ frame: { root } }: StoreVisit, panel: CalendarPanel): HTMLElement | null {
  return root.querySelector(
    panel.kind === 'event'
      ? `.qlmr-sh-day [data-event="${CSS.escape(panel.id)}"]`
      : `[data-day="${panel.day}"] .qlmr-sh-day__number`,
  );
}

/** Whoever is about to add an event and picks another day for it goes on with the same one. */
export function openAddPanel(visit: StoreVisit, day: Day): void {
  const { panel } = calendarState(visit);
  openPanel(visit, { kind: 'add', day, games: panel?.kind === 'add' ? panel.games : [] });
}

export function mayAdd({ viewerCan }: StoreVisit): boolean {
  return can(viewerCan, 'event.create') || can(viewerCan, 'series.manage');
}

/** Whether a day has no room for the names of events. */
export function isNarrow({ frame }: StoreVisit): boolean {
  return frame.root.closest('.qlmr-sh--narrow, .qlmr-sh--stack') !== null;
}
