import { isOneOf } from '#shared/lib/records';

/** All games that the service knows, in the order of lists. */
export const GAME_TYPES = [
  'DICE_THRONE',
  'POKEMON_TCG',
  'MTG',
  'LORCANA',
  'YU_GI_OH',
  'ONE_PIECE_TCG',
  'STAR_WARS_UNLIMITED',
  'RIFTBOUND',
  'ALPHA_STRIKE',
  'HEAVY_GEAR_BLITZ',
  'WARHAMMER_40K',
  'STARCRAFT_TMG',
  'STARGRAVE',
  'STAR_WARS_LEGION',
  'KAPOW',
  'MARVEL_DICE_MASTERS',
  'SUMMONER_WARS_2E',
  'SKULK_HOLLOW',
  'UNMATCHED',
  'OTHER',
] as const;

export type GameType = (typeof GAME_TYPES)[number];
export type PlayableGameType = Exclude<GameType, 'OTHER'>;

/** All games except "OTHER". */
export const PLAYABLE_GAME_TYPES = GAME_TYPES.filter((type) => type !== 'OTHER');

export function isGameType(value: unknown): value is GameType {
  return isOneOf(GAME_TYPES, value);
}
