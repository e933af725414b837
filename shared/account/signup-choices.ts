import type { GameType } from '#shared/games/game-types';
import { listOf, toggleInList } from '#shared/lib/lists';
import { isOneOf, recordOf } from '#shared/lib/records';

/** The purpose of a new account. */
export const ACCOUNT_INTENTS = ['player', 'shop'] as const;
export type AccountIntent = (typeof ACCOUNT_INTENTS)[number];

export function isAccountIntent(value: unknown): value is AccountIntent {
  return isOneOf(ACCOUNT_INTENTS, value);
}

/** The tile for shop owners who don't play, shown among the games. */
export const SHOP_OWNER_PICK = 'shop-owner';
export const SHOP_OWNER_TILE_TITLE = 'SHOP OWNER ONLY';
export const SHOP_OWNER_TILE_SUB = 'I run a game store — skip player setup';

/** The selected tiles. */
export interface GamePickState<Game extends string = GameType> {
  /** In the order of selection. */
  readonly games: readonly Game[];
  readonly shopOwnerOnly: boolean;
}

export function toggleGamePick<Game extends string>(
  state: GamePickState<Game>,
  pick: Game | typeof SHOP_OWNER_PICK,
): GamePickState<Game> {
  const { games, shopOwnerOnly } = recordOf(state);
  if (pick === SHOP_OWNER_PICK) return { games: [], shopOwnerOnly: !shopOwnerOnly };
  return { games: toggleInList(listOf(games), pick), shopOwnerOnly: false };
}
