import type { HeroMetaStats, HeroStats } from '#shared/api/leaderboard';
import { type HeroSort, heroHighlights, sortHeroStats } from '#shared/stats/hero-stats';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { Beside } from '../kit/beside';
import { HeroCards } from '../kit/hero-cards';
import { type Insight, Insights, insight } from '../kit/insights';
import { NothingYet } from '../kit/nothing-yet';
import { HeroCard } from './hero-card';
import { TopHeroTrends } from './top-hero-trends';

const HERO_SORTS: readonly { value: HeroSort; label: string }[] = [
  { value: 'winRate', label: 'Win Rate' },
  { value: 'pickRate', label: 'Pick Rate' },
  { value: 'mostPlayed', label: 'Most Played' },
  { value: 'avgDamage', label: 'Avg Damage' },
  { value: 'mostWins', label: 'Most Wins' },
  { value: 'mostUltimates', label: 'Most Ultimates' },
  { value: 'name', label: 'Name' },
];

/** How everybody fares with each hero. */
export function HeroStatsPanel({ stats: { characters, totalGames } }: { stats: HeroMetaStats }) {
  if (characters.length === 0) {
    return <NothingYet title="No game data yet">Play some games to see hero statistics</NothingYet>;
  }
  const mostPicks = Math.max(1, ...characters.map(({ picks }) => picks));
  return (
    <Beside
      aside={
        <>
          <div className="qlmr-statrow">
            <StatTile label="Total Heroes" value={characters.length} />
            <StatTile label="Total Games" value={totalGames} accent="gold" />
          </div>
          <Panel title="Leaderboard Insights" accent="colosseum">
            <Insights entries={insightsOf(characters)} />
          </Panel>
          <TopHeroTrends />
        </>
      }
    >
      <HeroCards
        heroes={characters}
        nameOf={({ characterName }) => characterName}
        sorts={HERO_SORTS}
        firstSort="winRate"
        sortBy={sortHeroStats}
      >
        {(hero, rank) => <HeroCard key={hero.characterSlug} {...{ hero, rank, mostPicks }} />}
      </HeroCards>
    </Beside>
  );
}

function insightsOf(heroes: readonly HeroStats[]): Insight[] {
  const { highestWinRate, mostPlayed, mostWins, mostUltimates } = heroHighlights(heroes);
  const tell = (label: string, hero: HeroStats | null, figureOf: (hero: HeroStats) => string) =>
    insight(label, hero, (one) => ({ name: one.characterName, figure: figureOf(one) }));
  return [
    ...tell('Highest Win Rate', highestWinRate, ({ winRate }) => `${winRate}%`),
    ...tell('Most Played', mostPlayed, ({ picks }) => `${picks} games`),
    ...tell('Most Wins', mostWins, ({ wins }) => `${wins} wins`),
    ...tell('Most Ultimates', mostUltimates, ({ ultimatesLanded = 0 }) => `${ultimatesLanded} landed`),
  ];
}
