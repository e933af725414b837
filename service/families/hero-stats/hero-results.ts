import { HERO_TIERS, type HeroTier } from '#shared/codex/hero-tiers';
import { HERO_ROSTER, type HeroSlug } from '#shared/codex/roster';
import { round1, roundTo } from '#shared/lib/numbers';
import { pctOf, sumOf } from '#shared/stats/measures';
import { type Chance, chanceOf } from '../../core/chance';

export const DRAFT_COUNT = 1280;

/** In percent. */
const USUAL_WIN_RATES: Readonly<Record<HeroTier, number>> = { S: 56, A: 53, B: 50, C: 47, D: 44 };

/** What everybody's online games have come to: strong heroes win more often, and some are hardly played. */
export const HERO_RESULTS = HERO_ROSTER.map(({ slug, name }) => {
  const chance = chanceOf(slug);
  const games = chance.onceIn(8) ? chance.number(0, 24) : chance.number(60, 1400);
  const winRate = USUAL_WIN_RATES[HERO_TIERS[slug]] + chance.number(-3, 3);
  const wins = roundTo((games * winRate) / 100);
  return {
    slug,
    name,
    games,
    wins,
    losses: games - wins,
    winRate: pctOf(wins, games),
    ...fightsOf(slug, games, chance),
    draftPicks: chance.number(10, DRAFT_COUNT / 6),
    draftBans: chance.number(0, DRAFT_COUNT / 5),
  };
});

export const ALL_PICKS = sumOf(HERO_RESULTS.map(({ games }) => games));

function fightsOf(slug: HeroSlug, games: number, chance: Chance) {
  const dealt = games * chance.number(34, 47);
  return {
    avgDamagePerGame: games > 0 ? round1(dealt / games) : 0,
    totalDamageDealt: dealt,
    totalDamageReceived: games * chance.number(36, 46),
    totalHealed: games * chance.number(0, HERO_TIERS[slug] === 'S' ? 14 : 8),
    abilitiesActivated: games * chance.number(7, 11),
    ultimatesLanded: roundTo(games / chance.number(5, 9)),
    statusEffectsApplied: games * chance.number(2, 9),
  };
}
