/*
 * Shows one hero's record, the course of the win rate and how the player's heroes spread over the
 * archetypes. The three parts draw on different data: the tiles on the hero's own row, the trend
 * on the online games of the match history, and the archetype bar on all rows in heroStats. The
 * number of games in the tiles can therefore differ from the number of dots in the trend.
 */
import type { HeroStatRow, MatchHistoryEntry } from '#shared/api/stats';
import { ownValue } from '#shared/lib/records';
import { archetypeShares } from '#shared/stats/archetype-shares';
import { winRatePct } from '#shared/stats/win-rate';
import { cumulativeWinRateSeries, type WinRatePoint } from '#shared/stats/win-rate-series';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { WinRateBar } from '../../../core/kit/tiles/win-rate-bar';
import { ARCHETYPE_BAR_COLORS, HERO_ARCHETYPE_BY_SLUG } from './hero-archetypes';
import './hero-detail-pane.css';

interface HeroDetailPaneProps {
  hero: HeroStatRow;
  /** All heroes of the player, to compare this one with. */
  heroStats: readonly HeroStatRow[];
  matchHistory: readonly MatchHistoryEntry[];
  /**
   * The pane doesn't hide itself; the caller has to stop rendering it.
   */
  onClose: () => void;
}

/** The player's results with one hero. */
export function HeroDetailPane({ hero, heroStats, matchHistory, onClose }: HeroDetailPaneProps) {
  const { slug, name, wins, losses, gamesPlayed, globalRank } = hero;
  // Null leaves out the bar and puts a dash in the tile, while a rate of 0 shows both.
  const winRate = winRatePct(hero);
  // An entry without a surface counts as online. One without a character or result gets an empty
  // text in its place, so the series always receives strings. Games of other heroes are still
  // included here; the slug is passed along to tell them apart.
  const games = matchHistory
    .filter(({ game: { surface = 'online' } }) => surface === 'online')
    .map(({ character, result = '' }) => ({ characterSlug: character?.slug ?? '', result }));
  return (
    <section className="qlmr-own-hero" aria-label={name}>
      <header>
        <HeroPortrait slug={slug} name="" />
        <div>
          <h2>{name}</h2>
          <p>{ownValue(HERO_ARCHETYPE_BY_SLUG, slug) ?? '—'}</p>
          {winRate !== null && <WinRateBar percent={winRate} />}
        </div>
        <button type="button" className="qlmr-btn" onClick={onClose}>
          Close
        </button>
      </header>
      <div className="qlmr-statrow">
        <StatTile label="Record" value={`${wins}W / ${losses}L`} accent="green" />
        <StatTile label="Win Rate" value={winRate === null ? '—' : `${winRate}%`} accent="gold" />
        <StatTile label="Games" value={gamesPlayed} accent="cyan" />
        <StatTile label="Global Rank" value={globalRank === null ? '—' : `#${globalRank}`} accent="magenta" />
      </div>
      <Panel title="Performance Trend" helper="(Online games)">
        <HeroTrendDots points={cumulativeWinRateSeries(games, slug)} />
      </Panel>
      <Panel title="Archetype Distribution">
        <ArchetypeDistributionBar heroStats={heroStats} />
      </Panel>
    </section>
  );
}

/**
 * The dots follow the order of the points. As colour alone wouldn't tell a win from a loss, each
 * dot also carries the word in a title and in unseen text.
 */
function HeroTrendDots({ points }: { points: readonly WinRatePoint[] }) {
  // The last point holds the win rate accumulated up to the end of the series, so it serves as the
  // figure for all dots. For an empty series it is undefined, and a text is shown instead.
  const latest = points.at(-1);
  if (!latest) return <p>No decided online games recorded yet for this hero.</p>;
  return (
    <>
      <ol className="qlmr-trend-dots">
        {points.map(({ index, won }) => (
          <li key={index} className={won ? 'is-won' : undefined} title={won ? 'Win' : 'Loss'}>
            <span className="qlmr-unseen">{won ? 'Win' : 'Loss'}</span>
          </li>
        ))}
      </ol>
      <p>
        {latest.cumulativeWinRate}% over the last {points.length} online games
      </p>
    </>
  );
}

/**
 * Accepts any string, and an archetype without an entry gets the dim text colour, so its share
 * stays visible in the bar and the legend.
 */
function colorOf(archetype: string): string {
  return ownValue(ARCHETYPE_BAR_COLORS, archetype) ?? 'var(--text-dim)';
}

function ArchetypeDistributionBar({ heroStats }: Pick<HeroDetailPaneProps, 'heroStats'>) {
  // Covers all of the player's heroes, not just the one on display. The same pct sets the width of
  // a share and the number in the legend: a share of 40 fills 40% of the bar.
  const shares = archetypeShares(heroStats, HERO_ARCHETYPE_BY_SLUG);
  if (shares.length === 0) return <p>No archetype data yet.</p>;
  return (
    <div className="qlmr-archetype-bar">
      <div className="qlmr-archetype-bar__shares">
        {shares.map(({ archetype, pct }) => (
          <i
            key={archetype}
            title={`${archetype}: ${pct}%`}
            style={{ width: `${pct}%`, background: colorOf(archetype) }}
          />
        ))}
      </div>
      <ul>
        {shares.map(({ archetype, pct }) => (
          <li key={archetype}>
            <i style={{ background: colorOf(archetype) }} />
            {archetype} {pct}%
          </li>
        ))}
      </ul>
    </div>
  );
}
