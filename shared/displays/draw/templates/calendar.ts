/*
 * Draws the calendar parts of the screen templates: a month grid, a week in columns, and a count
 * of events with a small calendar of the next month. Days come from the normalized display, and
 * events are matched to them by date in the month and by day index in the week. Each day shows a
 * limited number of events and passes the number of hidden ones to `moreHtml`. The month grid
 * falls back to the week columns, which the planner draws with more room.
 */
import { bodyHtml, labelHtml, moreHtml, shortTime } from '#shared/displays/draw/parts';
import { THEME_TEXTS } from '#shared/displays/draw/theme-texts';
import type { Display, MonthCell } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { WEEKDAY_NAMES } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { pluralWord } from '#shared/lib/texts';
import { eventCount, eventPeriod, gameClass, monthName, todayOf, yearAndMonth } from './days';

/** How many events fit into one day of the month. */
function cellEvents({ orientation, textSize, shop }: Display): number {
  // A banner takes height from the grid, so a day loses one event: 2 become 1 in landscape, and 3
  // become 2 in portrait. Large text costs portrait one event too, but not a second one in
  // addition to the banner.
  if (orientation === 'landscape') return shop.bannerUrl ? 1 : 2;
  return shop.bannerUrl || textSize === 'l' ? 2 : 3;
}

const COLUMN_EVENTS = { compact: 2, full: 4 } as const;

/**
 * `nextMonthHtml` counts its blanks from Sunday, so these names must start with Sunday for the
 * dates to stand below the right letters.
 */
const initials = WEEKDAY_NAMES.map((name) => name.slice(0, 1));

/** The current month, or the week if the model contains no month. */
export function monthWallHtml(display: Display): Markup {
  const { month, theme } = display;
  const today = todayOf(display);
  const [year, number] = yearAndMonth(today ?? '');
  const label = today ? `${monthName(number)} ${year}` : 'Calendar';
  return html`<section class="sd-blk sd-b-monthgrid">${
    month
      ? html`${labelHtml(label)}<div class="sd-mg">${initials.map(
          (initial) => html`<div class="sd-mh">${initial}</div>`,
        )}${month.map((cell) => monthCell(display, cell))}</div>`
      : html`${labelHtml(THEME_TEXTS[theme].event_list)}${weekColumns(display, 'compact')}`
  }</section>`;
}

function monthCell(display: Display, { d, dw, inMonth, today }: MonthCell): Markup {
  const classes = classNames(
    'sd-mcell',
    !inMonth && 'sd-mout',
    today && 'sd-mtoday',
    (dw === 0 || dw === 6) && 'sd-mwe',
  );
  // Both dates are compared as text and must have the same format. An event without a date appears
  // on no day.
  const those = display.events.filter(({ date }) => date === d);
  const entries = those
    .slice(0, cellEvents(display))
    .map((event) => html`<div class="sd-mc ${gameClass(event)}">${event.title}</div>`);
  // The day is the end of the date, and `Number` removes its zero: `2027-03-05` gives 5.
  return html`<div class="${classes}"><span class="sd-mdn">${Number(d.slice(-2))}</span>${entries}${moreHtml(those.length - entries.length)}</div>`;
}

function weekColumns({ week, events }: Display, room: keyof typeof COLUMN_EVENTS): Markup {
  const columns = week.map(({ dw, d }, day) => {
    // `day` is an index into `week`, so an event with -1 matches no column.
    const those = events.filter((event) => event.day === day);
    const entries = those
      .slice(0, COLUMN_EVENTS[room])
      .map(
        (event) =>
          html`<div class="sd-mc ${gameClass(event)}"><span class="sd-mct">${shortTime(event.time)}</span> ${event.title}</div>`,
      );
    // The pattern finds Saturday and Sunday by their first two letters. The first column is marked
    // as today, so the week starts with the current day and not with a fixed weekday.
    const classes = classNames('sd-wcol', /^s[au]/i.test(dw) && 'sd-mwe', day === 0 && 'sd-mtoday');
    return html`<div class="${classes}"><span class="sd-wdn">${dw}</span><span class="sd-wdd">${d}</span>${
      entries.length > 0 ? entries : html`<div class="sd-none">Open play</div>`
    }${moreHtml(those.length - entries.length)}</div>`;
  });
  return html`<div class="sd-wcols">${columns}</div>`;
}

export function plannerHtml(display: Display): Markup {
  return html`<section class="sd-blk sd-b-planner">${labelHtml(THEME_TEXTS[display.theme].event_list)}${bodyHtml(
    weekColumns(display, 'full'),
  )}</section>`;
}

/** The number of events this month, with a calendar of the next one. */
export function bandHtml(display: Display): Markup {
  const today = todayOf(display);
  const [year, month] = yearAndMonth(today ?? '');
  // Without a usable date there is no next month to calculate, and the small calendar is left out.
  const isDate = year > 0 && month >= 1 && month <= 12;
  // December leads to January of the next year: 12 % 12 + 1 is 1. March gives 4.
  return html`<section class="sd-blk sd-b-band">${labelHtml(today ? monthName(month) : 'This month')}<div class="sd-band-n">${eventCount(display)}</div><div class="sd-band-l">${pluralWord(eventCount(display), 'event', 'events')} ${eventPeriod(display)}</div>${
    isDate && nextMonthHtml(month === 12 ? year + 1 : year, (month % 12) + 1)
  }</section>`;
}

function nextMonthHtml(year: number, month: number): Markup {
  // The date is made and read in UTC, or the TV's time zone could move the first day into the
  // month before. April 2027 starts on a Thursday, which gives 4 blanks.
  const firstWeekday = new Date(Date.UTC(year, month - 1, 1)).getUTCDay();
  // Day 0 is the last day of the month before. As `month` counts from 1 and `Date.UTC` from 0,
  // this is the last day of `month` itself: 30 for April.
  const dayCount = new Date(Date.UTC(year, month, 0)).getUTCDate();
  const blanks = Array.from({ length: firstWeekday }, () => html`<i></i>`);
  const days = Array.from({ length: dayCount }, (_, index) => html`<i class="sd-mnd">${index + 1}</i>`);
  return html`<div class="sd-sub"><div class="sd-sublbl">${monthName(month)}</div><div class="sd-mini">${initials.map(
    (initial) => html`<i class="sd-mnh">${initial}</i>`,
  )}${blanks}${days}</div></div>`;
}
