/*
 * Turns the plays of the match book into one row of results for each hero of the roster, together
 * with the totals that rates are taken from. Plays are tallied by picked hero twice, once over
 * everything and once over drafted matches, and bans are counted once per match. The caller gets a
 * function of the window, which hands the count over all time to figure under a fixed name.
 */
import { HERO_ROSTER } from '#shared/codex/roster';
import { round1 } from '#shared/lib/numbers';
import { pctOf, type StatsWindow, sumOf } from '#shared/stats/measures';
import type { Ground } from '../../core/family';
import { matchBook } from '../../matches/match-book';
import { emptyTally, talliesBy } from '../../matches/tallies';

/** What everybody's matches of Dice Throne have come to, for each hero. */
export function heroResults({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  function countResults(window: StatsWindow) {
    const plays = playsIn('DICE_THRONE', { window });
    const tallies = talliesBy(plays, ({ seat }) => seat.pick);
    // Null bans mean that the match had no draft; an empty list still counts as one.
    const drafted = plays.filter(({ match }) => match.bans !== null);
    const picks = talliesBy(drafted, ({ seat }) => seat.pick);
    // Plays of one match share its match object, so the set keeps it once. Going through the plays
    // instead would add the same bans for each seat.
    const drafts = new Set(drafted.map(({ match }) => match));
    const bans = new Map<string, number>();
    for (const slug of [...drafts].flatMap((match) => match.bans ?? [])) {
      bans.set(slug, (bans.get(slug) ?? 0) + 1);
    }

    const heroes = HERO_ROSTER.map(({ slug, name }) => {
      // A hero nobody has played gets an empty tally, so the roster stays complete.
      const { gamesPlayed: games, wins, losses, combat, fought } = tallies.get(slug) ?? emptyTally();
      // Average damage is taken over the fought games, not all of them: 90 damage in 4 fought out
      // of 10 games gives 90 / 4 = 22.5. With none fought it is 0 instead of a division by zero.
      return {
        slug,
        name,
        games,
        wins,
        losses,
        winRate: pctOf(wins, games),
        avgDamagePerGame: fought > 0 ? round1(combat.damageDealt / fought) : 0,
        totalDamageDealt: combat.damageDealt,
        totalDamageReceived: combat.damageReceived,
        totalHealed: combat.healed,
        abilitiesActivated: combat.abilities,
        ultimatesLanded: combat.ultimates,
        statusEffectsApplied: combat.statusEffects,
        draftPicks: picks.get(slug)?.gamesPlayed ?? 0,
        draftBans: bans.get(slug) ?? 0,
      };
    });
    return { heroes, allPicks: sumOf(heroes.map(({ games }) => games)), draftCount: drafts.size };
  }

  return (window: StatsWindow = 'all') =>
    // A window moves on with time, all there is does not.
    window === 'all' ? figure('results of heroes', () => countResults(window)) : countResults(window);
}

export type HeroResult = ReturnType<ReturnType<typeof heroResults>>['heroes'][number];
