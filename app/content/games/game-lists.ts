import { gameCategory, isOtherDiceBattler, isWebcamGame } from '#shared/games/catalog';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';

/** The games that have a pack and are played online. */
export const ONLINE_GAME_TYPES = [
  'DICE_THRONE',
  'MTG',
  'POKEMON_TCG',
  'LORCANA',
  'YU_GI_OH',
  'ONE_PIECE_TCG',
  'STAR_WARS_UNLIMITED',
  'RIFTBOUND',
] as const satisfies readonly GameType[];

export type OnlineGame = (typeof ONLINE_GAME_TYPES)[number];

/** Whether a parameter of the address is one of these games. */
export function isOnlineGameParam(value: unknown): value is OnlineGame {
  return isOneOf(ONLINE_GAME_TYPES, value);
}

export const WEBCAM_GAME_TYPES = ONLINE_GAME_TYPES.filter(isWebcamGame);
export const MINIS_GAME_TYPES = GAME_TYPES.filter((type) => gameCategory(type) === 'minis');
export const isDiceBattlerType = isOtherDiceBattler;
export const DICE_BATTLER_GAME_TYPES = GAME_TYPES.filter(isDiceBattlerType);

/** The order of the games wherever all of them are listed. */
export const GAME_TYPE_ORDER: readonly GameType[] = [
  ...ONLINE_GAME_TYPES,
  ...DICE_BATTLER_GAME_TYPES,
  ...MINIS_GAME_TYPES,
];
