import { normalizeRotation } from '#shared/displays/model/ad-rotation';
import { SHOWN_TAKEOVERS } from '#shared/displays/model/display-model';
import { normalizeDisplayTournament } from '#shared/displays/model/display-tournament';
import { SCREEN_ORIENTATIONS, SCREEN_TEXT_SIZES } from '#shared/displays/screen-choices';
import { GAME_TYPES } from '#shared/games/game-types';
import {
  flag,
  list,
  madeBy,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  looseText as text,
  withDefault,
} from '#shared/lib/reading';
import { ScreenBlocksRecord } from './screens';

const day = { dw: text, d: text };

/**
 * What a TV shows: GET `/api/shops/<id>/display-preview`, for one of its screens with `?screenId=<id>`. Whoever draws
 * it reads it with `normalizeDisplayModel`.
 */
export const DisplayModel = record({
  screen: record({
    orientation: oneOf(SCREEN_ORIENTATIONS, 'landscape'),
    textSize: oneOf(SCREEN_TEXT_SIZES, 'm'),
  }),
  view: record({
    theme: text,
    layout: text,
    blocks: ScreenBlocksRecord,
  }),
  shop: record({
    name: text,
    initials: text,
    logoUrl: text,
    bannerUrl: text,
    tagline: text,
    open: text,
    today: text,
    hours: list(record({ days: text, time: text })),
    tz: text,
    qr: picture,
  }),
  /** Soonest first. What isn't sent of these lists isn't counted either. */
  events: optional(
    list(
      record({
        ...day,
        day: withDefault(number, -1),
        time: text,
        title: text,
        price: text,
        live: flag,
        game: orNull(oneOf(GAME_TYPES)),
        date: text,
        eventType: text,
      }),
    ),
  ),
  week: list(record(day)),
  month: list(record({ d: text, dw: number, inMonth: flag, today: flag })),
  announcements: optional(list(record({ title: text, body: text, pinned: flag }))),
  releases: optional(list(record({ name: text, date: text, imageUrl: optional(text) }))),
  /** What runs where the ad playlist stands. */
  ads: optional(record({ seconds: number, items: list(record({ url: text, title: text })) })),
  /** What covers the whole screen from time to time. */
  rotation: madeBy(normalizeRotation),
  takeover: orNull(record({ mode: oneOf(SHOWN_TAKEOVERS), tournament: madeBy(normalizeDisplayTournament) })),
  message: orNull(record({ text, expiresAt: orNull(text) })),
});
export type DisplayModel = Read<typeof DisplayModel>;
