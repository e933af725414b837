/*
 * Reads the games through the assembled module, so both the catalog and its export as
 * `HOUSE_CONSOLE_GAMES` are covered.
 */
import { expect, test } from 'vitest';
import { organizerHubCoreModule } from './page-module';

test('houses choose among all playable games, in the order of the catalog', () => {
  const games = organizerHubCoreModule.HOUSE_CONSOLE_GAMES;
  expect(games).toHaveLength(19);
  expect(games.slice(0, 3).map(({ id }) => id)).toEqual(['DICE_THRONE', 'MTG', 'POKEMON_TCG']);
  expect(games.at(-1)).toEqual({ id: 'UNMATCHED', label: 'Unmatched' });
});
