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
 * The content of a TV: GET `/api/shops/<id>/display-preview`, with `?screenId=<id>` for one of the shop's screens. The
 * code that draws it parses it with `normalizeDisplayModel`.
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
  /** Soonest first. Events left out of these lists aren't included in their totals either. */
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
  /** The ad playlist in the layout's ad slot. */
  ads: optional(record({ seconds: number, items: list(record({ url: text, title: text })) })),
  /** Full-screen ads that are shown at intervals. */
  rotation: madeBy(normalizeRotation),
  takeover: orNull(record({ mode: oneOf(SHOWN_TAKEOVERS), tournament: madeBy(normalizeDisplayTournament) })),
  message: orNull(record({ text, expiresAt: orNull(text) })),
});
export type DisplayModel = Read<typeof DisplayModel>;
