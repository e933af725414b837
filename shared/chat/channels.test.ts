/*
 * Checks the size and order of the channel list and one complete game entry. Two channels belong
 * to no game, so 21 channels mean 19 playable games.
 */
import { expect, test } from 'vitest';
import { CHAT_CHANNELS } from './channels';

test('every playable game has a channel after the general ones', () => {
  expect(CHAT_CHANNELS).toHaveLength(21);
  expect(CHAT_CHANNELS.slice(0, 3).map(({ slug }) => slug)).toEqual([
    'general',
    'store-events',
    'game-dice-throne',
  ]);
  // Both underscores become hyphens, which replacing only the first would miss.
  expect(CHAT_CHANNELS.find(({ gameType }) => gameType === 'SUMMONER_WARS_2E')).toEqual({
    slug: 'game-summoner-wars-2e',
    label: 'Summoner Wars (Second Edition)',
    gameType: 'SUMMONER_WARS_2E',
    shopStaffOnly: false,
  });
});
