/*
 * Serves the same hero results in two shapes: how heroes do in play, for a window the visitor may
 * choose, and how often they are picked and banned in drafts, over all time. Neither route asks
 * for a session, and both only rename fields and add rates to what heroResults has counted.
 */
import type { DraftStats, HeroMetaStats } from '#shared/api/leaderboard';
import { isOneOf } from '#shared/lib/records';
import { pctOf, STATS_WINDOWS } from '#shared/stats/measures';
import type { Ground } from '../../core/family';
import { heroResults } from './hero-results';

export function heroStats({ http, use }: Ground) {
  const resultsIn = use(heroResults);

  http.get('/api/leaderboard/DICE_THRONE/characters', (c) => {
    const window = c.req.query('window');
    // A missing or unknown window falls back to 'all' instead of being refused.
    const { heroes, allPicks } = resultsIn(isOneOf(STATS_WINDOWS, window) ? window : 'all');
    // The draft numbers are taken out by name so that the spread of the remaining results doesn't
    // carry them into this answer. With 120 picks in all, a hero with 30 games gets pctOf(30,
    // 120), and the total is 60 games.
    return c.json<HeroMetaStats>({
      characters: heroes.map(({ slug, name, games, draftPicks, draftBans, ...results }) => ({
        characterId: `hero-${slug}`,
        characterSlug: slug,
        characterName: name,
        picks: games,
        pickRate: pctOf(games, allPicks),
        ...results,
      })),
      // Two heroes meet in each.
      totalGames: allPicks / 2,
    });
  });

  http.get('/api/leaderboard/draft-stats', (c) => {
    const { heroes, draftCount } = resultsIn();
    // Both rates are measured against the number of drafts, not of picks or bans.
    return c.json<DraftStats>({
      totalDrafts: draftCount,
      characters: heroes.map(({ slug, name, draftPicks, draftBans }) => ({
        characterSlug: slug,
        characterName: name,
        picks: draftPicks,
        bans: draftBans,
        pickRate: pctOf(draftPicks, draftCount),
        banRate: pctOf(draftBans, draftCount),
      })),
    });
  });
}
