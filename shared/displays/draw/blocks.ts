/*
 * Draws the content of one layout area as a section with a heading and a body. `renderBlock`
 * settles which block is really shown, replaces a disabled one with a filler, and passes the
 * display and the area's options to the function for that block. Events and the playlist come from
 * their own modules; announcements, releases and opening hours are drawn here. These three share
 * `labelled`, which puts a note in place of an empty list.
 */
import type { Display } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { html, type Markup } from '#shared/lib/markup';
import type { BlockOptions, LayoutArea } from './display-layouts';
import { eventListHtml } from './event-list';
import { blockLimit, bodyHtml, dotted, emptyHtml, labelHtml } from './parts';
import { playlistHtml } from './playlist';
import { ASK_AT_COUNTER, THEME_TEXTS } from './theme-texts';

/**
 * Used when the layout sets no maximum for announcements or releases.
 */
const ENTRIES = 2;
const HOURS_ROWS = 14;

export interface DrawContext {
  now: number;
  adIndex: unknown;
}

/**
 * Draws one area of a layout. Areas for pairings and standings show events instead, as a screen only shows tournaments
 * during a takeover.
 */
export function renderBlock(
  display: Display,
  [wanted, options = {}]: LayoutArea,
  { adIndex }: DrawContext,
): Markup {
  // This comes before the check below, so an area for pairings or standings depends on whether the
  // event list is enabled.
  const block = wanted === 'pairings' || wanted === 'standings' ? 'event_list' : wanted;
  const { shop, releases } = display;
  if (!display.blocks[block].enabled) {
    // The filler keeps the area in the layout occupied with the shop's name and, if known, today's
    // hours.
    return html`<section class="sd-blk sd-b-filler"><span class="sd-fn">${shop.name}</span>${
      shop.today && html`<span class="sd-ft">${shop.today}</span>`
    }</section>`;
  }
  // Only the first release can supply the picture, even when several are listed. Without releases
  // this is undefined, and neither the image nor `sd-has-img` is added.
  const picture = block === 'new_releases' ? releases[0]?.imageUrl : '';
  const classes = classNames(
    'sd-blk',
    `sd-b-${block}`,
    options.variant && `sd-v-${options.variant}`,
    options.size === 'sm' && 'sd-sm',
    picture && 'sd-has-img',
  );
  // The object holds functions and only the chosen one is called. The playlist is wrapped because
  // it needs the ad index instead of the area's options.
  const content = {
    event_list: eventListHtml,
    announcement_feed: announcementsHtml,
    new_releases: releasesHtml,
    store_hours: hoursHtml,
    ad_playlist: () => playlistHtml(display, adIndex),
  }[block](display, options);
  return html`<section class="${classes}">${
    picture && html`<img class="sd-rel-img" src="${picture}" alt="">`
  }${content}</section>`;
}

function announcementsHtml({ announcements, blocks, theme }: Display, options: BlockOptions): Markup {
  // A compact area shows one entry whatever the screen's limit is. Otherwise a layout maximum of 2
  // and a screen limit of 1 give 1, while a screen limit of 0 leaves the 2.
  const count = options.size === 'sm' ? 1 : blockLimit(options.max, blocks.announcement_feed.max, ENTRIES);
  const drawn = announcements
    .slice(0, count)
    .map(
      ({ title, body }) =>
        html`<div class="${classNames('sd-ann', body && 'sd-ann-hb')}"><div class="sd-an-t">${title}</div>${
          body && html`<div class="sd-an-b">${body}</div>`
        }</div>`,
    );
  return labelled(options.label ?? THEME_TEXTS[theme].announcement_feed, drawn);
}

function releasesHtml({ releases, blocks, theme }: Display, options: BlockOptions): Markup {
  const count = options.size === 'sm' ? 1 : blockLimit(options.max, blocks.new_releases.max, ENTRIES);
  const drawn = releases
    .slice(0, count)
    .map(
      ({ name, date }) =>
        html`<div class="sd-rel"><span class="sd-nm">${name}</span>${date && html`<span class="sd-dt">${date}</span>`}</div>`,
    );
  return labelled(options.label ?? THEME_TEXTS[theme].new_releases, drawn);
}

function hoursHtml({ shop, blocks, theme }: Display, options: BlockOptions): Markup {
  const label = options.label ?? THEME_TEXTS[theme].store_hours;
  const [first] = shop.hours;
  // A compact area, or a shop without listed hours, gets a single line: today's hours if there are
  // any, else the first row of the list. If both are missing, the empty list leads to the note in
  // `labelled`.
  if (options.size === 'sm' || !first) {
    const line = shop.today || (first ? dotted(first.days, first.time) : '');
    return labelled(label, line ? [html`<span class="sd-today">${line}</span>`] : []);
  }
  // The layout's `max` isn't used for hours; 14 rows is the upper bound, and the screen can only
  // lower it.
  const rows = shop.hours.slice(0, blockLimit(undefined, blocks.store_hours.max, HOURS_ROWS));
  const drawn = rows.map(
    ({ days, time }) =>
      html`<div class="sd-row sd-hrs"><span>${days}</span><span class="sd-tm">${time}</span></div>`,
  );
  return labelled(label, drawn);
}

function labelled(label: string, entries: Markup[]): Markup {
  return html`${labelHtml(label)}${bodyHtml(entries.length > 0 ? entries : emptyHtml(ASK_AT_COUNTER))}`;
}
