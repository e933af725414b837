import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { canonicalShopGame } from '#shared/shops/shop-games';

/** What the page's host has of games, formats and custom tournaments, and what holds where it has none. */

interface Choice {
  value: string;
  label: string;
}

export const RANKED_PRESET_ID = 'b3b1_ranked';

/** The one slug of a game, however the shop calls it. */
export function canonicalGameSlug(label: string): string {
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
  const offered = recordsIn(library('shops').SHOP_SUBMIT_GAME_OPTIONS).filter(({ value }) => textOf(value));
  return offered.length > 0 ? offered : EVENT_GAMES_FALLBACK;
}

/** The formats that a tournament of Dice Throne can have here. */
export function presetOptions(): Choice[] {
  const { FORMAT_PRESET_IDS: ids = [], FORMAT_PRESETS_V2: presets } = library('tournamentFormats');
  const options = ids.flatMap((id) => {
    const preset = id === 'custom' ? null : presets?.[id];
    return preset ? [{ value: id, label: preset.displayName || id }] : [];
  });
  return options.length > 0
    ? options
    : [{ value: RANKED_PRESET_ID, label: 'Bring 3, Ban 1 (Official Ranked)' }];
}

/** Whether tournaments whose results don't count can be set up here. */
export function customTournamentsAllowed(shop: ShopVisit['shop']): boolean {
  const { buildCustomConfig, validateStartingHealth, validateCustomGameName } =
    library('tournamentCustomFields');
  const hasRules = buildCustomConfig && validateStartingHealth && validateCustomGameName;
  return Boolean(hasRules) && shopAllows(shop, 'event.create');
}
