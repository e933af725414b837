/*
 * Answers which games and tournament formats can be offered and whether custom tournaments are
 * possible. It asks the host's libraries on each call and falls back to local values for games and
 * formats. Custom tournaments have no fallback: without the host's rules they are off.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { canonicalShopGame } from '#shared/shops/shop-games';

/** Games, formats and custom tournaments from the host's libraries, with fallbacks. */

interface Choice {
  value: string;
  label: string;
}

/**
 * Also the only format offered when the host brings no usable presets.
 */
export const RANKED_PRESET_ID = 'b3b1_ranked';

/** The slug of a game, from any of its names. */
export function canonicalGameSlug(label: string): string {
  // The imported function takes over if the host has none or its result holds no text.
  return textOf(attempt(() => library('shops').canonicalShopGame?.(label))) || canonicalShopGame(label);
}

const EVENT_GAMES_FALLBACK = [
  'Dice Throne',
  'Magic: The Gathering',
  'Pokémon TCG',
  'Disney Lorcana',
  'Yu-Gi-Oh!',
  'One Piece Card Game',
  'Star Wars: Unlimited',
  'Riftbound',
  'Other Board Games',
].map((game) => ({ value: game, label: game }));

export function shopGameOptions(): readonly Choice[] {
  // Options without a value are dropped. The fallback list is used only if none remain, never
  // mixed with the host's.
  const offered = recordsIn(library('shops').SHOP_SUBMIT_GAME_OPTIONS).filter(({ value }) => textOf(value));
  return offered.length > 0 ? offered : EVENT_GAMES_FALLBACK;
}

/** The formats for Dice Throne tournaments. */
export function presetOptions(): Choice[] {
  const { FORMAT_PRESET_IDS: ids = [], FORMAT_PRESETS_V2: presets } = library('tournamentFormats');
  // Skips 'custom' and ids without a preset. A preset without a display name is labelled with its
  // id.
  const options = ids.flatMap((id) => {
    const preset = id === 'custom' ? null : presets?.[id];
    return preset ? [{ value: id, label: preset.displayName || id }] : [];
  });
  return options.length > 0
    ? options
    : [{ value: RANKED_PRESET_ID, label: 'Bring 3, Ban 1 (Official Ranked)' }];
}

/** Whether the viewer may create custom tournaments, whose results aren't ranked. */
export function customTournamentsAllowed(shop: ShopVisit['shop']): boolean {
  const { buildCustomConfig, validateStartingHealth, validateCustomGameName } =
    library('tournamentCustomFields');
  // All three functions must exist; the permission alone isn't enough.
  const hasRules = buildCustomConfig && validateStartingHealth && validateCustomGameName;
  return Boolean(hasRules) && shopAllows(shop, 'event.create');
}
