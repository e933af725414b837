/*
 * Draws the upcoming events of a display in one of three forms: a calendar of the week, a row of
 * tiles, or a list of rows. `eventListHtml` handles the empty case first, then picks the form from
 * the options and cuts the events to the allowed number. Tiles and rows take the first events in
 * the order given, while the calendar sorts them into days by their `day` index. Colours repeat
 * after four entries.
 */
import type { Display, DisplayEvent } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { html, type Markup } from '#shared/lib/markup';
import type { BlockOptions } from './display-layouts';
import { blockLimit, bodyHtml, emptyHtml, labelHtml, shortTime } from './parts';
import { eventsLabel, THEME_TEXTS } from './theme-texts';

const CALENDAR_ENTRIES = 28;
const LIST_ENTRIES = 4;
const COLOURS = 4;

export function eventListHtml(display: Display, options: BlockOptions): Markup {
  const { events, theme } = display;
  const texts = THEME_TEXTS[theme];
  const screenMax = display.blocks.event_list.max;
  const label = options.label ?? texts.event_list;
  // Checked before the variants, so a calendar without events also shows the theme's text for open
  // play instead of empty days.
  if (events.length === 0) {
    return html`${labelHtml(label)}${bodyHtml(emptyHtml(texts.openPlay))}`;
  }

  if (options.variant === 'cal') {
    // The layout's `max` has no effect on the calendar or the tiles; only the screen's limit can
    // reduce their usual 28 and 4.
    return html`${labelHtml(label)}${bodyHtml(calendarHtml(display, blockLimit(undefined, screenMax, CALENDAR_ENTRIES)))}`;
  }
  if (options.variant === 'week') {
    const shown = events.slice(0, blockLimit(undefined, screenMax, LIST_ENTRIES));
    return html`${labelHtml(eventsLabel(label, shown))}${bodyHtml(
      html`<div class="sd-wk">${shown.map(tileHtml)}</div>`,
    )}`;
  }
  const isStacked = options.size === 'md' || options.variant === 'slate';
  // With a layout maximum of 4, a screen limit of 3 shows three events and a limit of 0 shows
  // four.
  const shown = events.slice(0, blockLimit(options.max, screenMax, LIST_ENTRIES));
  // The heading is made from the events that are shown, not from the whole list.
  return html`${labelHtml(eventsLabel(label, shown))}${bodyHtml(
    shown.map((event) => rowHtml(event, isStacked)),
    isStacked ? 'sd-stkb' : '',
  )}`;
}

function calendarHtml({ events, week }: Display, limit: number): Markup {
  // The limit counts for the whole week and is used up day by day. With a limit of 3 and two
  // events on each of the first two days, the second day shows one.
  let free = limit;
  const days = week.map(({ dw, d }, day) => {
    const entries = events.flatMap((event, index) => {
      if (event.day !== day || free === 0) return [];
      free -= 1;
      // The colour follows the event's position in the whole list, not in its day, so neighbours
      // in the list differ even across days; index 4 gets `sd-c0` again.
      return [html`<div class="sd-e sd-c${index % COLOURS}">${event.title} · ${shortTime(event.time)}</div>`];
    });
    // The first entry of `week` is taken as today, and an event's `day` counts from it.
    const isToday = day === 0;
    return html`<div class="${classNames('sd-day', isToday && 'sd-today')}"><span class="sd-dn">${dw}</span>${
      isToday && html`<span class="sd-tdy">TODAY</span>`
    }<span class="sd-dd">${d}</span>${
      entries.length > 0 ? entries : html`<div class="sd-none">Open play</div>`
    }</div>`;
  });
  return html`<div class="sd-cal">${days}</div>`;
}

function tileHtml({ dw, d, time, title }: DisplayEvent, index: number): Markup {
  return html`<div class="sd-tile sd-c${index % COLOURS}"><span class="sd-dn">${dw} ${d} · ${shortTime(time)}</span><span class="sd-ttl">${title}</span></div>`;
}

function rowHtml({ dw, d, time, title, price, live }: DisplayEvent, isStacked: boolean): Markup {
  const classes = classNames('sd-row', 'sd-ev', isStacked && 'sd-stk', live && 'sd-live');
  // The comparison ignores case, so "FREE" isn't marked as paid. An empty price would pass as
  // paid, but then no price element is drawn below.
  const isPaid = price.toLowerCase() !== 'free';
  return html`<div class="${classes}"><span class="sd-when"><span class="sd-d"><span class="sd-dw">${dw}</span> ${d}</span><span class="sd-t">${time}</span></span><span class="sd-ttl">${title}</span>${
    price && html`<span class="${classNames('sd-pz', isPaid && 'sd-paid')}">${price}</span>`
  }</div>`;
}
