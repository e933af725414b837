/*
 * Shows how often heroes are picked and banned in drafts, as summary tiles, a panel of insights
 * and a sortable set of cards. `draftRows` joins the draft counts with the hero statistics once,
 * and its rows feed the insights, the scales of the bars and the cards. The tiles are calculated
 * apart from that, from the raw stats. `HeroCards` gets the rows with the ways to name and sort
 * them, and calls back with a row and its rank to draw a card.
 */
import type { DraftStats, HeroStats } from '#shared/api/leaderboard';
import { countText } from '#shared/lib/texts';
import {
  type DraftRow,
  type DraftSort,
  draftHighlights,
  draftRows,
  draftTotals,
  sortDraftRows,
} from '#shared/stats/draft-stats';
import { ALL_HEROES } from '../../../content/heroes/hero-list';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { Beside } from '../kit/beside';
import { HeroCards } from '../kit/hero-cards';
import { HeroTallCard } from '../kit/hero-tall-card';
import { type Insight, Insights, insight } from '../kit/insights';
import { NothingYet } from '../kit/nothing-yet';
import { ShareBar } from '../kit/share-bar';
import { STAT_TILE_ACCENTS } from '../kit/stat-tile-accents';
import './drafts.css';

/**
 * The type rejects a value that isn't a `DraftSort`, but it doesn't notice a missing one, so a new
 * sort must be added here to be offered. `presence` is also the first sort of `HeroCards`.
 */
const DRAFT_SORT_OPTIONS: readonly { value: DraftSort; label: string }[] = [
  { value: 'presence', label: 'Presence' },
  { value: 'pickRate', label: 'Pick Rate' },
  { value: 'banRate', label: 'Ban Rate' },
  { value: 'winRate', label: 'Win Rate' },
  { value: 'picks', label: 'Total Picks' },
  { value: 'bans', label: 'Total Bans' },
  { value: 'name', label: 'Name' },
];

interface DraftStatsViewProps {
  stats: DraftStats;
  /** For the win rates. Empty if they failed to load. */
  heroes: readonly HeroStats[];
}

/** The heroes that players pick and ban in drafts. */
export function DraftStatsView({ stats, heroes }: DraftStatsViewProps) {
  if (stats.characters.length === 0) {
    return (
      <NothingYet title="No draft data yet">
        Draft stats are tracked automatically when players use the Draft/Ban system
      </NothingYet>
    );
  }
  const rows = draftRows(stats, heroes);
  // Picks and bans have separate scales, so the two bars of a hero can't be compared with each
  // other. If the highest counts are 80 picks and 20 bans, a hero with 20 of each fills a quarter
  // of the pick bar and the whole ban bar. The 1 keeps a scale above zero when no hero has a pick
  // or no hero has a ban.
  const most = {
    picks: Math.max(1, ...rows.map(({ picks }) => picks)),
    bans: Math.max(1, ...rows.map(({ bans }) => bans)),
  };
  return (
    <Beside
      aside={
        <Panel title="Draft Insights" accent="colosseum">
          <Insights entries={insightsOf(rows)} />
        </Panel>
      }
    >
      <div className="qlmr-statrow qlmr-statrow--short">
        {tilesOf(stats).map(([label, value], index) => (
          <StatTile
            key={label}
            label={label}
            value={value}
            accent={STAT_TILE_ACCENTS[index % STAT_TILE_ACCENTS.length]}
          />
        ))}
      </div>
      <p className="qlmr-leaderboard__count">Draft stats are all-time.</p>
      <HeroCards
        heroes={rows}
        nameOf={({ name }) => name}
        sorts={DRAFT_SORT_OPTIONS}
        firstSort="presence"
        sortBy={sortDraftRows}
      >
        {(row, rank) => <DraftCard key={row.slug} {...{ row, rank, most }} />}
      </HeroCards>
    </Beside>
  );
}

/**
 * The label is also the React key of the tile, so it must be unique. Accents are assigned by
 * position and start again when they run out, so moving an entry changes its colour.
 */
function tilesOf(stats: DraftStats): [label: string, value: string | number][] {
  // The length of the full hero list is passed in because `stats` alone doesn't tell the size of
  // the roster.
  const totals = draftTotals(stats, ALL_HEROES.length);
  return [
    ['Total Drafts', totals.totalDrafts],
    ['Heroes Drafted', totals.heroesDrafted],
    ['Avg Picks/Draft', totals.avgPicksPerDraft],
    ['Total Bans', totals.totalBans],
    ['Avg Bans/Draft', totals.avgBansPerDraft],
    ['Roster Presence', `${totals.rosterPresencePct}%`],
  ];
}

interface InsightRow {
  /**
   * Derived from the result of `draftHighlights`, so a renamed highlight fails to compile here
   * instead of silently losing its entry.
   */
  key: keyof ReturnType<typeof draftHighlights>;
  label: string;
  figureOf: (row: DraftRow) => string;
}

/**
 * The order of these rows is the order of the entries in the panel.
 */
const DRAFT_INSIGHT_ROWS: readonly InsightRow[] = [
  {
    key: 'mostPicked',
    label: 'Most Picked',
    figureOf: ({ picks, pickRate }) => `${countText(picks, 'pick')} (${pickRate}%)`,
  },
  { key: 'mostBanned', label: 'Most Banned', figureOf: ({ bans, banRate }) => `${bans} bans (${banRate}%)` },
  { key: 'highestWinRate', label: 'Highest Win Rate', figureOf: ({ winRate }) => `${winRate}%` },
];

/**
 * Looks up the highlight for each entry of `DRAFT_INSIGHT_ROWS` by its key. `flatMap` joins the
 * lists that `insight` returns, so an empty one drops out. The rows come in before `HeroCards`
 * gets them, so sorting or searching there doesn't change the insights.
 */
function insightsOf(rows: readonly DraftRow[]): Insight[] {
  const highlights = draftHighlights(rows);
  return DRAFT_INSIGHT_ROWS.flatMap(({ key, label, figureOf }) =>
    insight(label, highlights[key], (row) => ({ name: row.name, figure: figureOf(row) })),
  );
}

interface DraftCardProps {
  row: DraftRow;
  rank: number;
  /** The highest values of all heroes, so that a search doesn't change the length of the bars. */
  most: { picks: number; bans: number };
}

function DraftCard({ row, rank, most }: DraftCardProps) {
  const { slug, name, picks, bans, pickRate, banRate, winRate, presence } = row;
  // The keys are also the labels, and `Object.entries` keeps their order, so the card reads Pick,
  // Ban, Win. The test is for null and not for a falsy value: a win rate of 0 shows as "0%", and
  // only an unknown one as a dash.
  const rates = { Pick: `${pickRate}%`, Ban: `${banRate}%`, Win: winRate === null ? '—' : `${winRate}%` };
  return (
    <HeroTallCard slug={slug} name={name} rank={rank} figure={`${presence}%`}>
      <span className="qlmr-draft-rates">
        {Object.entries(rates).map(([label, rate]) => (
          <span key={label}>
            <b>{rate}</b> {label}
          </span>
        ))}
      </span>
      <span>{picks} Picks</span>
      <ShareBar parts={[{ value: picks, color: 'var(--cyan)' }]} of={most.picks} />
      <span>{bans} Bans</span>
      <ShareBar parts={[{ value: bans, color: 'var(--magenta)' }]} of={most.bans} />
    </HeroTallCard>
  );
}
