import { PLAYABLE_GAME_TYPES, type PlayableGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { isWholeBetween } from '#shared/lib/numbers';
import { isOneOf, isRecord, recordsIn, type UnknownRecord } from '#shared/lib/records';
import { cutText, textOf, writtenText } from '#shared/lib/texts';
import { FORMAT_PRESET_IDS } from '#shared/tournament/formats/format-config';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';

/** The numbers of seats that a demo can have. */
export const DEMO_SIZES = [8, 16, 32, 64, 128] as const;
/** The most seats that people can take over from bots. */
export const DEMO_HUMAN_CAP = 16;
export const DEMO_AUTOPLAY_SECONDS = [10, 30, 60] as const;
export const DEMO_NAME_MAX = 60;
export const DEMO_SHOP_ID_MAX = 36;
export const DEMO_BUILDER_PRESETS = FORMAT_PRESET_IDS.filter((id) => id !== 'custom');

const REQUEST_FIELDS: readonly string[] = ['shopId', 'size', 'preset', 'gameType', 'name', 'staffSeat'];

/** A request for a demo: a tournament played by bots, to show the product to a shop. */
export interface DemoBuild {
  shopId: string;
  size: (typeof DEMO_SIZES)[number];
  preset: (typeof DEMO_BUILDER_PRESETS)[number];
  gameType: PlayableGameType;
  name: string | null;
  /** True if the first seat is for the member of our staff who builds the demo. */
  staffSeat: boolean;
  teamSize: 1 | 2;
  /** The number of teams; null without teams. */
  teams: number | null;
  /** Null keeps the rule of the preset. Games without heroes use "open", which has no steps for them. */
  heroRule: 'open' | null;
}

export type DemoBuildError =
  | 'invalid_body'
  | 'unknown_field'
  | 'invalid_shop'
  | 'invalid_size'
  | 'invalid_preset'
  | 'invalid_game'
  | 'invalid_name'
  | 'invalid_staff_seat'
  | 'preset_game_mismatch';

export function validateDemoBuild(
  body: unknown,
): { ok: true; value: DemoBuild } | { ok: false; error: DemoBuildError } {
  const build = demoBuildOf(body);
  return typeof build === 'string' ? { ok: false, error: build } : { ok: true, value: build };
}

function demoBuildOf(body: unknown): DemoBuild | DemoBuildError {
  if (!isPlainObject(body)) return 'invalid_body';
  if (!Object.keys(body).every((key) => REQUEST_FIELDS.includes(key))) return 'unknown_field';

  const { size, preset, gameType, staffSeat = false } = body;
  const shopId = textOf(body.shopId).trim();
  if (!isWholeBetween(shopId.length, 1, DEMO_SHOP_ID_MAX)) return 'invalid_shop';
  if (!isOneOf(DEMO_SIZES, size)) return 'invalid_size';
  if (!isOneOf(DEMO_BUILDER_PRESETS, preset)) return 'invalid_preset';
  if (!isOneOf(PLAYABLE_GAME_TYPES, gameType)) return 'invalid_game';
  const name = cleanDemoText(body.name);
  if (typeof (body.name ?? '') !== 'string' || name.length > DEMO_NAME_MAX) return 'invalid_name';
  if (typeof staffSeat !== 'boolean') return 'invalid_staff_seat';

  const { teamSize } = FORMAT_PRESETS_V2[preset].config;
  const isHeroGame = hasHeroes(gameType);
  if (teamSize === 2 && !isHeroGame) return 'preset_game_mismatch';
  return {
    shopId,
    size,
    preset,
    gameType,
    name: name || null,
    staffSeat,
    teamSize,
    teams: teamSize === 2 ? size / 2 : null,
    heroRule: isHeroGame ? null : 'open',
  };
}

function isPlainObject(value: unknown): value is UnknownRecord {
  if (!isRecord(value)) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

const LINE_CHARS = /[\t\n\v\f\r]/g;

/** Control characters, and invisible ones that could hide or reverse the text next to them. */
const UNSEEN = /[\u034F\p{Cc}\u00AD\u061C\u180E\u200B-\u200F\u202A-\u202E\u2060-\u2064\u2066-\u2069\uFEFF]/gu;

/** The text on a single line, without invisible characters. */
export function cleanDemoText(value: unknown): string {
  return writtenText(value).replace(LINE_CHARS, ' ').replace(UNSEEN, '').replace(/\s+/g, ' ').trim();
}

const NAME_START = 'DEMO — ';
const NAME_END = ' Showcase';
const SHOP_NAME_MAX = DEMO_NAME_MAX - NAME_START.length - NAME_END.length;

export function defaultDemoName(shopName: unknown): string {
  const name = cleanDemoText(textOf(shopName)) || 'Shop';
  const shown = name.length > SHOP_NAME_MAX ? `${cutText(name, SHOP_NAME_MAX - 1).trimEnd()}…` : name;
  return `${NAME_START}${shown}${NAME_END}`;
}

/**
 * The id of the seat that a joining player takes over: that of the last bot. The first seat is reserved for our staff.
 */
export function demoSeatPlan(seats: readonly { id: string; bot: boolean }[]): string | null {
  return (
    recordsIn(seats)
      .slice(1)
      .findLast(({ bot }) => bot === true)?.id ?? null
  );
}
