/*
 * Draws the grid of a month or week and the entries for its events. drawDays groups the items by
 * day once and hands each cell its share; the cell then shows dots in a narrow month and titles
 * otherwise. What is drawn depends on the view and open panel in calendarState, and the click
 * actions change that panel through openPanel or openAddPanel. The data-day and data-event
 * attributes written here are what dragging looks for.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { CALENDAR_WEEKDAY_HEADERS } from '#shared/events/calendar';
import { formatClockTime } from '#shared/lib/clock-times';
import { type Day, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { groupBy } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import { shopTimeZone } from '#shared/times/zones';
import { type Cell, chipTime, longDayLabel, shortDayLabel, todayIn, weekdayOf } from './calendar-days';
import { type CalendarItem, gameLook } from './calendar-items';
import { calendarState, isNarrow, mayAdd, openAddPanel, openPanel } from './calendar-state';

/** Number of events shown per day in a month, as titles or (in narrow layouts) as dots. */
const CHIPS_SHOWN = 3;
const DOTS_SHOWN = 4;

const on = pageEvents<StoreVisit>()({
  actions: {
    'pick-day'({ day }: { day: Day }, visit) {
      // A click on a day creates an event only in wide layouts and with the right to add.
      // Otherwise it lists the day, which in a narrow month is the way to the titles behind the
      // dots.
      const adds = !isNarrow(visit) && mayAdd(visit);
      if (adds) openAddPanel(visit, day);
      else openPanel(visit, { kind: 'day', day });
    },
    'show-day': ({ day }: { day: Day }, visit) => openPanel(visit, { kind: 'day', day }),
    'show-event': ({ id }: { id: string }, visit) =>
      openPanel(visit, { kind: 'event', id, editsSeries: false }),
  },
});

export const dayEvents = on;

/** The days of a month or week with their events. */
export function drawDays(visit: StoreVisit, cells: readonly Cell[], items: readonly CalendarItem[]): Markup {
  const isWeek = calendarState(visit).view === 'week';
  const byDay = groupBy(items, ({ day }) => day);
  // Today is taken in the shop's time zone, so staff in another zone see the shop's date marked.
  const today = todayIn(shopTimeZone(visit.shop));
  return html`
    <div class="qlmr-sh-days${isWeek && ' qlmr-sh-days--week'}${isNarrow(visit) && ' qlmr-sh-days--narrow'}">
      ${
        !(isWeek && isNarrow(visit)) &&
        CALENDAR_WEEKDAY_HEADERS.map((name) => html`<span class="qlmr-sh-days__weekday">${name}</span>`)
      }
      ${cells.map((cell) => drawCell(visit, cell, byDay.get(cell.day) ?? [], cell.day === today))}
    </div>`;
}

function drawCell(
  visit: StoreVisit,
  { day, isOutside }: Cell,
  items: readonly CalendarItem[],
  isToday: boolean,
): Markup {
  const { view, panel } = calendarState(visit);
  const weekday = weekdayOf(day);
  // An event panel has no day of its own, so it marks no cell. Its entry is shown as pressed in
  // drawItem instead.
  const isChosen = panel !== null && panel.kind !== 'event' && panel.day === day;
  const marks = [
    isOutside && 'is-outside',
    isToday && 'is-today',
    isChosen && 'is-chosen',
    (weekday === 0 || weekday === 6) && 'is-weekend',
  ];
  // The count goes into the label of the day button because the dots are hidden from screen
  // readers and the titles may be cut short.
  const count = items.length > 0 ? `, ${countText(items.length, 'event')}` : '';
  const number = { 'aria-label': longDayLabel(day) + count, 'aria-current': isToday && 'date' };
  return html`
    <div class="${['qlmr-sh-day', ...marks].filter(Boolean).join(' ')}" data-key="${day}" data-day="${day}"${on.action('pick-day', { day })}>
      <div class="qlmr-sh-day__head">
        ${view === 'week' && html`<span>${shortName(WEEKDAY_NAMES, weekday)}</span>`}
        <button type="button" class="qlmr-sh-day__number"${attributes(number)}${on.action('pick-day', { day })}>${Number(day.slice(8))}</button>
      </div>
      ${view === 'month' && isNarrow(visit) ? drawDots(items) : drawNames(visit, day, items)}
    </div>`;
}

/**
 * Shows up to four dots and then the rest as a number: 6 events give 4 dots and "+2", while 4
 * events give no number.
 */
function drawDots(items: readonly CalendarItem[]): Markup {
  const hidden = items.length - DOTS_SHOWN;
  return html`
    <span class="qlmr-sh-day__dots" aria-hidden="true">
      ${items.slice(0, DOTS_SHOWN).map(({ game }) => html`<i${gameLook(game, 'qlmr-sh-day__dot')}></i>`)}
      ${hidden > 0 && `+${hidden}`}
    </span>`;
}

function drawNames(visit: StoreVisit, day: Day, items: readonly CalendarItem[]): Markup {
  const isMonth = calendarState(visit).view === 'month';
  // Only the month is cut to three titles, as its cells are small. A week shows all of them, so
  // hidden is 0 there; a month cell with 5 events shows 3 and "+2 more".
  const shown = isMonth ? items.slice(0, CHIPS_SHOWN) : items;
  const hidden = items.length - shown.length;
  return html`
    ${shown.map((item) => drawItem(visit, item))}
    ${hidden > 0 && html`<button type="button" class="qlmr-sh-day__more"${on.action('show-day', { day })}>+${hidden} more</button>`}`;
}

/** A short entry for an event, which opens its panel. */
export function drawItem(visit: StoreVisit, { id, title, day, time, game, isVirtual }: CalendarItem): Markup {
  const { panel } = calendarState(visit);
  // The visible text has only the time and title, so the label adds the day. String() keeps
  // "false" as a written value, which aria-pressed needs to mark an unpressed toggle. Draggable
  // also takes the word "true", and is offered only where a drop could succeed: not for virtual
  // items and not without the right to edit.
  const own = {
    'aria-label': `${title}, ${shortDayLabel(day)} ${formatClockTime(time)}`,
    'aria-pressed': String(panel?.kind === 'event' && panel.id === id),
    title: `${chipTime(time)} ${title}`,
    'data-key': id,
    'data-event': id,
    draggable: !isVirtual && !isNarrow(visit) && can(visit.viewerCan, 'event.edit') && 'true',
  };
  return html`
    <button type="button"${gameLook(game, `qlmr-sh-item${isVirtual ? ' is-virtual' : ''}`)}${attributes(own)}${on.action('show-event', { id })}>
      <b>${chipTime(time)}</b> ${title}
    </button>`;
}
