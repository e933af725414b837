/*
 * Supplies the tab that lists games, with a search field and a button to sell each one. `load` and
 * the search handler write to the shelf, and `draw` builds the markup from what is stored there.
 */
import { changeHandler, outcome } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { html, type Markup } from '#shared/lib/markup';
import { Games, type Shelf } from './shelf';

/**
 * Shared by the sell handler and the `outcome` in `draw`, so both must use the same name.
 */
const GAMES = 'games';

const on = pageEvents<Shelf>()({
  actions: {
    reload: (_, shelf) => load(shelf),

    sell: changeHandler<{ id: string }, Shelf>({
      place: GAMES,
      // Encoding keeps an id in one path segment: "a/b" becomes "a%2Fb".
      send: ({ id }, shelf) => shelf.api('DELETE', `/games/${encodeURIComponent(id)}`),
      failure: 'Could not sell the game.',
    }),
  },
  inputs: {
    // Stores the text at once, because `draw` puts it back into the field. `load` reads it when it
    // runs, so it asks for the latest text.
    search({ value }, shelf) {
      shelf.search = value;
      shelf.frame.whenQuiet('search', () => load(shelf));
    },
  },
});

/**
 * Without an answer the shelf keeps its earlier list. An answer without usable games sets
 * `gamesFailed`.
 */
async function load(shelf: Shelf): Promise<void> {
  const path = `/games?q=${encodeURIComponent(shelf.search)}`;
  const answer = await shelf.frame.ask(shelf.api('GET', path), 'games');
  if (!answer) return;
  shelf.games = broughtBy(answer, Games);
  shelf.gamesFailed = !shelf.games;
}

/**
 * Checks for failure first: `games` is missing then, too, and would otherwise show as still
 * loading.
 */
function draw(shelf: Shelf): Markup {
  const { games, gamesFailed, search } = shelf;
  return html`
    ${searchField({ name: 'search', label: 'Search games', value: search, on: on.input('search') })}
    ${outcome(shelf, GAMES)}
    ${gamesFailed ? failed('Could not load your games.', on.action('reload')) : drawGames(games)}`;
}

function drawGames(games: Shelf['games']): Markup | Markup[] {
  // No list means not loaded yet, while an empty list is a real result.
  if (!games) return skeleton();
  if (games.length === 0) return empty('There are no games here yet.');
  return games.map(({ id, name, players }) =>
    row({
      key: id,
      title: name,
      meta: `${players} players`,
      action: button('Sell', { size: 'sm', on: on.action('sell', { id }) }),
    }),
  );
}

export const gamesTab = { label: 'Games', draw, load, on };
