/*
 * Checks the lobby facts against summaries parsed with the real schema, so the defaults and
 * conversions of LobbySummary are part of what is tested.
 */
import { parse } from 'valibot';
import { expect, test } from 'vitest';
import { LobbySummary } from '#shared/api/lobbies';
import { isLobbyFull, lobbyRowFacts, lobbyTierOf } from './lobby-facts';

/**
 * The given fields come last, so a case can replace the code or the mode.
 */
const lobby = (fields: object) => parse(LobbySummary, { code: 'AB2Z', mode: '1v1', ...fields });
/**
 * Joins only the labels: the cases check which facts appear and in what order, but not their key
 * or tone.
 */
const factsOf = (fields: object) =>
  lobbyRowFacts(lobby(fields))
    .map(({ label }) => label)
    .join(', ');

// The last two cases cover missing data. The Magic lobby has no format and no enabled timer, so
// its 20 and 9 are left out, and an unknown mode or game appears as it is.
test.each([
  [
    {
      gameType: 'DICE_THRONE',
      settings: {
        startingHealth: 50,
        selectionMode: 'draft',
        diceInputMethod: 'cv',
        timerEnabled: true,
        timerDuration: 30,
        format: 'bring3ban1',
      },
    },
    '1v1 Duel, Dice Throne, AB2Z, 50 HP, Draft, Camera, 30s',
  ],
  [
    {
      gameType: 'RIFTBOUND',
      settings: {
        format: 'duel',
        startingHealth: 8,
        matchLength: 'bo3',
        timerEnabled: true,
        timerDuration: 45,
      },
    },
    '1v1 Duel, Riftbound, AB2Z, 8 Points to win, 1v1 (Duel), Best of 3, 45m',
  ],
  [
    { gameType: 'ONE_PIECE_TCG', tier: 'ranked', settings: { format: 'standard', startingHealth: 5 } },
    "1v1 Duel, One Piece, AB2Z, From your deck's Leader, Standard",
  ],
  [{ gameType: 'MTG', settings: { startingHealth: 20, timerDuration: 9 } }, '1v1 Duel, Magic, AB2Z'],
  [{ gameType: 'CHESS', mode: 'blitz' }, 'blitz, CHESS, AB2Z'],
])('the facts of the lobby %j are: %s', (fields, facts) => {
  expect(factsOf(fields)).toBe(facts);
});

// The cases go by precedence: the lobby's own tier, then the one in its settings, then the ranked
// flag. The unknown 'golden' hides the 'casual' in the settings and leads to the flag.
test.each([
  [{ tier: 'casual', settings: { tier: 'ranked' } }, 'casual'],
  [{ settings: { tier: 'casual' } }, 'casual'],
  [{ tier: 'golden', settings: { tier: 'casual', ranked: true } }, 'ranked'],
  [{ settings: { ranked: true } }, 'ranked'],
  [{}, 'unranked'],
])('the match type of the lobby %j is %s', (fields, tier) => {
  expect(lobbyTierOf(lobby(fields))).toBe(tier);
});

test('a lobby is full when all seats are taken', () => {
  expect(isLobbyFull(lobby({ playerCount: 2, maxPlayers: 2 }))).toBe(true);
  expect(isLobbyFull(lobby({ playerCount: 1, maxPlayers: 2 }))).toBe(false);
});
