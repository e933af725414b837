/*
 * Looks up factions, names and keys for known and unknown games, including values that aren't
 * strings.
 */
import { expect, test } from 'vitest';
import { factionKey, factionName, factionsFor, hasFactions, isValidFaction, pickLabelFor } from './factions';

// Plain objects inherit 'toString', so this case shows that the lookup accepts own keys only.
test.each(['MTG', 'DICE_THRONE', 'MARVEL_DICE_MASTERS', '', 'toString', 7])('%s has no factions', (game) => {
  expect(factionsFor(game)).toEqual([]);
  expect(hasFactions(game)).toBe(false);
  expect(pickLabelFor(game)).toBeNull();
});

// A slug of another game or in another case is invalid, and 'mercenaries' gets a different key in
// each game.
test.each([
  ['HEAVY_GEAR_BLITZ', 'south', 'Southern MILICIA', 'heavy-gear-blitz-south'],
  ['HEAVY_GEAR_BLITZ', 'South', null, null],
  ['WARHAMMER_40K', 'south', null, null],
  ['WARHAMMER_40K', undefined, null, null],
  ['SUMMONER_WARS_2E', 'vanguards', 'The Vanguards', 'summoner-wars-vanguards'],
  ['STAR_WARS_LEGION', 'mercenaries', 'Mercenaries', 'star-wars-legion-mercenaries'],
  ['ALPHA_STRIKE', 'mercenaries', 'Mercenaries', 'alpha-strike-mercenaries'],
])('%s %s is %s, by the key %s', (game, slug, name, key) => {
  expect(factionName(game, slug)).toBe(name);
  expect(factionKey(game, slug)).toBe(key);
  expect(isValidFaction(game, slug)).toBe(name !== null);
});
