/*
 * Draws the calendar page of a shop in one of three forms: a month or week of days, the hosted
 * events list, or the hosted event editor. What is shown depends on `calendarState`, which the
 * actions change before `openPanel` redraws the page. Events come from the store shared with the
 * events page. `load` fetches them together with the past events that the visible days need, and
 * `update` reacts when the address enters or leaves the editor.
 */
import { outcome } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { segmented } from '#modules/kit/pieces/segmented';
import { hostedPage, leadHostedPage } from '#modules/store-hub/embed';
import { btn, card, chip, pageHead } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { EVENT_TABS } from '#modules/store-hub/pages/events/event-list';
import {
  eventsChanged,
  forgetEvents,
  known,
  loadEvents,
  loadPast,
} from '#modules/store-hub/pages/events/shop-events';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import type { GameType } from '#shared/games/game-types';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { isOneOf } from '#shared/lib/records';
import { shopTimeZone } from '#shared/times/zones';
import { addFormEvents } from './add-form';
import { titleOf, todayIn, turned } from './calendar-days';
import { CALENDAR_GAMES, type CalendarItem, gameLook, itemsIn, rangeOf } from './calendar-items';
import { CHANGE, calendarState, openAddPanel, openPanel, shownDays } from './calendar-state';
import { followEvents } from './dragging';
import { dayEvents, drawDays } from './draw-days';
import { drawOpenPanel, panelEvents } from './panels';
import { seriesFormEvents } from './series-form';
import './calendar.css';

/** Maximum number of pages of past events to load. */
const PAST_PAGES_MAX = 6;

/**
 * The order is that of the buttons. `as const` keeps the literal values, from which `View` is
 * derived.
 */
const VIEWS = [
  { value: 'month', label: 'Month' },
  { value: 'week', label: 'Week' },
  { value: 'list', label: 'List' },
] as const;
type View = (typeof VIEWS)[number]['value'];

const on = pageEvents<StoreVisit>()({
  actions: {
    view({ view }: { view: View }, visit) {
      const state = calendarState(visit);
      const { view: before } = state;
      if (view === before) return undefined;
      // Set before `openPanel`, which closes the panel and redraws at once with the new view.
      state.view = view;
      openPanel(visit, null);
      // The list changes events without telling the calendar: reload them.
      if (before === 'list') forgetEvents(visit);
      return void calendarPage.load?.(visit);
    },
    turn({ by }: { by: string }, visit) {
      const state = calendarState(visit);
      // `by` arrives as text, so 1 is compared as "1". The list has no days to turn.
      if (state.view !== 'list') state.anchor = turned(state.anchor, state.view, by === '1' ? 1 : -1);
      openPanel(visit, null);
      // Not awaited: the new days are already drawn, and past events are added as they arrive.
      void fillPast(visit);
    },
    today(_, visit) {
      calendarState(visit).anchor = todayIn(shopTimeZone(visit.shop));
      openPanel(visit, null);
      void fillPast(visit);
    },
    'filter-game'({ game }: { game: GameType | '' }, visit) {
      calendarState(visit).game = game || null;
    },
    create(_, visit) {
      const today = todayIn(shopTimeZone(visit.shop));
      // With August 2030 shown and today in it, the form opens for today. After turning to
      // October, it opens for the selected day instead.
      const isShown = shownDays(visit).some(({ day }) => day === today);
      openAddPanel(visit, isShown ? today : calendarState(visit).anchor);
    },
  },
});

/** Loads past events until they cover the days shown. */
async function fillPast(visit: StoreVisit): Promise<void> {
  // Calls itself after each page and reads the view and days anew, so turning the calendar during
  // a load changes what the next round aims for.
  const { past } = known(visit);
  if (calendarState(visit).view === 'list') return;
  const [from] = rangeOf(shownDays(visit), shopTimeZone(visit.shop));
  // Past events are expected newest first, so the last one tells how far back they reach.
  const last = past.events.at(-1);
  // At least one page is loaded, and either there are no more or the last event starts before the
  // first day shown.
  const isFilled =
    past.pages > 0 && (!past.cursor || (last !== undefined && Date.parse(last.startDate) < from));
  // Days that all lie in the future need no past events. The page limit ends the search in a shop
  // with a long history.
  if (from >= serviceNow() || isFilled || past.pages >= PAST_PAGES_MAX) return;
  // Any other state ends the rounds, so a load that didn't succeed isn't repeated endlessly.
  if (past.state !== 'idle' && past.state !== 'ok') return;
  await loadPast(visit);
  // The user may have left the page during the request.
  if (visit.alive()) await fillPast(visit);
}

/** Redraws on resize, because the width decides where panels are shown, and closes the panel on Escape. */
const followRoom = kept((frame: PageFrame) => {
  const follow = () => frame.whenQuiet('room', () => frame.redraw(), 80);
  window.addEventListener('resize', follow);
  // The listener is on the window, which outlives the frame, so it has to be removed with it.
  frame.listeners.add(() => window.removeEventListener('resize', follow));
  frame.listeners.on(frame.root, 'keydown', ({ key, target }) => {
    // An Escape inside a dialog belongs to the dialog and must not close the panel behind it as
    // well.
    if (key !== 'Escape' || !(target instanceof Element) || target.closest('dialog')) return;
    // Clicks the panel's own button, so the key closes it in the same way. Without an open panel
    // there is no button and nothing happens.
    frame.root.querySelector<HTMLElement>('[data-role="calendar"] [data-action="close-panel"]')?.click();
  });
  return {};
});

function drawCalendar(visit: StoreVisit): Markup {
  const { view, game } = calendarState(visit);
  const mayCreate = view !== 'list' && can(visit.viewerCan, 'event.create');
  const head = html`
    ${pageHead(
      'Calendar',
      'Everything on your shop calendar. Click a day to add an event.',
      mayCreate && btn('Create Event', { kind: 'primary', icon: 'plus', on: on.action('create') }),
    )}
    ${drawBar(visit)}`;
  if (view === 'list') {
    return html`${head} ${hostedPage(visit, 'events', 'list', 'The events list is unavailable here.')}`;
  }
  const cells = shownDays(visit);
  const items = itemsIn(visit, cells);
  // The filter applies only to the days. The panel and the legend get all items, so an open event
  // stays available and other games can still be chosen.
  const shown = game ? items.filter((item) => item.game === game) : items;
  const opened = drawOpenPanel(visit, items);
  return html`
    ${head}
    ${
      known(visit).series === 'failed' &&
      html`<p class="qlmr-sh-mut" role="status">We couldn't load your recurring events, so repeating dates may be missing.</p>`
    }
    ${!opened && outcome(visit, CHANGE)}
    ${items.length > 0 && drawLegend(items, game)}
    <div class="qlmr-sh-calendar" data-role="calendar" data-key="calendar">
      ${card(drawDays(visit, cells, shown), { isFlush: true })}
      ${opened}
    </div>`;
}

function drawBar(visit: StoreVisit): Markup {
  const { view, anchor } = calendarState(visit);
  // The sign alone says little to a screen reader, so the label becomes, for example, "Previous
  // month".
  const turn = (by: 1 | -1, sign: string, word: string) =>
    btn(sign, {
      small: true,
      on: html`${on.action('turn', { by })}${attributes({ 'aria-label': `${word} ${view}` })}`,
    });
  return html`
    <div class="qlmr-sh-calendar__bar" data-key="bar">
      ${segmented({
        label: 'Calendar view',
        areButtons: true,
        options: VIEWS,
        value: view,
        on: (value) => on.action('view', { view: value }),
      })}
      ${
        view !== 'list' &&
        html`
          <div class="qlmr-sh-calendar__turn">
            ${turn(-1, '‹', 'Previous')}
            <strong aria-live="polite">${titleOf(anchor, view)}</strong>
            ${turn(1, '›', 'Next')}
            ${btn('Today', { small: true, on: on.action('today') })}
          </div>`
      }
    </div>`;
}

/** A legend of the games on the days shown, which is also a filter. */
function drawLegend(items: readonly CalendarItem[], chosen: GameType | null): Markup {
  // One chip for each game, in the order of its first event. Clicking the chosen one sends an
  // empty value, which shows all games again.
  const games = [...new Set(items.map(({ game }) => game))];
  const labelOf = (type: GameType) => CALENDAR_GAMES.find((game) => game.type === type)?.label ?? '';
  return html`
    <div class="qlmr-sh-games" role="group" aria-label="Filter by game" data-key="games">
      ${chip('All Games', chosen === null, { on: on.action('filter-game', { game: '' }) })}
      ${games.map((game) =>
        chip(html`<i${gameLook(game, 'qlmr-sh-game')}></i>${labelOf(game)}`, game === chosen, {
          on: on.action('filter-game', { game: game === chosen ? '' : game }),
        }),
      )}
    </div>`;
}

/** The shop's events as a calendar or a list, and the event editor. */
export const calendarPage: StorePage = {
  draw: (visit) =>
    calendarState(visit).isEditing
      ? hostedPage(visit, 'events', 'editor', 'The event editor is unavailable here.')
      : drawCalendar(visit),
  on: [on, dayEvents, panelEvents, addFormEvents, seriesFormEvents],
  async load(visit) {
    followRoom(visit.frame);
    followEvents(visit);
    // The editor replaces the calendar, so with an event id nothing is loaded yet. `update` does
    // that when the editor is left.
    if (!visit.params.id) await Promise.all([loadEvents(visit), fillPast(visit)]);
  },
  update(visit) {
    const { id, tab } = visit.params;
    const state = calendarState(visit);
    // Remembered before the change, to tell entering or leaving the editor from a change within
    // the same form, which is passed on to the hosted page.
    const wasEditing = state.isEditing;
    state.isEditing = Boolean(id);
    if (wasEditing === state.isEditing) {
      leadHostedPage(visit);
      return undefined;
    }
    if (id) return undefined;
    if (isOneOf(EVENT_TABS, tab)) state.view = 'list';
    // Reached only on leaving the editor, which may have changed events.
    return eventsChanged(visit);
  },
};
