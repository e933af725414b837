import { DraftStats, HeroMetaStats } from '#shared/api/leaderboard';
import { MINUTE_MS } from '#shared/lib/dates';
import type { Read, Schema } from '#shared/lib/reading';
import { pctOf } from '#shared/stats/measures';
import { callService } from '../../../core/api/call-service';
import { type AnswerCache, cachedRequest } from '../../../core/async/cached-request';

const STATS_LIFETIME_MS = 5 * MINUTE_MS;

export type HeroStats = HeroMetaStats['characters'][number];

/** The rates are percentages of all drafts. */
interface HeroDrafts {
  picks: number;
  pickRate: number;
  bans: number;
  banRate: number;
}

/** The community's results with a hero. Fields without data are missing. */
export interface CommunityStats {
  stats?: HeroStats;
  drafts?: HeroDrafts;
}

/** Each answer contains all heroes, so it is shared between them. */
const codexStatsCache: { characters: AnswerCache<HeroMetaStats>; drafts: AnswerCache<DraftStats> } = {
  characters: new Map(),
  drafts: new Map(),
};

function askLeaderboard<S extends Schema>(cache: AnswerCache<Read<S>>, path: string, schema: S) {
  return cachedRequest(cache, path, STATS_LIFETIME_MS, () =>
    callService(`/api/leaderboard/${path}`, schema),
  ).catch(() => null);
}

/** Data that fails to load is left out. */
export async function fetchCommunityStats(slug: string): Promise<CommunityStats> {
  const [meta, draftStats] = await Promise.all([
    askLeaderboard(codexStatsCache.characters, 'DICE_THRONE/characters', HeroMetaStats),
    askLeaderboard(codexStatsCache.drafts, 'draft-stats', DraftStats),
  ]);
  return {
    stats: meta?.characters.find(({ characterSlug }) => characterSlug === slug),
    drafts: draftStats ? draftsOf(slug, draftStats) : undefined,
  };
}

function draftsOf(slug: string, { characters, totalDrafts }: DraftStats): HeroDrafts | undefined {
  const row = characters.find(({ characterSlug }) => characterSlug === slug);
  if (!row) return undefined;
  const { picks, bans, pickRate, banRate } = row;
  return {
    picks,
    bans,
    // Some answers don't contain the rates.
    pickRate: pickRate ?? pctOf(picks, totalDrafts),
    banRate: banRate ?? pctOf(bans, totalDrafts),
  };
}
