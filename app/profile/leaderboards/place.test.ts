/*
 * Checks how an address and a history state become a Place, and how one Place leads to the next.
 * These are plain functions, so nothing is rendered. The cases rely on the views and default
 * scopes of real games, so a change to those can fail them.
 */
import { expect, test } from 'vitest';
import type { GameType } from '#shared/games/game-types';
import { readPlace, withDeck, withGame, withScope, withView, writePlace } from './place';
import { viewsOf } from './views';

/**
 * Adds the question mark that location.search has, but leaves an empty address empty. The second
 * argument stands for location.state.
 */
const open = (address: string, kept?: object) => readPlace(address && `?${address}`, kept);

// The scope is never in the address, so the expected one is the default of the game. A deck
// survives only in the view "decks" of a game that has it.
test.each([
  ['', 'DICE_THRONE', 'players', 'ranked', null],
  ['game=NONSENSE&view=nonsense', 'DICE_THRONE', 'players', 'ranked', null],
  ['game=ALPHA_STRIKE&view=heroes', 'ALPHA_STRIKE', 'heroes', 'throne_room', null],
  ['game=RIFTBOUND&view=decks', 'RIFTBOUND', 'players', 'ranked', null],
  ['game=MTG&view=heroes&deck=burn', 'MTG', 'players', 'ranked', null],
  ['view=decks&deck=burn', 'DICE_THRONE', 'players', 'ranked', null],
  ['game=MTG&view=decks&deck=burn', 'MTG', 'decks', 'ranked', 'burn'],
])(
  '"%s" opens the game %s with the view %s, the scope %s and the deck %s',
  (address, game, view, scope, deck) => {
    expect(open(address)).toMatchObject({ game, view, scope, deck, page: 1, format: '' });
  },
);

// The same view can have different labels: "heroes" is called Factions for ALPHA_STRIKE.
test.each<[GameType, string[]]>([
  ['DICE_THRONE', ['Players', 'Heroes', 'Drafts', 'Bans']],
  ['ALPHA_STRIKE', ['Players', 'Factions']],
  ['UNMATCHED', ['Players', 'Fighters']],
  ['MTG', ['Players', 'Decks', 'Formats']],
  ['RIFTBOUND', ['Players']],
  ['MARVEL_DICE_MASTERS', ['Players']],
])('%s has the views %j', (game, labels) => {
  expect(viewsOf(game).map(({ label }) => label)).toEqual(labels);
});

test("a scope chosen by the player is kept for the next game, a default one isn't", () => {
  const ranked = open('');
  expect(withGame(ranked, 'MTG').scope).toBe('ranked');
  // Nothing records whether a scope was chosen. It has to be told from the scope and the two
  // games: "ranked" is the default of DICE_THRONE, so it gives way here.
  expect(withGame(ranked, 'WARHAMMER_40K').scope).toBe('throne_room');
  expect(withGame(withScope(ranked, 'throne_room'), 'LORCANA').scope).toBe('throne_room');
});

test('the address contains only the view and its deck', () => {
  const decks = withView(open('game=MTG'), 'decks');
  expect(decks.search).toBe('?view=decks');
  const deck = withDeck(decks, 'burn');
  expect(deck.search).toBe('?view=decks&deck=burn');
  expect(withGame(deck, 'LORCANA').search).toBe('?view=decks');
  // DICE_THRONE has no decks, so the view is reset as well.
  expect(withGame(deck, 'DICE_THRONE').search).toBe('?view=players');
  expect(open('game=RIFTBOUND&view=decks').search).toBe('?view=players');
});

test('game, page and format are restored from the history', () => {
  const { search, state } = writePlace({ ...withGame(open(''), 'MTG'), page: 3, format: 'modern' });
  expect(readPlace(search, state)).toMatchObject({ game: 'MTG', page: 3, format: 'modern' });
  // Each of these values has a wrong type, range or name, and is replaced separately by its
  // default.
  expect(open('', { game: 7, page: -1, format: 'none', scope: 7 })).toMatchObject({
    game: 'DICE_THRONE',
    page: 1,
    format: '',
    scope: 'ranked',
  });
});
