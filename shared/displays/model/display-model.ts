/*
 * Turns the unknown data of a TV screen into a complete `Display`, so that the drawing code needs
 * no checks of its own for missing fields. `normalizeDisplayModel` reads the top level and gives
 * each part to a small reader, which replaces bad values with defaults or drops the entry. Events
 * are read first, because the week borrows weekday names from them. Tournaments, image paths and
 * the basic reading of texts and lists are left to the neighbouring modules.
 */
import {
  isLayoutLetter,
  isScreenThemeId,
  isTextSize,
  SCREEN_BLOCK_KEYS,
  type ScreenBlockKey,
  type ScreenLayoutLetter,
  type ScreenOrientation,
  type ScreenTextSize,
  type ScreenThemeId,
} from '#shared/displays/screen-choices';
import { SCREEN_MESSAGE_MAX } from '#shared/displays/screen-limits';
import { gameStyleSlug } from '#shared/games/style-slug';
import { finiteOrNull, isWholeBetween } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { type DisplayTournament, normalizeDisplayTournament } from './display-tournament';
import { safeMediaUrl, safeQrImage, safeShopImageUrl } from './media-paths';
import { recordFrom, recordsWithin, textWithin } from './reading';

/**
 * Five weeks of seven days; a month with any other number of cells is rejected.
 */
const MONTH_CELLS = 35;
const EVENTS_MAX = 120;
/**
 * One to four parts separated by slashes, without dots, so "Europe/Berlin/../x" fails. This checks
 * the form only, not whether such a time zone exists.
 */
const ZONE = /^[A-Za-z0-9_+-]+(?:\/[A-Za-z0-9_+-]+){0,3}$/;
/**
 * Checks the form only: "2026-02-31" passes.
 */
const DATE = /^\d{4}-\d{2}-\d{2}$/;

/** What a tournament can show on a screen. The service replaces the mode "auto" with one of these. */
export const SHOWN_TAKEOVERS = ['pairings', 'standings', 'bracket', 'break'] as const;
export type ShownTakeover = (typeof SHOWN_TAKEOVERS)[number];

export interface DisplayShop {
  name: string;
  initials: string;
  logoUrl: string;
  bannerUrl: string;
  tagline: string;
  /** Whether the shop is open, and today's hours, both as texts from the service. */
  open: string;
  today: string;
  hours: { days: string; time: string }[];
  /**
   * An empty text if the given zone doesn't have the form of a zone name.
   */
  tz: string;
  qr: string;
}

export interface DisplayEvent {
  dw: string;
  /**
   * A short text for display, such as "8"; the full date is in `date`.
   */
  d: string;
  /** Days from today, up to 6; -1 for later ones. */
  day: number;
  time: string;
  title: string;
  price: string;
  live: boolean;
  /** The game's name in CSS classes; "" for none. */
  game: string;
  /**
   * In the form YYYY-MM-DD, or "" if it's missing or malformed. Code that compares dates must
   * allow for the empty text.
   */
  date: string;
  eventType: string;
}

interface WeekDay {
  dw: string;
  d: string;
}

export interface MonthCell {
  /**
   * The full date as YYYY-MM-DD, unlike the short `d` of events and weekdays, so it can be
   * compared with the `date` of an event.
   */
  d: string;
  /**
   * From 0 for Sunday to 6 for Saturday.
   */
  dw: number;
  /**
   * False for the days of neighbouring months that fill up the first and last week.
   */
  inMonth: boolean;
  today: boolean;
}

export interface BlockSetting {
  enabled: boolean;
  /** 0 means no limit. */
  max: number;
}

/** The complete and checked data for one TV screen. */
export interface Display {
  orientation: ScreenOrientation;
  textSize: ScreenTextSize;
  theme: ScreenThemeId;
  layout: ScreenLayoutLetter;
  blocks: Record<ScreenBlockKey, BlockSetting>;
  message: string;
  shop: DisplayShop;
  events: DisplayEvent[];
  /** Seven days, starting today. */
  week: WeekDay[];
  /** Five weeks of seven days, starting on a Sunday. */
  month: MonthCell[] | null;
  announcements: { title: string; body: string; pinned: boolean }[];
  releases: { name: string; date: string; imageUrl: string }[];
  ads: { url: string; title: string }[];
  takeover: { mode: ShownTakeover; tournament: DisplayTournament } | null;
}

/** Reads the data of a screen. TVs run for months without a reload, so invalid data must never cause an error. */
export function normalizeDisplayModel(model: unknown): Display {
  const given = recordFrom(model);
  const screen = recordFrom(given.screen);
  const view = recordFrom(given.view);
  // Kept in a variable because both the model and `weekOf` need the checked events.
  const events = recordsWithin(given.events, EVENTS_MAX).map(eventOf);
  return {
    orientation: screen.orientation === 'portrait' ? 'portrait' : 'landscape',
    textSize: isTextSize(screen.textSize) ? screen.textSize : 'm',
    theme: isScreenThemeId(view.theme) ? view.theme : 'neon',
    layout: isLayoutLetter(view.layout) ? view.layout : 'A',
    blocks: blocksOf(view.blocks),
    message: cutText(textOf(recordFrom(given.message).text).trim(), SCREEN_MESSAGE_MAX),
    shop: shopOf(recordFrom(given.shop)),
    events,
    week: weekOf(given.week, events),
    month: monthOf(given.month),
    announcements: recordsWithin(given.announcements, 10).flatMap(announcementOf),
    releases: recordsWithin(given.releases, 6).flatMap(releaseOf),
    ads: recordsWithin(recordFrom(given.ads).items, 20).map(({ url, title }) => ({
      url: safeMediaUrl(url),
      title: textWithin(title, 200),
    })),
    takeover: takeoverOf(recordFrom(given.takeover)),
  };
}

/**
 * Goes through the known keys, not the given ones, so each block gets a setting and unknown blocks
 * disappear. A block is on unless `enabled` is exactly false. A `max` of 2.9 becomes 2; a negative
 * or missing one becomes 0, which means no limit.
 */
function blocksOf(value: unknown): Display['blocks'] {
  const given = recordFrom(value);
  const settings = SCREEN_BLOCK_KEYS.map((key): [ScreenBlockKey, BlockSetting] => {
    const { enabled, max } = recordFrom(Object.hasOwn(given, key) ? given[key] : null);
    return [key, { enabled: enabled !== false, max: Math.max(0, Math.floor(finiteOrNull(max) ?? 0)) }];
  });
  return Object.fromEntries(settings) as Display['blocks'];
}

/**
 * Without initials, the first two ASCII letters or digits of the name are used: "The Den" gives
 * "TH". A name without such characters leaves them empty.
 */
function shopOf(given: UnknownRecord): DisplayShop {
  const name = textWithin(given.name, 120) || 'Welcome';
  // Reads one character more than the 64 allowed, so a zone that is too long is recognised and
  // rejected below instead of being cut to a different name.
  const zone = textWithin(given.tz, 65);
  return {
    name,
    initials:
      textWithin(given.initials, 4) ||
      name
        .replace(/[^A-Za-z0-9]/g, '')
        .slice(0, 2)
        .toUpperCase(),
    logoUrl: safeShopImageUrl(given.logoUrl),
    bannerUrl: safeShopImageUrl(given.bannerUrl),
    tagline: textWithin(given.tagline, 120),
    open: textWithin(given.open, 60),
    today: textWithin(given.today, 60),
    hours: recordsWithin(given.hours, 14).map(({ days, time }) => ({
      days: textWithin(days, 40),
      time: textWithin(time, 40),
    })),
    tz: zone.length <= 64 && ZONE.test(zone) ? zone : '',
    qr: safeQrImage(given.qr),
  };
}

function eventOf(given: UnknownRecord): DisplayEvent {
  // A missing or invalid day counts as -1, the same as a later one. Days from 0 to 6 are rounded
  // down, so 2.7 becomes 2, but 6.5 is already beyond the limit and becomes -1.
  const day = finiteOrNull(given.day) ?? -1;
  const date = textOf(given.date);
  return {
    dw: textWithin(given.dw, 8),
    d: textWithin(given.d, 4),
    day: day >= 0 && day <= 6 ? Math.floor(day) : -1,
    time: textWithin(given.time, 20),
    title: textWithin(given.title, 200),
    price: textWithin(given.price, 24),
    live: given.live === true,
    game: gameStyleSlug(given.game),
    date: DATE.test(date) ? date : '',
    eventType: textWithin(given.eventType, 24),
  };
}

/**
 * Always returns seven days, with empty texts where nothing is known.
 */
function weekOf(value: unknown, events: readonly DisplayEvent[]): WeekDay[] {
  const given: unknown[] = Array.isArray(value) ? value : [];
  return Array.from({ length: 7 }, (_, day) => {
    // A given entry wins even if it's unusable and leaves the day blank. Events help out only for
    // days past the end of the given list, where the first event of that day supplies the names.
    const source = day < given.length ? recordFrom(given[day]) : events.find((event) => event.day === day);
    return { dw: textWithin(source?.dw, 8), d: textWithin(source?.d, 4) };
  });
}

/**
 * All or nothing: invalid cells are removed, and the final count then reveals that one is missing.
 * A shorter list would shift the days after the gap into the wrong columns of the grid.
 */
function monthOf(value: unknown): MonthCell[] | null {
  if (!Array.isArray(value) || value.length !== MONTH_CELLS) return null;
  const cells = value.flatMap((cell: unknown): MonthCell[] => {
    if (!isRecord(cell)) return [];
    const { d, dw } = cell;
    if (typeof d !== 'string' || !DATE.test(d) || !isWholeBetween(dw, 0, 6)) return [];
    return [{ d, dw, inMonth: cell.inMonth === true, today: cell.today === true }];
  });
  return cells.length === MONTH_CELLS ? cells : null;
}

/**
 * Returns a list of one or none, so that `flatMap` drops empty announcements. A body without a
 * title moves into the title and isn't repeated below it.
 */
function announcementOf(given: UnknownRecord): Display['announcements'] {
  const title = textWithin(given.title, 200);
  const body = textWithin(given.body, 500);
  if (!title && !body) return [];
  return [{ title: title || body, body: title ? body : '', pinned: given.pinned === true }];
}

/**
 * The name is required; a release with a bad picture path is kept without its picture.
 */
function releaseOf({ name: given, date, imageUrl }: UnknownRecord): Display['releases'] {
  const name = textWithin(given, 200);
  return name ? [{ name, date: textWithin(date, 24), imageUrl: safeMediaUrl(imageUrl) }] : [];
}

/**
 * An unknown or missing mode means no takeover. With a valid mode, a missing tournament still
 * becomes a complete one with empty lists, so the drawing code can rely on it.
 */
function takeoverOf({ mode, tournament }: UnknownRecord): Display['takeover'] {
  return isOneOf(SHOWN_TAKEOVERS, mode) ? { mode, tournament: normalizeDisplayTournament(tournament) } : null;
}
