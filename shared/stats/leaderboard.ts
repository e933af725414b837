import { gameCategory, isOtherDiceBattler } from '#shared/games/catalog';
import { PLAYABLE_GAME_TYPES } from '#shared/games/game-types';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { pctOf } from './measures';

/** The number of rows to request. The rank of a player beyond them is unknown. */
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
  /** Null if the service doesn't send the losses. The win rate is then unknown, too. */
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

/** The player's best heroes, in the order of the service. */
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
      /** The number of ranked players, or null if the list is incomplete. */
      total: number | null;
      skillRating: number;
      gamesPlayed: number;
      winRate?: number;
    }
  | { status: 'outside' }
  | { status: 'unranked' }
  | { status: 'error' };

/** Finds a player's rank in the service's response. */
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
