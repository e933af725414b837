/*
 * Turns the bans of heroes and cards into summary tiles, a ranked hero table, a panel of insights
 * and a list of cards. `banRows` prepares the heroes once for both the table and the insights,
 * while `banSummary` works on the raw heroes for the tiles. Cards take a separate path and are
 * sorted and split in `BannedCards`. The number of drafts comes apart from the bans and may be
 * null, which affects the rates but not the counts.
 */
import type { BanStats } from '#shared/api/leaderboard';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { countText } from '#shared/lib/texts';
import {
  BAN_STATS_TOP,
  banRows,
  banSummary,
  inPersonBanLeader,
  type RankedBanRow,
  splitInPersonOnline,
} from '#shared/stats/ban-stats';
import { ALL_HEROES } from '../../../content/heroes/hero-list';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { Beside } from '../kit/beside';
import { type Insight, Insights, insight } from '../kit/insights';
import { NothingYet } from '../kit/nothing-yet';
import { ShareBar } from '../kit/share-bar';
import { splitParts } from './ban-split';
import { BanStatsRow } from './ban-stats-row';
import './drafts.css';

interface BanStatsViewProps {
  stats: BanStats;
  /** Null if it failed to load. Then no rates are shown. */
  totalDrafts: number | null;
}

/** The most frequently banned heroes and cards, online and in person. */
export function BanStatsView({ stats: { heroes, cards }, totalDrafts }: BanStatsViewProps) {
  // One filled list is enough for the full layout. With banned cards but no banned heroes, the
  // tiles and the table head still appear above the cards.
  if (heroes.length === 0 && cards.length === 0) {
    return (
      <NothingYet title="No ban data yet">
        Ban statistics are tracked across in person and online games
      </NothingYet>
    );
  }
  // The helpers take a number, so an unknown number of drafts goes in as 0. The rates that result
  // aren't shown: the tile and `BanStatsRow` get the null case separately and show a dash. A real
  // 0 isn't null, so its calculated rate is shown.
  const rows = banRows(heroes, totalDrafts ?? 0);
  const { totalBans, heroesBanned, rosterPct, avgBanRate } = banSummary(
    heroes,
    totalDrafts ?? 0,
    ALL_HEROES.length,
  );
  // Taken over all rows, before the table is cut to `BAN_STATS_TOP`, and shared by the bars so
  // that their lengths can be compared. With totals of 40, 25 and 10 it is 40, and the second bar
  // is measured as 25 of 40. The 1 covers an empty list of rows.
  const most = Math.max(1, ...rows.map(({ total }) => total));
  return (
    <Beside
      aside={
        <Panel title="Ban Insights" accent="colosseum">
          <Insights entries={insightsOf(rows)} />
        </Panel>
      }
    >
      <div className="qlmr-statrow qlmr-statrow--short">
        <StatTile label="Total Bans" value={totalBans} />
        <StatTile
          label="Heroes Banned"
          value={heroesBanned}
          hint={`${rosterPct}% of roster`}
          accent="magenta"
        />
        <StatTile label="Avg Ban Rate" value={totalDrafts === null ? '—' : `${avgBanRate}%`} accent="gold" />
        <StatTile label="Total Drafts" value={totalDrafts ?? '—'} accent="green" />
      </div>
      <p className="qlmr-ban-legend">
        <span className="is-in-person">In Person</span>
        <span className="is-online">Online</span>
        <span>{totalBans} total bans tracked</span>
      </p>
      <table className="qlmr-table qlmr-bans">
        <thead>
          <tr>
            <th>#</th>
            <th>Hero</th>
            <th className="is-number">Total Bans</th>
            <th className="is-number">Ban Rate</th>
            <th>In Person / Online</th>
          </tr>
        </thead>
        <tbody>
          {rows.slice(0, BAN_STATS_TOP).map((row) => (
            <BanStatsRow key={row.slug} row={row} most={most} hasRate={totalDrafts !== null} />
          ))}
        </tbody>
      </table>
      {cards.length > 0 && <BannedCards cards={cards} />}
    </Beside>
  );
}

/**
 * Gets all rows, not only those that fit in the table, and leaves the choice among them to
 * `inPersonBanLeader`.
 */
function insightsOf(rows: readonly RankedBanRow[]): Insight[] {
  // `highestInPersonShare` wraps a row together with its share, while the other two are plain
  // rows. So it needs its own function below, and the others can use `bansOf`.
  const { mostBanned, highestInPersonShare, lowestInTop } = inPersonBanLeader(rows);
  const bansOf = ({ name, total }: RankedBanRow) => ({ name, figure: countText(total, 'ban') });
  return [
    ...insight('Most Banned', mostBanned, bansOf),
    ...insight('Highest In Person Share', highestInPersonShare, ({ row, share }) => ({
      name: row.name,
      figure: `${share}%`,
    })),
    ...insight(`Lowest in Top ${BAN_STATS_TOP}`, lowestInTop, bansOf),
  ];
}

/**
 * Lists the cards with the most bans first and, unlike the hero table, without a limit. Each bar
 * is measured against the card's own total, so it shows the split and not how cards compare. A
 * card with 8 bans, 6 of them in person, has parts of 6 and 2 out of 8. A part that is 0 gets no
 * text below the bar.
 */
function BannedCards({ cards }: Pick<BanStats, 'cards'>) {
  return (
    <Panel title="Banned Cards" accent="colosseum">
      <ul className="qlmr-grid qlmr-banned-cards">
        {sortedBy(cards, mostFirst('total')).map((card) => {
          const { inPerson, online } = splitInPersonOnline(card);
          return (
            <li key={card.id}>
              <strong>{card.name}</strong>
              <span className="qlmr-badge qlmr-badge--magenta">{card.total}</span>
              <ShareBar parts={splitParts({ inPerson, online })} of={Math.max(1, card.total)} />
              <small>
                {inPerson > 0 && <span className="is-in-person">{inPerson} in person</span>}{' '}
                {online > 0 && <span className="is-online">{online} online</span>}
              </small>
            </li>
          );
        })}
      </ul>
    </Panel>
  );
}
