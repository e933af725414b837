import {
  SCREEN_LAYOUT_LETTERS,
  SCREEN_ORIENTATIONS,
  SCREEN_TAKEOVER_MODES,
  SCREEN_TEXT_SIZES,
  SCREEN_THEME_IDS,
} from '#shared/displays/screen-choices';
import {
  flag,
  givenNumber,
  givenText,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';

/** The TVs of a shop: `/api/shops/<shop id>/screens/...`. Times are ISO times. */

const block = optional(record({ enabled: optional(flag), max: optional(givenNumber) }));

/** A block is on unless it's switched off here. */
export const ScreenBlocksRecord = record({
  shop_branding: block,
  event_list: block,
  announcement_feed: block,
  new_releases: block,
  store_hours: block,
  ad_playlist: block,
  tournament_status: block,
  pairings: block,
  standings: block,
});

/** What stands above everything else on a screen. */
export const ScreenMessage = record({
  text: givenText,
  /** Null until somebody clears it. */
  expiresAt: orNull(text),
  /** Set by a player who was given control of the screen. */
  viaPass: flag,
});
export type ScreenMessage = Read<typeof ScreenMessage>;

/** What the staff decides about a screen, and publishes to it. */
const ScreenSettings = record({
  name: text,
  orientation: oneOf(SCREEN_ORIENTATIONS, 'landscape'),
  textSize: oneOf(SCREEN_TEXT_SIZES, 'm'),
  theme: oneOf(SCREEN_THEME_IDS, 'neon'),
  layout: oneOf(SCREEN_LAYOUT_LETTERS, 'A'),
  blocks: ScreenBlocksRecord,
  playlistId: orNull(text),
  /** Whether a running tournament may take the screen over. */
  takeoverAllowed: withDefault(flag, true),
});

export const ScreenRecord = record({
  id,
  ...ScreenSettings.fields,
  /** The tournament that holds the screen now. */
  takeover: orNull(record({ tournamentId: id, mode: oneOf(SCREEN_TAKEOVER_MODES, 'auto') })),
  message: orNull(ScreenMessage),
  /** The TV is connected. */
  online: flag,
  lastSeenAt: orNull(text),
  /** The screen was cut off; its TV has to be paired again. */
  revokedAt: orNull(text),
});
export type ScreenRecord = Read<typeof ScreenRecord>;

/** GET `/api/shops/<shop id>/screens` */
export const ScreensAnswer = record({
  screens: list(ScreenRecord),
  /** How many the shop may pair. */
  allowance: optional(givenNumber),
  used: optional(number),
});
export type ScreensAnswer = Read<typeof ScreensAnswer>;

/** POST `/api/shops/<shop id>/screens/pair` */
export const PairScreenRequest = record({
  code: text,
  name: text,
  theme: ScreenSettings.fields.theme,
  layout: ScreenSettings.fields.layout,
});
export type PairScreenRequest = Read<typeof PairScreenRequest>;

/** PATCH `/api/shops/<shop id>/screens/<id>` */
export const ScreenChanges = record({
  name: optional(givenText),
  orientation: optional(oneOf(SCREEN_ORIENTATIONS)),
  textSize: optional(oneOf(SCREEN_TEXT_SIZES)),
  theme: optional(oneOf(SCREEN_THEME_IDS)),
  layout: optional(oneOf(SCREEN_LAYOUT_LETTERS)),
  blocks: optional(ScreenBlocksRecord),
  playlistId: optional(orNull(givenText)),
  takeoverAllowed: optional(flag),
});
export type ScreenChanges = Read<typeof ScreenChanges>;

/** PUT `/api/shops/<shop id>/screens/<id>/message` */
export const ScreenMessageAnswer = record({ message: ScreenMessage });
export type ScreenMessageAnswer = Read<typeof ScreenMessageAnswer>;
