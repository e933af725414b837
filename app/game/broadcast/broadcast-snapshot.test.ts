/*
 * Checks what a match state is reduced to for the broadcast window: which fields remain, and how
 * far long lists and texts are cut.
 */
import { parse } from 'valibot';
import { expect, test } from 'vitest';
import { GameState } from '#shared/api/game-state';
import { toBroadcastSnapshot } from './broadcast-snapshot';

/** Runs a raw state through the `GameState` schema first, as the client does with what the service sends. */
const snapshotOf = (sent: object) => toBroadcastSnapshot(parse(GameState, { roomCode: 'HERO', ...sent }));

// Comparing JSON text also catches an additional field, even a nested one: the deck and the room
// code must be gone. The health `'full'` isn't a number, and the schema turns it into 0 before the
// snapshot is made.
test('the snapshot contains only what viewers may see', () => {
  const player = {
    id: 'ada',
    displayName: 'Ada',
    health: 'full',
    maxHealth: 50,
    cp: 2,
    deck: { name: 'Secret' },
  };
  expect(JSON.stringify(snapshotOf({ players: [player], turnNumber: 3, currentPhase: 'INCOME' }))).toBe(
    JSON.stringify({
      players: [
        { id: 'ada', name: 'Ada', characterId: '', health: 0, maxHealth: 50, cp: 2, statusEffects: [] },
      ],
      currentPhase: 'INCOME',
      turnNumber: 3,
      activePlayerIndex: 0,
    }),
  );
  expect(toBroadcastSnapshot(null)).toBeNull();
});

// Each list and text is sent longer than its limit: 10 players are cut to 8, 20 effects to 16 and
// 100 characters to 64.
test('the snapshot of a huge match stays within the limits of the main process', () => {
  const long = 'x'.repeat(100);
  const statusEffects = Array.from({ length: 20 }, () => ({ definitionId: 'burn', name: long, stacks: 1 }));
  const players = Array.from({ length: 10 }, (_, seat) => ({
    id: `p${seat}`,
    displayName: long,
    statusEffects,
  }));
  const snapshot = snapshotOf({ players, activePlayerIndex: 9, currentPhase: long });
  expect(snapshot?.players).toHaveLength(8);
  expect(snapshot?.players[7]).toMatchObject({ id: 'p7', name: 'x'.repeat(64) });
  expect(snapshot?.players[7]?.statusEffects).toEqual(Array(16).fill({ name: 'x'.repeat(64), stacks: 1 }));
  // The active index isn't adjusted to the shortened list: it stays 9 although the last player
  // kept has index 7.
  expect(snapshot).toMatchObject({ activePlayerIndex: 9, currentPhase: 'x'.repeat(64) });
});
