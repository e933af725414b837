/*
 * Builds the paths of the leaderboard service, checks its answers against schemas and caches those
 * that may be a minute old. A fetch function puts its parameters into a path, and that path is
 * both the address of the request and the cache key. In-person ranks, a player's own rank and the
 * player search skip the cache. Deck functions first check that the game has deck boards, and
 * requests for a single deck turn a 404 into DeckNotFoundError, so that callers can tell a missing
 * deck from a failed request.
 */
import {
  DeckArchetypeStats,
  DeckGames,
  DeckMatchups,
  DeckMeta,
  FormatStats,
  RecentDeckTournaments,
} from '#shared/api/deck-meta';
import {
  BanStats,
  DraftStats,
  FactionMetaStats,
  HeroGames,
  HeroMatchups,
  HeroMetaStats,
} from '#shared/api/leaderboard';
import {
  InPersonBoard,
  LeaderboardSearchAnswer,
  OwnRank,
  RankedPage,
  TournamentBoard,
} from '#shared/api/rankings';
import type { GameType } from '#shared/games/game-types';
import { MINUTE_MS } from '#shared/lib/dates';
import type { Read, Schema } from '#shared/lib/reading';
import { HERO_TREND_GAMES } from '#shared/stats/hero-stats';
import { hasRankedLeaderboard, LEADERBOARD_LIMIT, LEADERBOARD_PAGE_SIZE } from '#shared/stats/leaderboard';
import type { StatsWindow } from '#shared/stats/measures';
import { callService, isRefusal } from '../../core/api/call-service';
import { type AnswerCache, cachedRequest } from '../../core/async/cached-request';

/** Answers are cached this long, so that switching between views doesn't repeat the requests. */
const LEADERBOARD_CACHE_TTL_MS = MINUTE_MS;

/** The number of rows on boards without pages. */
const SHORT_BOARD_ROWS = 50;

/** Thrown for decks that too few players use to be public, and for games without deck statistics. */
export class DeckNotFoundError extends Error {
  override readonly name = 'DeckNotFoundError';
  constructor() {
    super('Deck archetype not found');
  }
}

/**
 * Paths are relative to the leaderboard API and must already be encoded, because they are inserted
 * unchanged.
 */
function ask<S extends Schema>(path: string, schema: S): Promise<Read<S>> {
  return callService(`/api/leaderboard/${path}`, schema, { failure: 'Failed to load' });
}

/** Returns a function that caches its answers by path. */
function cached<S extends Schema>(schema: S, request: (path: string, schema: S) => Promise<Read<S>> = ask) {
  // Each call of cached gets a map of its own. This matters because paths can coincide: hero stats
  // for all time and faction stats for DICE_THRONE both use "DICE_THRONE/characters", but are read
  // with different schemas.
  const answers: AnswerCache<Read<S>> = new Map();
  return (path: string) =>
    cachedRequest(answers, path, LEADERBOARD_CACHE_TTL_MS, () => request(path, schema));
}

/**
 * These are created once with the module, so views that ask for the same path share an answer.
 * Creating them inside a fetch function would start with an empty cache on every call.
 */
const rankedPages = cached(RankedPage);
const tournamentBoards = cached(TournamentBoard);
const inPersonBoards = cached(InPersonBoard);
const heroStats = cached(HeroMetaStats);
const factionStats = cached(FactionMetaStats);
const heroMatchups = cached(HeroMatchups);
const heroGames = cached(HeroGames);
const draftStats = cached(DraftStats);
const banStats = cached(BanStats);
const deckMeta = cached(DeckMeta);
const deckTournaments = cached(RecentDeckTournaments);
const formatStats = cached(FormatStats);
/**
 * The three requests about a single deck go through askArchetype instead of the default, as a 404
 * has a meaning of its own there.
 */
const archetypes = cached(DeckArchetypeStats, askArchetype);
const archetypeMatchups = cached(DeckMatchups, askArchetype);
const archetypeGames = cached(DeckGames, askArchetype);

/** The service's default is all time. */
const windowOf = (window: StatsWindow) => (window === 'all' ? '' : `?window=${window}`);

/** A page of the ranked players, starting with 1. With a format, they are ranked by their results in it. */
export function fetchRankedPage(game: GameType, page: number, format = '') {
  // Pages start at 1 but offsets at 0: page 1 skips nothing and page 3 skips two full pages.
  const offset = (page - 1) * LEADERBOARD_PAGE_SIZE;
  // An empty format stays an empty string and adds nothing to the path.
  const only = format && `&format=${encodeURIComponent(format)}`;
  return rankedPages(`${game}?paged=1&limit=${LEADERBOARD_PAGE_SIZE}&offset=${offset}${only}`);
}

export const fetchTournamentBoard = (game: GameType) =>
  tournamentBoards(`${game}/tournament?limit=${SHORT_BOARD_ROWS}`);
export const fetchInPersonBoard = (game: GameType) =>
  inPersonBoards(`${game}/throne-room?limit=${SHORT_BOARD_ROWS}`);

/** Not cached, because players look up their own rank right after a match. */
export const fetchInPersonRanks = (game: GameType) =>
  ask(`${game}/throne-room?limit=${LEADERBOARD_LIMIT}`, InPersonBoard);
export const fetchOwnRank = (game: GameType, playerId: string) =>
  ask(`${game}/players/${encodeURIComponent(playerId)}/rank?sort=rating`, OwnRank);

/**
 * The name is free text and has to be encoded, or a character such as "&" would end the parameter
 * early.
 */
export const searchRankedPlayers = (game: GameType, name: string) =>
  ask(`search?q=${encodeURIComponent(name)}&gameType=${game}`, LeaderboardSearchAnswer);

/**
 * A call without a window and one with 'all' give the same path and thus share a cache entry,
 * while '30d' adds "?window=30d" and is stored separately.
 */
export const fetchHeroStats = (window: StatsWindow = 'all') =>
  heroStats(`DICE_THRONE/characters${windowOf(window)}`);

/** "" if the service sent no id for the hero. Then there is nothing to request. */
const characterPath = (characterId: string) =>
  characterId && `DICE_THRONE/characters/${encodeURIComponent(characterId)}`;
export async function fetchHeroMatchups(characterId: string, window: StatsWindow) {
  const path = characterPath(characterId);
  // Without an id the function resolves to an empty list, so the panel shows its text for missing
  // data instead of an error. Unlike the hero stats, the window is sent even if it is 'all'.
  return path ? heroMatchups(`${path}/matchups?window=${window}`) : [];
}
export async function fetchHeroGames(characterId: string) {
  const path = characterPath(characterId);
  // The empty answer has the same shape as a real one, so callers can read games from it either
  // way.
  return path ? heroGames(`${path}/games?limit=${HERO_TREND_GAMES}`) : { games: [] };
}

export const fetchFactionStats = (game: GameType) => factionStats(`${game}/characters`);

export const fetchDraftStats = () => draftStats('draft-stats');
export const fetchBanStats = (game: GameType) => banStats(`${game}/bans`);

/** The service has no deck boards for other games. */
async function requireDeckLeaderboard(game: GameType): Promise<void> {
  // As the function is async, this becomes a rejected promise. Callers have to await it before
  // they build a request, otherwise the request would be sent regardless.
  if (!hasRankedLeaderboard(game)) throw new DeckNotFoundError();
}

async function askArchetype<S extends Schema>(path: string, schema: S): Promise<Read<S>> {
  try {
    // The await is needed: if the promise were returned directly, its rejection would bypass the
    // catch block.
    return await ask(path, schema);
  } catch (error) {
    // Just a refusal with status 404 is translated. Other errors, such as a status of 500, are
    // passed on unchanged.
    throw isRefusal(error) && error.status === 404 ? new DeckNotFoundError() : error;
  }
}

export async function fetchDeckMeta(game: GameType, window: StatsWindow, format = '') {
  await requireDeckLeaderboard(game);
  // A 404 for this list remains a general failure, because deckMeta uses the plain request. The
  // format "a&b" becomes "&format=a%26b".
  return deckMeta(`${game}/decks?window=${window}${format && `&format=${encodeURIComponent(format)}`}`);
}

export async function fetchRecentDeckTournaments(game: GameType) {
  await requireDeckLeaderboard(game);
  return deckTournaments(`${game}/recent-tournaments`);
}

export async function fetchFormatStats(game: GameType, window: StatsWindow) {
  await requireDeckLeaderboard(game);
  return formatStats(`${game}/formats${windowOf(window)}`);
}

/**
 * Keys can contain a slash. Encoding turns "r/b" into "r%2Fb", which keeps it a single segment of
 * the path.
 */
const archetypePath = (game: GameType, key: string) => `${game}/decks/${encodeURIComponent(key)}`;

export async function fetchDeckArchetype(game: GameType, key: string, window: StatsWindow) {
  await requireDeckLeaderboard(game);
  return archetypes(`${archetypePath(game, key)}?window=${window}`);
}

export async function fetchDeckMatchups(game: GameType, key: string, window: StatsWindow) {
  await requireDeckLeaderboard(game);
  // The window is part of the path and so of the cache key, which keeps the matchups of one deck
  // apart for each period.
  return archetypeMatchups(`${archetypePath(game, key)}/matchups?window=${window}`);
}

export async function fetchDeckGames(game: GameType, key: string, window: StatsWindow) {
  await requireDeckLeaderboard(game);
  return archetypeGames(`${archetypePath(game, key)}/games?window=${window}`);
}
