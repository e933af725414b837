import { findFormat } from '#shared/formats/formats';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { ratingSurface, surfaceForGameSwitch } from '#shared/games/rating';
import { isWholeNumber } from '#shared/lib/numbers';
import { isOneOf, isRecord } from '#shared/lib/records';
import {
  hasDeckBoards,
  LEADERBOARD_SCOPES,
  LEADERBOARD_VIEWS,
  type LeaderboardScope,
  type LeaderboardView,
  viewsOf,
} from './views';

/** The state of the leaderboard page. */
export interface Place {
  game: GameType;
  view: LeaderboardView;
  /** The key of the open deck, or null for the list of all. */
  deck: string | null;
  scope: LeaderboardScope;
  /** The page of the ranked players, starting with 1. */
  page: number;
  /** "" for all formats. */
  format: string;
  /** The query string of the address. */
  search: string;
}

/**
 * Reads the state from the address (game, view and deck) and from `location.state`, where everything else is kept, so
 * that going back from a profile restores the same page.
 */
export function readPlace(search: string, kept: unknown): Place {
  const address = new URLSearchParams(search);
  const { game: chosen, scope, page, format } = isRecord(kept) ? kept : {};
  const game = [chosen, address.get('game')].find((one) => isOneOf(GAME_TYPES, one)) ?? 'DICE_THRONE';
  const viewParam = address.get('view');
  const view = isOneOf(LEADERBOARD_VIEWS, viewParam) ? viewParam : 'players';
  return settled({
    game,
    view,
    deck: address.get('deck'),
    scope: isOneOf(LEADERBOARD_SCOPES, scope) ? scope : ratingSurface(game),
    page: isWholeNumber(page) && page > 0 ? page : 1,
    format: findFormat(game, format)?.id ?? '',
    search,
  });
}

const searchOf = (query: Readonly<Record<string, string>>) => `?${new URLSearchParams(query)}`;

/** Resets the view if the game doesn't have it. */
function settled(place: Place): Place {
  const isOffered = viewsOf(place.game).some(({ value }) => value === place.view);
  if (!isOffered) return { ...place, view: 'players', deck: null, search: searchOf({ view: 'players' }) };
  return { ...place, deck: place.view === 'decks' ? place.deck || null : null };
}

/** Returns the query string and the `location.state` for a place. */
export function writePlace({ search, view, deck, ...kept }: Place) {
  return { search, state: kept };
}

function withoutDeck(search: string): string {
  const address = new URLSearchParams(search);
  address.delete('deck');
  return address.size > 0 ? `?${address}` : '';
}

export const withGame = (place: Place, game: GameType): Place =>
  settled({
    ...place,
    game,
    deck: null,
    scope: surfaceForGameSwitch(place.scope, place.game, game),
    page: 1,
    format: '',
    search: withoutDeck(place.search),
  });

export const withView = (place: Place, view: LeaderboardView): Place =>
  settled({ ...place, view, search: searchOf({ view }) });
export const withScope = (place: Place, scope: LeaderboardScope): Place =>
  scope === place.scope ? place : { ...place, scope, page: 1 };
export const withFormat = (place: Place, format: string): Place => ({ ...place, format, page: 1 });
export const withDeck = (place: Place, deck: string | null): Place =>
  settled({
    ...place,
    view: 'decks',
    deck,
    search: searchOf({ view: 'decks', ...(deck !== null && { deck }) }),
  });

/** Whether the board of ranked players is open. Only that one has pages and formats. */
export const isRankedBoard = ({ view, scope }: Place) => view === 'players' && scope === 'ranked';

/** Whether to show the cards about decks beside the ranked players. */
export const showsDeckAside = (place: Place) => isRankedBoard(place) && hasDeckBoards(place.game);
