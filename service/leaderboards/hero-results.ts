/*
 * Computes one row of results for each hero of the roster, from the plays of a window. Results
 * come from tallies by pick, draft figures from the matches that have a list of bans, and
 * comparisons from the previous window. The returned function serves all-time results through the
 * match book's figure and counts any other window anew on each call.
 */
import { HERO_ROSTER } from '#shared/codex/roster';
import { round1 } from '#shared/lib/numbers';
import { pctOf, type StatsWindow } from '#shared/stats/measures';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import type { Play, PlayedMatch } from '../matches/played-match';
import { emptyTally, talliesBy } from '../matches/tallies';

const pickOf = ({ seat }: Play) => seat.pick;

/**
 * Counts once and returns a lookup, so the roster doesn't search the whole list for each hero.
 * Slugs that never occurred give 0.
 */
function countEach(slugs: readonly string[]): (slug: string) => number {
  const counts = new Map<string, number>();
  for (const slug of slugs) counts.set(slug, (counts.get(slug) ?? 0) + 1);
  return (slug) => counts.get(slug) ?? 0;
}

/** The results of each hero over all players' matches. */
export function heroResults({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  function countResults(window: StatsWindow) {
    const plays = playsIn('DICE_THRONE', { window });
    const tallies = talliesBy(plays, pickOf);
    const before =
      window === 'all' ? null : talliesBy(playsIn('DICE_THRONE', { window, isPrevious: true }), pickOf);
    // Null marks a match without a draft. An empty list of bans still counts as a draft.
    const drafted = plays.filter(({ match }) => match.bans !== null);
    const draftPicks = talliesBy(drafted, pickOf);
    // Bans and available heroes belong to the match, not to a seat, so each match may be counted
    // only once.
    const drafts: PlayedMatch[] = [...new Set(drafted.map(({ match }) => match))];
    const bansOf = countEach(drafts.flatMap((match) => match.bans ?? []));
    const broughtOf = countEach(drafts.flatMap((match) => match.brought));

    const heroes = HERO_ROSTER.map(({ slug, name }) => {
      // Heroes without plays keep their row, with zeros. The average damage is divided by fought,
      // not by games: 130 damage in 4 fought games is 32.5, even if the hero played 10.
      const { gamesPlayed: games, wins, losses, combat, fought } = tallies.get(slug) ?? emptyTally();
      // For all time there is no earlier window, and the spread below then leaves out both
      // previous values instead of sending zeros.
      const earlier = before?.get(slug) ?? emptyTally();
      const picks = draftPicks.get(slug)?.gamesPlayed ?? 0;
      return {
        slug,
        name,
        games,
        wins,
        losses,
        winRate: pctOf(wins, games),
        // A share of the drafts in which the hero was available. With so many heroes, the share of all games would be
        // close to zero for each.
        pickRate: pctOf(picks, broughtOf(slug)),
        ...(before && { prevPicks: earlier.gamesPlayed, prevWins: earlier.wins }),
        onlineGames: fought,
        avgDamagePerGame: fought > 0 ? round1(combat.damageDealt / fought) : 0,
        totalDamageDealt: combat.damageDealt,
        totalDamageReceived: combat.damageReceived,
        totalHealed: combat.healed,
        abilitiesActivated: combat.abilities,
        ultimatesLanded: combat.ultimates,
        statusEffectsApplied: combat.statusEffects,
        draftPicks: picks,
        draftBans: bansOf(slug),
      };
    });
    return { heroes, gameCount: new Set(plays.map(({ match }) => match)).size, draftCount: drafts.length };
  }

  return (window: StatsWindow = 'all') =>
    // Only all-time results can be cached: a window moves on with the clock.
    window === 'all' ? figure('results of heroes', () => countResults(window)) : countResults(window);
}

export type HeroResult = ReturnType<ReturnType<typeof heroResults>>['heroes'][number];
