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

/** The place of all changes in the calendar (see `Change.place`), so only one runs at a time. */
export const CHANGE = 'calendar';

export interface AddPanel {
  kind: 'add';
  day: Day;
  /** Values of `name` in `CALENDAR_GAMES`. */
  games: string[];
}

type CalendarPanel =
  AddPanel | { kind: 'day'; day: Day } | { kind: 'event'; id: string; editsSeries: boolean };

interface CalendarState {
  view: CalendarView | 'list';
  /** The selected day, whose month or week is shown. */
  anchor: Day;
  /** Null shows all games. */
  game: GameType | null;
  panel: CalendarPanel | null;
  /** Whether the event editor is shown instead of the calendar. */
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

/** The days currently shown. The list view has its own data and doesn't use them. */
export function shownDays(visit: StoreVisit) {
  const { view, anchor } = calendarState(visit);
  return cellsAround(anchor, view === 'week' ? 'week' : 'month');
}

export function itemById(visit: StoreVisit, id: string): CalendarItem | undefined {
  return itemsIn(visit, shownDays(visit)).find((item) => item.id === id);
}

/** The element that gets the focus when a panel opens. */
const START = '.qlmr-sh-panel[autofocus], .qlmr-sh-panel [autofocus]';

export function openPanel(visit: StoreVisit, panel: CalendarPanel | null): void {
  const state = calendarState(visit);
  const { panel: before } = state;
  state.panel = panel;
  say(visit, CHANGE, null);
  visit.frame.redraw();
  // Explicitly, because `autofocus` has no effect on a panel that was already open.
  if (panel) visit.frame.root.querySelector<HTMLElement>(START)?.focus();
  else if (before) regainFocus(openerOf(visit, before));
}

/** Closes the panel after its action has finished, unless the user has opened another one meanwhile. */
export function closePanel(visit: StoreVisit, isDone: (panel: CalendarPanel) => boolean): void {
  const { panel } = calendarState(visit);
  if (panel && isDone(panel)) openPanel(visit, null);
}

/** The element in the calendar that opens this panel. */
function openerOf({ frame: { root } }: StoreVisit, panel: CalendarPanel): HTMLElement | null {
  return root.querySelector(
    panel.kind === 'event'
      ? `.qlmr-sh-day [data-event="${CSS.escape(panel.id)}"]`
      : `[data-day="${panel.day}"] .qlmr-sh-day__number`,
  );
}

/** Selecting another day keeps the games that were already chosen in the form. */
export function openAddPanel(visit: StoreVisit, day: Day): void {
  const { panel } = calendarState(visit);
  openPanel(visit, { kind: 'add', day, games: panel?.kind === 'add' ? panel.games : [] });
}

export function mayAdd({ viewerCan }: StoreVisit): boolean {
  return can(viewerCan, 'event.create') || can(viewerCan, 'series.manage');
}

/** Whether the layout is too narrow to show titles of events. */
export function isNarrow({ frame }: StoreVisit): boolean {
  return frame.root.closest('.qlmr-sh--narrow, .qlmr-sh--stack') !== null;
}
