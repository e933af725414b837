/*
 * Serves generated cards over HTTP: the list of games, their sets, filters, searchable cards,
 * pictures and quick references. A game's catalog is printed once, kept in memory and shared by
 * the routes, so ids and image names from one response still work in the next. Unknown games end
 * in a 404 refusal. The returned functions let other code look up a card or replace a catalog.
 */
import type { TcgCard, TcgCardPage, TcgFacet, TcgGameSummary, TcgQuickRef, TcgSet } from '#shared/api/cards';
import { TABLE } from '#shared/games/catalog';
import { ownValue } from '#shared/lib/records';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { drawCard } from './draw-card';
import { cardsOfSets, facetsOf, findCards } from './find-cards';
import { CARD_GAMES } from './games/card-games';
import { type Catalog, printCards } from './print-cards';
import { QUICK_REFERENCES } from './quick-references';

const USUAL_COUNT = 360;

/** The client only shows pictures of cards for this game; those of others are drawn as text. */
const PICTURED = 'mtg';

/** Made-up cards for every card game, generated when they are first requested. */
export function cards({ http, origin }: Ground) {
  // Belongs to one call of `cards`, so services started separately don't share catalogs.
  const catalogs = new Map<string, Catalog>();

  function gameNamed(slug: string) {
    const game = ownValue(CARD_GAMES, slug);
    if (!game) throw new Refusal(404, 'There are no cards of this game.');
    return game;
  }

  // Replaces the catalog held so far, so later requests see the new cards. An unknown game is
  // refused before anything is stored.
  function print(slug: string, count: number): Catalog {
    const catalog = printCards(slug, gameNamed(slug), count);
    catalogs.set(slug, catalog);
    return catalog;
  }
  // Prints only if nothing is held yet; a catalog printed with another count therefore stays in
  // use.
  const catalogOf = (slug: string) => catalogs.get(slug) ?? print(slug, USUAL_COUNT);

  // Needs every game's count, so it prints all catalogs that don't exist yet.
  http.get('/api/tcg/games', (c) =>
    c.json<TcgGameSummary[]>(
      Object.keys(CARD_GAMES).map((id) => ({ id, cardCount: catalogOf(id).cards.length })),
    ),
  );

  http.get('/api/tcg/:game/sets', (c) => c.json<readonly TcgSet[]>(catalogOf(c.req.param('game')).sets));

  // Counts depend on the chosen sets alone; other filters in the query don't change them.
  http.get('/api/tcg/:game/facets', (c) => {
    const { facets, gameType } = gameNamed(c.req.param('game'));
    const { cards } = catalogOf(c.req.param('game'));
    return c.json<TcgFacet[]>(facetsOf(cardsOfSets(cards, c.req.queries('set') ?? []), facets, gameType));
  });

  http.get('/api/tcg/:game/cards', (c) => {
    const slug = c.req.param('game');
    const page = findCards(catalogOf(slug).cards, gameNamed(slug).facets, new URL(c.req.url).searchParams);
    // Pictures are added to copies of the cards on this page, so the catalog keeps its cards
    // without them.
    return c.json<TcgCardPage>(slug === PICTURED ? { ...page, cards: page.cards.map(withPicture) } : page);
  });

  // Lands get no picture, because the client must also cope with cards that have none.
  const withPicture = (card: TcgCard): TcgCard =>
    card.type === 'Land' ? card : { ...card, scryfallImage: `${origin}/assets/cards/${card.image}` };

  // Finds the card by the same `image` name that `withPicture` puts into the address; the two must
  // stay in step. The picture is drawn anew at each request.
  http.get('/assets/cards/:file', (c) => {
    const card = catalogOf(PICTURED).cards.find(({ image }) => image === c.req.param('file'));
    if (!card) return c.notFound();
    return c.body(drawCard(card), 200, { 'Content-Type': 'image/svg+xml' });
  });

  // Both an unknown game and a known one without a text give a 404, with different messages.
  http.get('/api/tcg/:game/quickref', (c) => {
    const slug = c.req.param('game');
    const { label, officialUrl } = TABLE[gameNamed(slug).gameType];
    const markdown = ownValue(QUICK_REFERENCES, slug);
    if (!markdown) throw new Refusal(404, 'There is no quick reference of this game.');
    return c.json<TcgQuickRef>({ name: label, markdown, rulesUrl: officialUrl });
  });

  // `find` gives null for an unknown card, but an unknown game still throws the refusal.
  return {
    find: (slug: string, id: string) => catalogOf(slug).cards.find((card) => card.id === id) ?? null,
    /** Regenerates a game's cards, with about `total` of them. */
    print,
  };
}
