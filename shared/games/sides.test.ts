/*
 * Checks which opponent a player faces in duels, free-for-alls and team games.
 */
import { expect, test } from 'vitest';
import { rivalFacing } from './sides';

/**
 * Without a team, a seat plays for itself.
 */
const seat = (id: string, team?: string, isEliminated = false) => ({ id, team, isEliminated });

// An eliminated rival is passed over while another still stands, but remains the answer if there
// is nobody else.
test.each([
  ['the other one in a duel', [seat('ada'), seat('bea')], 'bea'],
  ['the other one after the duel', [seat('ada'), seat('bea', undefined, true)], 'bea'],
  ['whoever still stands', [seat('bea', undefined, true), seat('ada'), seat('cyd')], 'cyd'],
  ['nobody of the same team', [seat('cyd', '1'), seat('bea', '2'), seat('ada', '1')], 'bea'],
  ['nobody before anybody comes', [seat('ada')], undefined],
])('a player faces %s', (_, players, id) => {
  // Every row seats "ada", so the fallback only satisfies the type of `find`.
  const me = players.find((player) => player.id === 'ada') ?? seat('ada');
  expect(rivalFacing(me, players)?.id).toBe(id);
});
