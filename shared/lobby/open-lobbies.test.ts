/*
 * Checks which combinations of game, mode, player count and format can be opened, and which
 * formats each tier refuses. The second test runs through every format of every game, so a new
 * format that some tier refuses makes it fail until it is listed here.
 */
import { expect, test } from 'vitest';
import { formatsFor } from '#shared/formats/formats';
import { GAME_TYPES } from '#shared/games/game-types';
import { isLobbyShapeOpen, isTierAllowed } from './open-lobbies';

// An undefined format stands for the game's default. The player count is compared strictly, so the
// text "2" is refused.
test.each([
  ['MTG', '1v1', 2, undefined, true],
  ['MTG', '1v1', 2, 'commander', true],
  ['MTG', '1v1', 2, '', false],
  ['MTG', '1v1', 3, 'standard', false],
  ['MTG', '1v1', '2', 'standard', false],
  ['MTG', '2v2', 2, 'standard', false],
  ['RIFTBOUND', '1v1', 2, 'ffa3', false],
  ['KAPOW', '1v1', 2, undefined, false],
])('a lobby of %s, %s, %o players, format %o is open: %s', (gameType, mode, players, format, isOpen) => {
  expect(isLobbyShapeOpen(gameType, mode, players, format)).toBe(isOpen);
});

test("ranked refuses these formats, and unranked and casual refuse only those that aren't for two players", () => {
  // Lists the refused formats in the order of the game list and the format table, which the
  // expected arrays must follow.
  const refusedBy = (tier: string) =>
    GAME_TYPES.flatMap((game) =>
      formatsFor(game)
        .filter(({ id }) => !isTierAllowed(tier, game, id))
        .map(({ id }) => `${game} ${id}`),
    );
  const noDuels = [
    'STAR_WARS_UNLIMITED twin-suns',
    'RIFTBOUND ffa3',
    'RIFTBOUND ffa4',
    'RIFTBOUND magma-chamber',
  ];
  expect(refusedBy('ranked')).toEqual(['DICE_THRONE select-hero', 'POKEMON_TCG limited', ...noDuels]);
  expect(refusedBy('unranked')).toEqual(noDuels);
  expect(refusedBy('casual')).toEqual(noDuels);
  // Tier ids are case-sensitive, and an unknown tier allows nothing.
  expect(isTierAllowed('RANKED', 'MTG', 'standard')).toBe(false);
});
