/*
 * Shows the all-time hero statistics: a grid of cards to sort and search, and beside it totals,
 * insights and trends. The grid and the insights are both derived from the characters passed in.
 * The trends load their own data, because they have a window of their own.
 */
import type { HeroMetaStats, HeroStats } from '#shared/api/leaderboard';
import { countText } from '#shared/lib/texts';
import { type HeroSort, heroHighlights, sortHeroStats } from '#shared/stats/hero-stats';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { Beside } from '../kit/beside';
import { HeroCards } from '../kit/hero-cards';
import { type Insight, Insights, insight } from '../kit/insights';
import { NothingYet } from '../kit/nothing-yet';
import { HeroCard } from './hero-card';
import { TopHeroTrends } from './top-hero-trends';

/**
 * The values are passed to sortHeroStats as they are. The order here is that of the chips, while
 * the initial choice is set by firstSort below.
 */
const HERO_SORTS: readonly { value: HeroSort; label: string }[] = [
  { value: 'winRate', label: 'Win Rate' },
  { value: 'pickRate', label: 'Pick Rate' },
  { value: 'mostPlayed', label: 'Most Played' },
  { value: 'avgDamage', label: 'Avg Damage' },
  { value: 'mostWins', label: 'Most Wins' },
  { value: 'mostUltimates', label: 'Most Ultimates' },
  { value: 'name', label: 'Name' },
];

/** The results of each hero over all players. */
export function HeroStatsPanel({ stats: { characters, totalGames } }: { stats: HeroMetaStats }) {
  if (characters.length === 0) {
    return <NothingYet title="No game data yet">Play some games to see hero statistics</NothingYet>;
  }
  // Taken over all heroes rather than the search results, so the bars keep their scale while
  // someone types. The 1 keeps the scale above zero if nobody has been picked: picks of 0 and 0
  // give 1, picks of 4 and 9 give 9.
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

/**
 * Pairs one result of heroHighlights with its label and the text for its figure. As the key type
 * comes from the function's return type, a highlight that is renamed there stops this from
 * compiling.
 */
interface HighlightCard {
  key: keyof ReturnType<typeof heroHighlights>;
  label: string;
  figureOf: (hero: HeroStats) => string;
}

const HERO_HIGHLIGHT_CARDS: readonly HighlightCard[] = [
  { key: 'highestWinRate', label: 'Highest Win Rate', figureOf: ({ winRate }) => `${winRate}%` },
  { key: 'mostPlayed', label: 'Most Played', figureOf: ({ picks }) => countText(picks, 'game') },
  { key: 'mostWins', label: 'Most Wins', figureOf: ({ wins }) => countText(wins, 'win') },
  {
    key: 'mostUltimates',
    label: 'Most Ultimates',
    // The default covers heroes whose count is undefined, so the text reads "0 landed".
    figureOf: ({ ultimatesLanded = 0 }) => `${ultimatesLanded} landed`,
  },
];

/**
 * The highlights are found once, then each card looks up its hero by key. A highlight that is null
 * yields an empty list, which flatMap drops: if mostUltimates is null, the other three can still
 * appear, in the order of the cards.
 */
function insightsOf(heroes: readonly HeroStats[]): Insight[] {
  const highlights = heroHighlights(heroes);
  return HERO_HIGHLIGHT_CARDS.flatMap(({ key, label, figureOf }) =>
    insight(label, highlights[key], (hero) => ({ name: hero.characterName, figure: figureOf(hero) })),
  );
}
