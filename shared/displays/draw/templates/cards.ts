/*
 * Draws the smaller blocks of the screen templates, such as the agenda, event cards, counts, a
 * table of games and the QR code. The functions take the normalized display, choose a few events
 * and return one section each. Lists of events go through `items`, which replaces an empty list
 * with a short text, so a block does not stay blank. The selections keep the order of `events`, so
 * they rely on it being sorted.
 */
import { bodyHtml, emptyHtml, eventWhen, labelHtml, shortTime } from '#shared/displays/draw/parts';
import { ASK_AT_COUNTER, eventsLabel, THEME_TEXTS } from '#shared/displays/draw/theme-texts';
import type { Display, DisplayEvent } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { groupBy } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { pluralWord } from '#shared/lib/texts';
import { agendaItem, eventCount, eventPeriod, eventsOfNextDays, gameClass, todaysEvents } from './days';

const GAMES_MAX = 5;

/**
 * Enough for lists of today's events, where the day is clear. Lists that span several days use
 * `eventWhen`.
 */
const timeOf = ({ time }: DisplayEvent) => shortTime(time);

/**
 * `when` is called for each event and decides how its time is written. `empty` is used only if
 * there are no events at all.
 */
function items(events: readonly DisplayEvent[], when: (event: DisplayEvent) => string, empty: string) {
  return events.length > 0 ? events.map((event) => agendaItem(event, when(event))) : emptyHtml(empty);
}

export function agendaHtml(display: Display): Markup {
  const part = (label: string, content: unknown) =>
    html`<div class="sd-sub"><div class="sd-sublbl">${label}</div>${content}</div>`;
  // The limits of 3 and 4 keep a busy evening from pushing out the next days. Each part has its
  // own text for an empty list.
  const tonight = items(todaysEvents(display).slice(0, 3), timeOf, 'Open play tonight');
  const next = items(eventsOfNextDays(display).slice(0, 4), eventWhen, 'Nothing else scheduled');
  return html`<section class="sd-blk sd-b-agenda">${labelHtml(THEME_TEXTS[display.theme].event_list)}${bodyHtml(
    [part('Tonight', tonight), part('Next 3 days', next)],
  )}</section>`;
}

export function statsHtml(display: Display): Markup {
  const { shop, events } = display;
  // This counts the leagues among all events of the display, whatever their date, hence "coming
  // up" instead of the period used for the first number.
  const leagues = events.filter(({ eventType }) => eventType === 'league').length;
  // The current opening state is preferred, then today's hours. If the shop has given neither,
  // visitors are asked to inquire at the counter.
  return html`<section class="sd-blk sd-b-stats"><div class="sd-stat"><b>${eventCount(display)}</b>events ${eventPeriod(display)}</div><div class="sd-stat"><b>${leagues}</b>${pluralWord(leagues, 'league', 'leagues')} coming up</div><div class="sd-stat sd-stat-open"><b>${shop.open || shop.today || ASK_AT_COUNTER}</b></div></section>`;
}

export function upNextHtml({ events, theme }: Display): Markup {
  const { event_list, openPlay } = THEME_TEXTS[theme];
  // Today's events are included here, unlike in `cardsHtml`. The label is chosen from these three
  // events, so that it fits what is on the screen.
  const next = events.slice(0, 3);
  return html`<section class="sd-blk sd-b-upnext">${labelHtml(eventsLabel(event_list, next))}${bodyHtml(
    items(next, eventWhen, openPlay),
  )}</section>`;
}

export function todayHtml(display: Display): Markup {
  const todays = items(todaysEvents(display).slice(0, 5), timeOf, 'Open play today');
  return html`<section class="sd-blk sd-b-today">${labelHtml('Today')}${bodyHtml(todays)}</section>`;
}

export function cardsHtml(display: Display): Markup {
  // The set compares objects, not their contents. `todaysEvents` must therefore return the objects
  // of `display.events`, as copies would appear among the next events again.
  const today = new Set(todaysEvents(display));
  // Today's events are removed before the cut. In the other order, three events today would leave
  // no cards.
  const next = display.events.filter((event) => !today.has(event)).slice(0, 3);
  const cards = next.map((event) => {
    const when = eventWhen(event);
    return html`<div class="sd-card ${gameClass(event)}">${when && html`<span class="sd-card-w">${when}</span>`}<span class="sd-card-t">${event.title}</span></div>`;
  });
  return html`<section class="sd-blk sd-b-cards">${labelHtml('Up next')}${bodyHtml(
    cards.length > 0 ? cards : emptyHtml('Nothing else scheduled'),
  )}</section>`;
}

/** A table of games and weekdays that shows when each game is played. */
export function weekByGameHtml({ events, week }: Display): Markup {
  // Events outside the week have a negative day and no column, so they are removed first.
  // Otherwise a game could get a row without any number.
  const games = [
    ...groupBy(
      events.filter(({ day }) => day >= 0),
      ({ game }) => game || 'none',
    ),
  ];
  // Only the first five groups get a row, and further games are dropped without a note.
  const rows = games.slice(0, GAMES_MAX).map(([game, those]) => {
    // A day without events still gets its cell, left empty. With seven days a row always has 8
    // cells including the name, and a skipped cell would move the following days to the left.
    const counts = week.map((_, day) => {
      const count = those.filter((event) => event.day === day).length;
      return html`<span class="sd-wgc sd-g-${game}">${count > 0 && html`<i>${count}</i>`}</span>`;
    });
    // `none` is the key for events without a game. Other keys become names by replacing hyphens:
    // `board-games` is shown as "board games".
    const name = game === 'none' ? 'Other' : game.replaceAll('-', ' ');
    return html`<span class="sd-wgn sd-g-${game}">${name}</span>${counts}`;
  });
  const heads = week.map(({ dw }) => html`<span class="sd-wgh">${dw}</span>`);
  // The empty first cell stands above the names and puts the weekdays above their counts.
  return html`<section class="sd-blk sd-b-wbg">${labelHtml('The week by game')}${bodyHtml(
    rows.length > 0
      ? html`<div class="sd-wg"><span></span>${heads}${rows}</div>`
      : emptyHtml('Open play all week'),
  )}</section>`;
}

export function featuredHtml({ events }: Display): Markup {
  // An event that is live now comes first, even if others precede it in the list. Without one, the
  // first event is featured.
  const event = events.find(({ live }) => live) ?? events[0];
  if (!event) {
    return html`<section class="sd-blk sd-b-feat">${labelHtml('Featured')}${bodyHtml(emptyHtml(ASK_AT_COUNTER))}</section>`;
  }
  const when = eventWhen(event);
  return html`<section class="sd-blk sd-b-feat ${gameClass(event)}">${labelHtml(
    event.live ? 'Happening now' : 'Featured',
  )}${bodyHtml(
    html`<div class="sd-feat-t">${event.title}</div>${when && html`<div class="sd-feat-w">${when}</div>`}${
      event.price && html`<div class="sd-feat-p">${event.price}</div>`
    }`,
    'sd-feat-b',
  )}</section>`;
}

/** A QR code for the shop's page; without one, the shop's name and `address`. */
export function qrHtml({ shop }: Display, address: string): Markup {
  return html`<section class="${classNames('sd-blk', 'sd-b-qr', shop.qr && 'sd-has-qr')}">${
    shop.qr
      ? html`<img class="sd-qr-img" src="${shop.qr}" alt=""><div class="sd-qr-c">Scan for the shop page</div>`
      : html`<div class="sd-qr-n">${shop.name}</div><div class="sd-qr-c">${address}</div>`
  }</section>`;
}
