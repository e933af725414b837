/*
 * Builds the list of chat channels once, when the module loads: two general channels, then one per
 * playable game in the order of that list. A new playable game gets its channel without a change
 * here.
 */
import { gameLabel } from '#shared/games/catalog';
import { type GameType, PLAYABLE_GAME_TYPES } from '#shared/games/game-types';

export interface ChatChannel {
  slug: string;
  label: string;
  /**
   * Null for a channel that belongs to no game.
   */
  gameType: GameType | null;
  shopStaffOnly: boolean;
}

/**
 * SUMMONER_WARS_2E becomes game-summoner-wars-2e.
 */
export function chatChannelSlug(gameType: GameType): string {
  return `game-${gameType.toLowerCase().replaceAll('_', '-')}`;
}

export const CHAT_CHANNELS: readonly ChatChannel[] = [
  { slug: 'general', label: 'General', gameType: null, shopStaffOnly: false },
  { slug: 'store-events', label: 'Store Events', gameType: null, shopStaffOnly: true },
  ...PLAYABLE_GAME_TYPES.map((gameType) => ({
    slug: chatChannelSlug(gameType),
    label: gameLabel(gameType),
    gameType,
    shopStaffOnly: false,
  })),
];
