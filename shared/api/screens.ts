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

function wholeWithin({ min, max }: { min: number; max: number }) {
  return where(givenNumber, (value) => isWholeBetween(value, min, max));
}

/** What stands above everything else on a screen. */
export const ScreenMessage = record({
  text: givenText,
  /** Null until somebody clears it. */
  expiresAt: orNull(date),
  /** Set by a player who was given control of the screen. */
  viaPass: flag,
});
export type ScreenMessage = Read<typeof ScreenMessage>;

/** How a screen looks. */
const ScreenLook = record({
  orientation: oneOf(SCREEN_ORIENTATIONS, 'landscape'),
  textSize: oneOf(SCREEN_TEXT_SIZES, 'm'),
  // They go back to the service as they came, also those that are newer than this client.
  theme: withDefault(filledText, 'neon'),
  layout: withDefault(filledText, 'A'),
  blocks: ScreenBlocksRecord,
});

/** What the staff decides about a screen, and publishes to it. */
const ScreenSettings = record({
  name: text,
  ...ScreenLook.fields,
  playlistId: orNull(text),
  /** Whether a running tournament may take the screen over. */
  takeoverAllowed: withDefault(flag, true),
});

/** The shop's ads that cover the whole screen from time to time. */
export const AdRotation = record({
  enabled: flag,
  everyMinutes: withDefault(wholeWithin(AD_GAP_MINUTES), AD_GAP_MINUTES.usual),
  secondsEach: withDefault(wholeWithin(AD_SECONDS), AD_SECONDS.usual),
  /** In the order in which they are shown; all that the shop has when there are none. */
  slideIds: list(id),
});
export type AdRotation = Read<typeof AdRotation>;

export const ScreenRecord = record(
  {
    id,
    ...ScreenSettings.fields,
    adRotation: orNull(AdRotation),
    /** The tournament that holds the screen now, and a `ScreenTakeoverMode` or something newer. */
    takeover: orNull(record({ tournamentId: id, mode: text })),
    message: orNull(ScreenMessage),
    /** The TV is connected. */
    online: optional(flag),
    lastSeenAt: orNull(date),
    /** The screen was cut off; its TV has to be paired again. */
    revokedAt: orNull(date),
  },
  // Some services only say that it was.
  ({ revoked, ...screen }) => (revoked === true ? { revokedAt: 'revoked', ...screen } : screen),
);
export type ScreenRecord = Read<typeof ScreenRecord>;

/** GET `/api/shops/<shop id>/screens` */
export const ScreensAnswer = record({
  screens: givenList(ScreenRecord),
  /** How many the shop may pair. */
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

/** A look that the shop has kept, to use it for time slots. */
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
  /** As long as the preset is there, its look is shown in place of the slot's own. */
  presetId: orNull(id),
};

export const SlotRecord = record({ id, ...slotFields, createdAt: date });
export type SlotRecord = Read<typeof SlotRecord>;

/** GET `/api/shops/<shop id>/screens/<id>/schedules`; POST adds one, DELETE `.../<slot id>` removes it. */
export const SlotsAnswer = record({ schedules: givenList(SlotRecord) });
export type SlotsAnswer = Read<typeof SlotsAnswer>;

export const NewSlot = record({ ...slotFields, presetId: optional(id) });
export type NewSlot = Read<typeof NewSlot>;
