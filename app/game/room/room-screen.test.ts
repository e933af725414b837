/*
 * Checks which screen `roomScreen` picks for players, a watching host and other spectators.
 */
import { expect, test } from 'vitest';
import type { GameState } from '#shared/api/game-state';
import { roomScreen } from './room-screen';

const seat = (id: string) => ({ id }) as GameState['players'][number];
const players = ['ada', 'bea'].map(seat);

// 'staff' is neither seated nor host, so the team mode is ignored and the game decides. In the
// last row the host has a seat and therefore plays.
test.each([
  ['ada', { mode: '1v1' }, 'duel'],
  ['ada', { mode: '1v1', gameType: 'MTG' }, 'cards'],
  ['ada', { mode: '2v2' }, 'teams'],
  ['ada', { mode: '2v2', gameType: 'MTG' }, 'teams'],
  ['host', { mode: '2v2', gameType: 'MTG' }, 'host'],
  ['staff', { mode: '2v2', gameType: 'MTG' }, 'cards'],
  ['ada', { mode: '1v1', hostId: 'ada' }, 'duel'],
] as const)('%s in a room of %j sees the screen "%s"', (playerId, facts, screen) => {
  expect(roomScreen({ players, hostId: 'host', gameType: 'DICE_THRONE', ...facts }, playerId)).toBe(screen);
});
