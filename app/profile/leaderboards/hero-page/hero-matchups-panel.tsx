/*
 * Lists up to five matchups of one hero, either the best or the toughest. The request depends on
 * the hero and the stats window, while the chosen sort is local state that is applied to the
 * loaded answer during rendering. Switching the sort therefore reorders data that is already
 * there.
 */
import { useState } from 'react';
import type { HeroMatchupRow } from '#shared/api/leaderboard';
import { mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import type { StatsWindow } from '#shared/stats/measures';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useAnswer } from '../../../core/async/use-answer';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { Panel } from '../../../core/kit/layout/panel';
import { winRateColor } from '../../pieces/win-rate-tones';
import { Loaded } from '../kit/loaded';
import { fetchHeroMatchups } from '../leaderboard-client';

/**
 * The literal types kept by "as const" are what MatchupSort is derived from. Without it the type
 * would widen to string and ORDERS could no longer be checked against the options.
 */
const MATCHUP_SORTS = [
  { value: 'best', label: 'Best' },
  { value: 'toughest', label: 'Toughest' },
] as const;
type MatchupSort = (typeof MATCHUP_SORTS)[number]['value'];

const MATCHUPS_SHOWN = 5;
const bestFirst: Order<HeroMatchupRow> = (a, b) => b.winRate - a.winRate;
/**
 * A new option without an order here doesn't compile. For win rates of 60 and 40, bestFirst gives
 * 40 - 60 = -20 and puts the 60 first; the negated order gives 20 and puts the 40 first.
 */
const ORDERS = { best: bestFirst, toughest: (a, b) => -bestFirst(a, b) } satisfies Record<
  MatchupSort,
  Order<HeroMatchupRow>
>;

/** If two matchups are equal, the one with more matches comes first. */
function topMatchups(matchups: readonly HeroMatchupRow[], sort: MatchupSort): HeroMatchupRow[] {
  // The whole list is sorted before it is cut, otherwise the toughest five would be picked from
  // the wrong rows. With eight matchups of different win rates, the two views share two heroes.
  return sortedBy(matchups, ORDERS[sort], mostFirst('games')).slice(0, MATCHUPS_SHOWN);
}

interface HeroMatchupsPanelProps {
  characterId: string;
  window: StatsWindow;
}

/** The hero's results against other heroes. */
export function HeroMatchupsPanel({ characterId, window }: HeroMatchupsPanelProps) {
  const [sort, setSort] = useState<MatchupSort>('best');
  // The key holds both values the request depends on, so that the answers for two windows of the
  // same hero are told apart.
  const matchups = useAnswer(`${characterId} ${window}`, () => fetchHeroMatchups(characterId, window));
  return (
    <Panel
      title="Matchup Performance"
      accent="colosseum"
      actions={<SegmentedControl options={MATCHUP_SORTS} value={sort} onChange={setSort} />}
    >
      <Loaded of={matchups} failure="Couldn’t load matchup data." canRetry={false}>
        {(all) =>
          all.length === 0 ? (
            <p>No matchup data yet</p>
          ) : (
            <ul className="qlmr-hero-lines">
              {topMatchups(all, sort).map(({ opponentSlug, opponentName, winRate, wins, losses }) => (
                <li key={opponentSlug}>
                  <HeroPortrait slug={opponentSlug} name="" />
                  <strong>{opponentName}</strong>
                  <b style={{ color: winRateColor(wins, losses) }}>{winRate}%</b>
                  <span>
                    {wins}–{losses}
                  </span>
                </li>
              ))}
            </ul>
          )
        }
      </Loaded>
    </Panel>
  );
}
