import { AD_GAP_MINUTES, AD_SECONDS } from '#shared/displays/model/ad-rotation';
import {
  SCREEN_BLOCK_ENTRIES_MAX,
  SCREEN_LAYOUT_LETTERS,
  SCREEN_ORIENTATIONS,
  SCREEN_TEXT_SIZES,
  SCREEN_THEME_IDS,
} from '#shared/displays/screen-choices';
import { isWholeBetween } from '#shared/lib/numbers';
import {
  date,
  filledText,
  flag,
  givenList,
  givenNumber,
  givenText,
  id,
  list,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
  where,
  withDefault,
} from '#shared/lib/reading';

/** The TVs of a shop: `/api/shops/<shop id>/screens/...`. Times are ISO times. */

const blockMax = where(givenNumber, (max) => isWholeBetween(max, 1, SCREEN_BLOCK_ENTRIES_MAX));
const block = optional(record({ enabled: optional(flag), max: optional(blockMax) }));

/** Blocks are enabled unless `enabled` is false. */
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

function wholeWithin({ min, max }: { min: number; max: number }) {
  return where(givenNumber, (value) => isWholeBetween(value, min, max));
}

/** A message shown above all other content of a screen. */
export const ScreenMessage = record({
  text: filledText,
  /** Null if the message stays until it is cleared. */
  expiresAt: orNull(date),
  /** Set by a player with a pass, not by staff. */
  viaPass: flag,
});
export type ScreenMessage = Read<typeof ScreenMessage>;

/** How a screen looks. */
const ScreenLook = record({
  orientation: oneOf(SCREEN_ORIENTATIONS, 'landscape'),
  textSize: oneOf(SCREEN_TEXT_SIZES, 'm'),
  // `theme` and `layout` may be values that this client doesn't know. They are sent back unchanged.
  theme: withDefault(filledText, 'neon'),
  layout: withDefault(filledText, 'A'),
  blocks: ScreenBlocksRecord,
});

/** The settings that staff edits and publishes. */
const ScreenSettings = record({
  name: text,
  ...ScreenLook.fields,
  playlistId: orNull(filledText),
  /** Whether a running tournament may take over the screen. */
  takeoverAllowed: withDefault(flag, true),
});

/** The shop's full-screen ads, shown at intervals. */
export const AdRotation = record({
  enabled: flag,
  everyMinutes: withDefault(wholeWithin(AD_GAP_MINUTES), AD_GAP_MINUTES.usual),
  secondsEach: withDefault(wholeWithin(AD_SECONDS), AD_SECONDS.usual),
  /** In display order. Empty means all of the shop's ads. */
  slideIds: list(id),
});
export type AdRotation = Read<typeof AdRotation>;

export const ScreenRecord = record(
  {
    id,
    ...ScreenSettings.fields,
    adRotation: orNull(AdRotation),
    /** The tournament currently on the screen. `mode` is a `ScreenTakeoverMode` or a value added later. */
    takeover: orNull(record({ tournamentId: id, mode: text })),
    message: orNull(ScreenMessage),
    /** Whether the TV is connected. */
    online: optional(flag),
    lastSeenAt: orNull(date),
    /** The screen's access was revoked; its TV has to be paired again. */
    revokedAt: orNull(date),
  },
  // Some services send only a `revoked` flag.
  ({ revoked, ...screen }) => (revoked === true ? { revokedAt: 'revoked', ...screen } : screen),
);
export type ScreenRecord = Read<typeof ScreenRecord>;

/** GET `/api/shops/<shop id>/screens` */
export const ScreensAnswer = record({
  screens: givenList(ScreenRecord),
  /** How many screens the shop may pair. */
  allowance: optional(givenNumber),
  used: optional(givenNumber),
});
export type ScreensAnswer = Read<typeof ScreensAnswer>;

/** POST `/api/shops/<shop id>/screens/pair` */
export const PairScreenBody = record({
  code: text,
  name: text,
  theme: ScreenSettings.fields.theme,
  layout: ScreenSettings.fields.layout,
});
export type PairScreenBody = Read<typeof PairScreenBody>;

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
  adRotation: optional(AdRotation),
});
export type ScreenChanges = Read<typeof ScreenChanges>;

/** PUT `/api/shops/<shop id>/screens/<id>/message` */
export const ScreenMessageAnswer = record({ message: ScreenMessage });
export type ScreenMessageAnswer = Read<typeof ScreenMessageAnswer>;

/** A saved look that time slots can use. */
export const PresetRecord = record({ id, name: text, ...ScreenLook.fields });
export type PresetRecord = Read<typeof PresetRecord>;

/** GET `/api/shops/<shop id>/display-presets`; POST adds one, PATCH `.../<id>` renames it, DELETE removes it. */
export const PresetsAnswer = record({ presets: givenList(PresetRecord) });
export type PresetsAnswer = Read<typeof PresetsAnswer>;

export const NewPreset = record({ name: text, ...ScreenLook.fields });
export type NewPreset = Read<typeof NewPreset>;

const slotFields = {
  days: givenNumber,
  startMin: givenNumber,
  endMin: givenNumber,
  theme: ScreenLook.fields.theme,
  layout: ScreenLook.fields.layout,
  /** While the preset exists, its look replaces the slot's own. */
  presetId: orNull(id),
};

export const SlotRecord = record({ id, ...slotFields, createdAt: date });
export type SlotRecord = Read<typeof SlotRecord>;

/** GET `/api/shops/<shop id>/screens/<id>/schedules`; POST adds one, DELETE `.../<slot id>` removes it. */
export const SlotsAnswer = record({ schedules: givenList(SlotRecord) });
export type SlotsAnswer = Read<typeof SlotsAnswer>;

export const NewSlot = record({ ...slotFields, presetId: optional(id) });
export type NewSlot = Read<typeof NewSlot>;
