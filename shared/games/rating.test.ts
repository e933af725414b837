/*
 * Checks which leaderboard a game opens on, and what happens to the selected leaderboard when the
 * user changes the game.
 */
import { expect, test } from 'vitest';
import { inPersonResultsNotice, ratingSurface, surfaceForGameSwitch } from './rating';

// Values that aren't games open on "ranked", although they have no webcam play either.
test.each([
  ['KAPOW', 'throne_room'],
  ['OTHER', 'throne_room'],
  ['MTG', 'ranked'],
  ['no game', 'ranked'],
  [null, 'ranked'],
])('the leaderboard of %s opens on %s', (game, surface) => {
  expect(ratingSurface(game)).toBe(surface);
  expect(inPersonResultsNotice(game)?.title).toBe(
    surface === 'throne_room' ? 'In-person results' : undefined,
  );
});

// Only the old game's default moves along. In the last row, "throne_room" isn't the default of
// Magic, so it counts as the user's choice and stays.
test.each([
  ['ranked', 'MTG', 'KAPOW', 'throne_room'],
  ['throne_room', 'KAPOW', 'MTG', 'ranked'],
  ['tournament', 'MTG', 'KAPOW', 'tournament'],
  ['throne_room', 'MTG', 'KAPOW', 'throne_room'],
])('the leaderboard %s, after a change from %s to %s, becomes %s', (surface, from, to, expected) => {
  expect(surfaceForGameSwitch(surface, from, to)).toBe(expected);
});
