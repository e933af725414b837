/*
 * Holds a tab that lists games, searches them and sells them. Events change the shelf or call its
 * API, `load` puts the answer on the shelf, and `draw` turns the shelf into markup.
 */
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { searchField } from '#shared/ui/kit/fields';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import { row } from '#shared/ui/kit/row';
import { changeHandler, outcome } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { Games, type Shelf } from './shelf';

const GAMES = 'games';

const on = pageEvents<Shelf>()({
  actions: {
    reload: (_, shelf) => load(shelf),

    sell: changeHandler<{ id: string }, Shelf>({
      place: GAMES,
      // Encoding keeps an id with a slash in it within one part of the path.
      send: ({ id }, shelf) => shelf.api('DELETE', `/games/${encodeURIComponent(id)}`),
      failure: 'Could not sell the game.',
    }),
  },
  inputs: {
    search({ value }, shelf) {
      shelf.search = value;
      // `load` reads `shelf.search` only when it runs, so the text has to be stored before this.
      shelf.frame.whenQuiet('search', () => load(shelf));
    },
  },
});

async function load(shelf: Shelf): Promise<void> {
  const path = `/games?q=${encodeURIComponent(shelf.search)}`;
  const answer = await shelf.frame.ask(shelf.api('GET', path), 'games');
  // Without an answer the shelf stays as it was, list and failure flag included.
  if (!answer) return;
  shelf.games = broughtBy(answer, Games);
  shelf.gamesFailed = !shelf.games;
}

function draw(shelf: Shelf): Markup {
  const { games, gamesFailed, search } = shelf;
  return html`
    ${searchField({ name: 'search', label: 'Search games', value: search, on: on.input('search') })}
    ${outcome(shelf, GAMES)}
    ${gamesFailed ? failed('Could not load your games.', on.action('reload')) : drawGames(games)}`;
}

/**
 * No list yet means it is still loading, which is different from an empty one.
 */
function drawGames(games: Shelf['games']): Markup | Markup[] {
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
