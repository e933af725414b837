/*
 * Maps games to the ids of their packs and back. Both lookups read the same table, so the two
 * directions agree. A game without a pack yields "", while a value that is no game yields
 * undefined.
 */
import type { GameType } from '#shared/games/game-types';
import { perGame } from '#shared/games/per-game';
import { ownValue } from '#shared/lib/records';
import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { ONLINE_GAME_TYPES } from './game-lists';

/** The names of the card games in the card catalog. */
export const TCG_GAME_SLUGS = {
  MTG: 'mtg',
  POKEMON_TCG: 'pokemon-tcg',
  LORCANA: 'lorcana',
  YU_GI_OH: 'yugioh',
  ONE_PIECE_TCG: 'onepiece',
  STAR_WARS_UNLIMITED: 'swu',
  RIFTBOUND: 'riftbound',
} as const satisfies Partial<Record<GameType, string>>;

/** "" for games without a pack. */
export const GAME_PACK_IDS = perGame<string>({ DICE_THRONE: IMAGE_PACK_ID, ...TCG_GAME_SLUGS }, '');

export function gamePackId(gameType: unknown): string | undefined {
  return ownValue(GAME_PACK_IDS, gameType);
}

/**
 * Only the online games are searched. In the whole table, the packId "" would match a game without
 * a pack.
 */
export function gameTypeForPackId(packId: string): GameType | null {
  return ONLINE_GAME_TYPES.find((type) => GAME_PACK_IDS[type] === packId) ?? null;
}
