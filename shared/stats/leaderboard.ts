import { gameCategory, isOtherDiceBattler } from '#shared/games/catalog';
import { PLAYABLE_GAME_TYPES } from '#shared/games/game-types';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { pctOf } from './measures';

/** How many rows are asked for; how a player ranks beyond them stays unknown. */
export const LEADERBOARD_LIMIT = 100;
export const LEADERBOARD_PAGE_SIZE = 25;
export const TOP_HEROES_SHOWN = 5;

export function leaderboardShowsWinRate(gameType: unknown): boolean {
  return isOneOf(PLAYABLE_GAME_TYPES, gameType) && gameType !== 'RIFTBOUND';
}

export function hasRankedLeaderboard(gameType: unknown): boolean {
  return (
    leaderboardShowsWinRate(gameType) && gameCategory(gameType) !== 'minis' && !isOtherDiceBattler(gameType)
  );
}

export interface TopHero {
  slug: string;
  name: string;
  wins: number;
  /** Null when the service didn't say, which leaves the win rate open too. */
  losses: number | null;
  winRate: number | null;
}

function firstText(...values: unknown[]): string | undefined {
  return values.find((value) => typeof value === 'string');
}

function topHero(entry: UnknownRecord): TopHero | null {
  const slug = firstText(entry.slug, entry.characterSlug);
  if (slug === undefined) return null;
  const wins = numberOr(entry.wins, 0);
  const losses = finiteOrNull(entry.losses);
  return {
    slug,
    name: firstText(entry.name, entry.characterName) ?? slug,
    wins,
    losses,
    winRate: numberOr(entry.winRate, losses === null ? null : pctOf(wins, wins + losses)),
  };
}

/** A player's best heroes, in the service's order. */
export function topHeroesOf(list: unknown): TopHero[] {
  if (!Array.isArray(list)) return [];
  return list
    .filter(isRecord)
    .map(topHero)
    .filter((hero) => hero !== null)
    .slice(0, TOP_HEROES_SHOWN);
}

export type MyRank =
  | {
      status: 'ready';
      rank: number;
      /** How many players are ranked, or null when the list was cut off. */
      total: number | null;
      skillRating: number;
      gamesPlayed: number;
      winRate?: number;
    }
  | { status: 'outside' }
  | { status: 'unranked' }
  | { status: 'error' };

/** Where a player stands in the leaderboard's rows as the service sent them. */
export function myRankFrom(rows: unknown, playerId: string): MyRank {
  if (!Array.isArray(rows)) return { status: 'error' };
  const isCutOff = rows.length >= LEADERBOARD_LIMIT;
  const mine = rows.filter(isRecord).find((row) => row.playerId === playerId);
  if (!mine) return { status: isCutOff ? 'outside' : 'unranked' };
  const winRate = finiteOrNull(mine.winRate);
  return {
    status: 'ready',
    rank: numberOr(mine.rank, 0),
    total: isCutOff ? null : rows.length,
    skillRating: numberOr(mine.skillRating, 0),
    gamesPlayed: numberOr(mine.gamesPlayed, 0),
    ...(winRate !== null && { winRate }),
  };
}
