import type { DraftStats, HeroMetaStats } from '#shared/api/leaderboard';
import { pctOf } from '#shared/stats/measures';
import type { Ground } from '../../core/family';
import { ALL_PICKS, DRAFT_COUNT, HERO_RESULTS } from './hero-results';

export function heroStats({ http }: Ground) {
  http.get('/api/leaderboard/DICE_THRONE/characters', (c) =>
    c.json<HeroMetaStats>({
      characters: HERO_RESULTS.map(({ slug, name, games, draftPicks, draftBans, ...results }) => ({
        characterId: `hero-${slug}`,
        characterSlug: slug,
        characterName: name,
        picks: games,
        pickRate: pctOf(games, ALL_PICKS),
        ...results,
      })),
      // Two heroes meet in each.
      totalGames: ALL_PICKS / 2,
    }),
  );

  http.get('/api/leaderboard/draft-stats', (c) =>
    c.json<DraftStats>({
      totalDrafts: DRAFT_COUNT,
      characters: HERO_RESULTS.map(({ slug, name, draftPicks, draftBans }) => ({
        characterSlug: slug,
        characterName: name,
        picks: draftPicks,
        bans: draftBans,
        pickRate: pctOf(draftPicks, DRAFT_COUNT),
        banRate: pctOf(draftBans, DRAFT_COUNT),
      })),
    }),
  );
}
