/*
 * Draws the panel that belongs to the calendar's state and handles its buttons and the "Move to"
 * form. openedPanel turns the state into a title, label and content for adding, for a day or for
 * an event, and drawOpenPanel puts them into a sheet or a side panel. Clicks either change that
 * state through openPanel, open the event editor by setting the id parameter, or start a change
 * such as skipDate. Results of changes appear above the content, whichever panel is open.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { seatsText, whenText } from '#modules/kit/frame/event-words';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { dialog } from '#modules/kit/pieces/dialog';
import { facts } from '#modules/kit/pieces/facts';
import { textField } from '#modules/kit/pieces/fields';
import { panel as drawPanel } from '#modules/kit/pieces/panel';
import { consoleLink } from '#modules/store-hub/event-pills';
import { btn, pill } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { isOnScreensAt, onScreensText } from '#modules/store-hub/pages/events/event-screens';
import { repetitionText } from '#modules/store-hub/pages/events/series-dates';
import { known, signedUp } from '#modules/store-hub/pages/events/shop-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { gameLabel } from '#shared/games/catalog';
import { formatClockTime } from '#shared/lib/clock-times';
import type { Day } from '#shared/lib/dates';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { countText } from '#shared/lib/texts';
import { shopTimeZone } from '#shared/times/zones';
import { drawAddForm } from './add-form';
import { longDayLabel } from './calendar-days';
import type { CalendarItem } from './calendar-items';
import { CHANGE, calendarState, isNarrow, mayAdd, openAddPanel, openPanel } from './calendar-state';
import { canMove, moveEvent, skipDate } from './changes';
import { drawItem } from './draw-days';
import { drawSeriesForm, seriesOf } from './series-form';

const on = pageEvents<StoreVisit>()({
  actions: {
    'close-panel': (_, visit) => openPanel(visit, null),
    'add-on': ({ day }: { day: Day }, visit) => openAddPanel(visit, day),
    'edit-one': ({ id }: { id: string }, { nav }) => nav.setParams({ id }),
    'edit-series': ({ id }: { id: string }, visit) =>
      openPanel(visit, { kind: 'event', id, editsSeries: true }),
    'skip-date': skipDate,
  },
  forms: {
    move({ id, fields }: Sent & { id: string }, visit) {
      const day = fields.text('day');
      // Returns undefined without sending anything if the move isn't allowed, which includes
      // submitting the form with its day unchanged.
      return canMove(visit, id, day) ? moveEvent({ id, day }, visit) : undefined;
    },
  },
});

export const panelEvents = on;

interface Opened {
  title: string;
  label: string;
  content: Markup;
}

/** The open panel: next to the calendar, or as a sheet in narrow layouts. */
export function drawOpenPanel(visit: StoreVisit, items: readonly CalendarItem[]): Markup | null {
  // The state can name an event that isn't among the items, for example after it was removed. Then
  // there is no panel to draw, and the result is null.
  const opened = openedPanel(visit, items);
  if (!opened) return null;
  const { title, label, content } = opened;
  // The outcome of the last change sits inside the body, so the sheet and the side panel show it
  // alike.
  const body = html`<div class="qlmr-sh-form">${outcome(visit, CHANGE)} ${content}</div>`;
  if (isNarrow(visit)) {
    return dialog(
      { label, on: on.action('close-panel'), className: 'qlmr-sh-sheet' },
      html`<h2 class="qlmr-sh-panel__title">${title}</h2> ${body}`,
    );
  }
  // In the "add" panel the name field gets the focus instead.
  const cross = button(null, {
    icon: 'cross',
    look: 'ghost',
    size: 'sm',
    title: 'Close',
    on: html`${on.action('close-panel')}${attributes({ 'aria-label': 'Close' })}`,
  });
  // The tabindex of -1 lets the panel itself take the focus without adding it to the tab order.
  const focus = { tabindex: -1, autofocus: calendarState(visit).panel?.kind !== 'add' };
  return html`
    <div class="qlmr-sh-panel" role="dialog" aria-label="${label}" data-key="panel"${attributes(focus)}>
      ${drawPanel({ title, actions: cross }, body)}
    </div>`;
}

function openedPanel(visit: StoreVisit, items: readonly CalendarItem[]): Opened | null {
  const { panel } = calendarState(visit);
  if (panel?.kind === 'add') {
    const title = 'Create an event';
    return { title, label: title, content: drawAddForm(visit, panel) };
  }
  if (panel?.kind === 'day') {
    const title = longDayLabel(panel.day);
    return { title, label: `Events on ${title}`, content: drawDay(visit, panel.day, items) };
  }
  // Only an event panel or null is left at this point. The item is searched in the given list, so
  // its details are those of the latest drawing.
  const item = panel && items.find(({ id }) => id === panel.id);
  return item
    ? { title: item.title, label: 'Event details', content: drawEvent(visit, item, panel.editsSeries) }
    : null;
}

function drawDay(visit: StoreVisit, day: Day, items: readonly CalendarItem[]): Markup {
  const { game } = calendarState(visit);
  // The game filter of the calendar applies here too. Without one, all events of the day are
  // listed, including those a month cell hides behind "+2 more".
  const shown = items.filter((item) => item.day === day && (!game || item.game === game));
  return html`
    ${shown.length > 0 ? shown.map((item) => drawItem(visit, item)) : html`<p class="qlmr-sh-mut">Nothing scheduled.</p>`}
    ${mayAdd(visit) && btn('Create Event', { kind: 'primary', on: on.action('add-on', { day }) })}`;
}

function drawEvent(visit: StoreVisit, item: CalendarItem, editsSeries: boolean): Markup {
  const { event, game } = item;
  const series = seriesOf(visit, event.seriesId);
  // Games outside the catalog are grouped as OTHER, so the pill shows the name the event itself
  // gives. The series form needs the loaded series; without it the normal actions are drawn even
  // if editsSeries is set.
  return html`
    ${event.games[0] && html`<div>${pill('', game === 'OTHER' ? event.games[0] : gameLabel(game))}</div>`}
    ${facts(factsOf(visit, item))}
    ${editsSeries && series ? drawSeriesForm(visit, item, series) : drawActions(visit, item, series !== undefined)}`;
}

/**
 * Collects the facts in the order they are shown. An empty text means there is nothing to say, and
 * its row is dropped at the end.
 */
function factsOf(visit: StoreVisit, { event, day, time }: CalendarItem): Record<string, string> {
  const { startDate, endDate, seriesId, cost, capacity } = event;
  const count = signedUp(event);
  const seats = capacity ? countText(capacity, 'seat') : '';
  const when = whenText(startDate, endDate, shopTimeZone(visit.shop), 'short');
  // A count of null means the number of sign-ups is unknown, and only the seats are shown. A count
  // of 0 is a real value and is still worded as sign-ups.
  const all = {
    When: when || `${longDayLabel(day)} ${formatClockTime(time)}`,
    Repeats: seriesId ? repetitionText(seriesOf(visit, seriesId)) : '',
    'Sign-ups': count === null ? seats : seatsText(count, capacity) || takenText(count, capacity),
    'Where it shows': screensText(visit, event),
    Entry: cost ?? '',
  };
  return Object.fromEntries(Object.entries(all).filter(([, text]) => text !== ''));
}

/**
 * 12 sign-ups for 30 seats give "12 of 30". Without a capacity the result is just "12".
 */
function takenText(count: number, capacity: number | null): string {
  return capacity ? `${count} of ${capacity}` : String(count);
}

function screensText(visit: StoreVisit, event: CalendarItem['event']): string {
  const { screens } = known(visit);
  // As long as the screens aren't known, the fact is left out rather than claiming that no TV
  // shows the event.
  if (!screens) return '';
  if (!isOnScreensAt(event, serviceNow())) return 'Appears on your TVs in the 7 days before it starts.';
  return onScreensText(screens) || 'None of your TVs show the event list right now.';
}

const NOT_MADE_YET =
  "This date is created automatically a few weeks ahead, so it can't be edited on its own yet. You can skip it or edit the whole series.";

/**
 * Chooses the buttons by rights and by the kind of event. A virtual date has no record to edit or
 * move, so only the actions on its series remain. "Edit All" also needs the loaded series to fill
 * its form, while skipping needs just the series id and works without it.
 */
function drawActions(
  visit: StoreVisit,
  { id, day, event, isVirtual }: CalendarItem,
  isSeriesKnown: boolean,
): Markup {
  const { viewerCan } = visit;
  const { seriesId, tournament } = event;
  const mayEdit = !isVirtual && can(viewerCan, 'event.edit');
  const mayRepeat = can(viewerCan, 'series.manage');
  // Moving and skipping share the place CHANGE, so while one change runs, neither button can start
  // another.
  const disabled = isBusy(visit, CHANGE);
  return html`
    ${isVirtual && html`<p class="qlmr-sh-mut">${NOT_MADE_YET}</p>`}
    <div class="qlmr-actions">
      ${mayEdit && btn('Edit This One', { kind: 'primary', on: on.action('edit-one', { id }) })}
      ${seriesId && mayRepeat && isSeriesKnown && btn('Edit All', { on: on.action('edit-series', { id }) })}
      ${seriesId && mayRepeat && btn('Skip This One', { disabled, on: on.action('skip-date', { id, seriesId }) })}
      ${
        can(viewerCan, 'event.create') &&
        !isVirtual &&
        !seriesId &&
        !tournament &&
        btn('Run Tournament', { kind: 'accent', on: on.action('edit-one', { id }) })
      }
      ${tournament && consoleLink(visit, tournament, 'Open Console')}
    </div>
    ${
      mayEdit &&
      html`
        <form class="qlmr-sh-move" data-key="move ${id}"${on.form('move', { id })}>
          ${textField({
            name: 'day',
            id: 'move-to',
            label: 'Move to…',
            type: 'date',
            value: day,
            control: { 'aria-label': 'Move to date' },
          })}
          ${button('Move', { submits: true, disabled })}
        </form>`
    }`;
}
