import type { GameType } from '#shared/games/game-types';
import { listOf, toggleInList } from '#shared/lib/lists';
import { isOneOf, recordOf } from '#shared/lib/records';

/** What an account is opened for. */
export const ACCOUNT_INTENTS = ['player', 'shop'] as const;
export type AccountIntent = (typeof ACCOUNT_INTENTS)[number];

export function isAccountIntent(value: unknown): value is AccountIntent {
  return isOneOf(ACCOUNT_INTENTS, value);
}

/** The tile among the games for those who run a shop and don't play. */
export const SHOP_OWNER_PICK = 'shop-owner';
export const SHOP_OWNER_TILE_TITLE = 'SHOP OWNER ONLY';
export const SHOP_OWNER_TILE_SUB = 'I run a game store — skip player setup';

/** What is picked, be it games or something that stands for them. */
export interface GamePickState<Game extends string = GameType> {
  /** In the order picked. */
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
