/*
 * Shows a short ranking of heroes with their win rate and its change, for a window chosen inside
 * the panel. The window is local state and serves as the request key, so this choice leaves the
 * rest of the page as it is. From the answer, heroMovers picks the rows and their order.
 */
import { useState } from 'react';
import { heroMovers } from '#shared/stats/hero-stats';
import type { StatsWindow } from '#shared/stats/measures';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useAnswer } from '../../../core/async/use-answer';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { Panel } from '../../../core/kit/layout/panel';
import { STATS_WINDOW_OPTIONS } from '../../pieces/window-options';
import { Loaded } from '../kit/loaded';
import { fetchHeroStats } from '../leaderboard-client';
import './top-hero-trends.css';

/** The heroes with the best win rates, with their trends. */
export function TopHeroTrends() {
  const [window, setWindow] = useState<StatsWindow>('30d');
  const stats = useAnswer(window, () => fetchHeroStats(window));
  return (
    <Panel title="Top Hero Trends" accent="colosseum">
      <SegmentedControl options={STATS_WINDOW_OPTIONS} value={window} onChange={setWindow} />
      <Loaded of={stats} failure="Couldn’t load hero stats.">
        {({ characters }) => {
          const movers = heroMovers(characters);
          // The answer may well contain heroes here; none of them made it into the list of movers.
          if (movers.length === 0) return <p>Not enough games in this window</p>;
          return (
            <ol className="qlmr-hero-trends">
              {movers.map(({ row, winRate, delta }) => (
                <li key={row.characterSlug}>
                  <HeroPortrait slug={row.characterSlug} name="" variant="mask" />
                  <strong>{row.characterName}</strong>
                  <span>{winRate}%</span>
                  <Delta value={delta} />
                </li>
              ))}
            </ol>
          );
        }}
      </Loaded>
    </Panel>
  );
}

/**
 * Null means there is no change to show, which differs from a change of 0. The empty span keeps
 * the number of elements per row the same. A plus sign has to be added, while negative numbers
 * bring their own minus: 3 gives "▲ +3%" and -3 gives "▼ -3%".
 */
function Delta({ value }: { value: number | null }) {
  if (value === null) return <span />;
  if (value === 0) return <span>0%</span>;
  return value > 0 ? <b className="is-up">▲ +{value}%</b> : <b className="is-down">▼ {value}%</b>;
}
