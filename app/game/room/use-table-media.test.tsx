/*
 * Checks that `useTableMedia` opens peer sessions with exactly the other players who aren't
 * banned, by changing the game state and looking at whom the fake session was last started with.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { GameState } from '#shared/api/game-state';
import { read } from '#shared/lib/reading';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { useTableMedia } from './use-table-media';

/**
 * Hoisted together with `vi.mock`, whose factory uses it before ordinary constants exist.
 */
const peers = vi.hoisted(() => ({ seen: [] as string[] }));
vi.mock('../../media/peer/peer-session', () => ({
  startPeerSession(_room: string, all: { playerId: string }[]) {
    peers.seen = all.map(({ playerId }) => playerId);
  },
  endPeerSession() {
    peers.seen = [];
  },
}));

function Table() {
  useTableMedia('HEARTH');
  return null;
}

test('a player who is banned during the match is disconnected from the others', async () => {
  const sit = (...players: object[]) =>
    act(() => {
      const { output } = read(GameState, { roomCode: 'HEARTH', players });
      useGameStore.setState({ myPlayerId: 'ada', gameState: output as GameState });
    });
  render(<Table />);
  await sit({ id: 'ada' }, { id: 'bea' }, { id: 'cy' });
  expect(peers.seen).toEqual(['bea', 'cy']);
  // The changed list of ids makes the effect end the old session and start one with cy alone.
  await sit({ id: 'ada' }, { id: 'bea', isBanned: true }, { id: 'cy' });
  expect(peers.seen).toEqual(['cy']);
  // With nobody left only the cleanup runs, and `endPeerSession` empties the list.
  await sit({ id: 'ada' }, { id: 'bea', isBanned: true });
  expect(peers.seen).toEqual([]);
});
