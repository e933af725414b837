/*
 * Checks the rows that `pregameFacts` builds for the screen before a match. A table of cases pairs
 * one match with the value expected under one label, and a second test covers hints, the separate
 * row for the turn order and a game without a format. The matches are spread from two shared
 * bases, so a case shows just the settings it depends on.
 */
import { expect, test } from 'vitest';
import type { GamePlayer } from '#shared/api/game-state';
import { type PregameMatch, pregameFacts } from './pregame-facts';

/**
 * A `maxHealth` of 0 serves as a start value that isn't known yet, see the case of the unknown
 * base.
 */
const player = (id: string, maxHealth: number): GamePlayer => ({
  id,
  displayName: id,
  health: maxHealth,
  maxHealth,
  cp: 0,
  isEliminated: false,
  isConnected: true,
  statusEffects: [],
});

const heroes: PregameMatch = { gameType: 'DICE_THRONE', format: 'bring3ban1', players: [] };
/**
 * In this ranked match the start values depend on the decks, so its cases bring players with their
 * own health.
 */
const base: PregameMatch = {
  gameType: 'STAR_WARS_UNLIMITED',
  format: 'premier',
  tier: 'ranked',
  players: [],
};

// The columns are the name of the case, the match, the label of the row to look up and its value.
// An expected `undefined` means that there is no row with this label.
test.each<[string, PregameMatch, string, string | undefined]>([
  ['the tier says it', { ...heroes, tier: 'casual', ranked: true }, 'Match type', 'Casual'],
  ['no tier', { ...heroes, ranked: false }, 'Match type', 'Unranked'],
  ['a tournament', { ...heroes, ranked: true, source: 'tournament' }, 'Match type', undefined],
  ['its round', { ...heroes, source: 'tournament', tournamentRound: 2 }, 'Tournament', 'Round 2'],
  [
    'two teams',
    { ...heroes, mode: '2v2', players: ['a', 'b', 'c', 'd'].map((id) => player(id, 50)) },
    'Players',
    '4 players · 2v2',
  ],
  ['no round', { ...heroes, source: 'tournament', tournamentRound: 0 }, 'Tournament', 'Tournament match'],
  ['said by the format', { ...heroes, style: 'bring3ban1' }, 'Style', undefined],
  ['not said by it', { ...heroes, style: 'random' }, 'Style', 'Random'],
  ['seconds', { ...heroes, timerEnabled: true, timerDuration: 90 }, 'Timer', '90 s'],
  ['minutes', { gameType: 'MTG', format: 'modern', timerDuration: 50, players: [] }, 'Timer', '50 min'],
  ['off', { ...heroes, timerEnabled: false, timerDuration: 90 }, 'Timer', 'Off'],
  ['dice', { ...heroes, diceInputMethod: 'cv' }, 'Dice input', 'Camera'],
  [
    'a race',
    { gameType: 'LORCANA', format: 'core', startingHealth: 25, players: [] },
    'Lore',
    '0 → 25 to win',
  ],
  ['bases', { ...base, players: [player('me', 30), player('you', 27)] }, 'Base HP', 'You 30 · Opponent 27'],
  [
    'an unknown base',
    { ...base, players: [player('me', 30), player('you', 0)] },
    'Base HP',
    "From your deck's Base",
  ],
])('%s: the setting of the match overrides the format’s', (_, match, label, value) => {
  // The viewer is `me`, so in the case of the bases 30 belongs to "You" and 27 to "Opponent".
  const { rules } = pregameFacts(match, 'me');
  expect(rules.find((fact) => fact.label === label)?.value).toBe(value);
});

test('hints that repeat a value are left out, and a drafted first player is named', () => {
  const { rules, turnOrder } = pregameFacts(heroes, 'me');
  expect(rules.find(({ key }) => key === 'players')).toEqual({
    key: 'players',
    label: 'Players',
    value: '2 players · 1v1',
  });
  expect(rules.some(({ key }) => key === 'firstPlayer')).toBe(false);
  expect(turnOrder?.value).toBe('Roll a d20, high goes first');
  // The winner is also the viewer below, so the row must say "You" and not the display name `you`.
  const rolloff = { method: 'draft', winnerChooses: false, submissions: [], result: { winnerId: 'you' } };
  const drafted = { ...heroes, rolloff, players: [player('me', 50), player('you', 50)] };
  expect(pregameFacts(drafted, 'you').turnOrder).toMatchObject({
    value: 'You',
    hint: 'Settled in the draft',
  });
  expect(pregameFacts({ gameType: 'KAPOW', players: [] }, 'me')).toEqual({ rules: [], turnOrder: null });
});
