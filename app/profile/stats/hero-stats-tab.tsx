/*
 * Shows a player's heroes as a grid with sorting, an archetype filter and pages, or the detail of
 * one selected hero in place of the grid. The rows are filtered first, then sorted, then cut into
 * pages, so a page is a part of the whole sorted result. Sort, filter, page and selection are all
 * held in HeroStatsTab, which stays mounted while the detail is open; closing it therefore returns
 * to the same page. A change of sort or filter goes back to page 1. The summary tiles ignore the
 * filter.
 */
import { type ReactNode, useState } from 'react';
import type { HeroStatRow, MatchHistoryEntry } from '#shared/api/stats';
import { clamp } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { masteryCounts } from '#shared/stats/hero-mastery';
import { winRatePct } from '#shared/stats/win-rate';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useTopOnChange } from '../../core/dom/use-top-on-change';
import { TurnButton } from '../../core/kit/buttons/turn-button';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { FilterToolbar } from '../../core/kit/filters/filter-toolbar';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { winRateColor } from '../pieces/win-rate-tones';
import { archetypeOptions, HERO_ARCHETYPE_BY_SLUG } from './heroes/hero-archetypes';
import { HeroDetailPane } from './heroes/hero-detail-pane';
import { HERO_SORTS, type PlayerHeroSort, sortPlayerHeroes } from './heroes/sort-heroes';
import './hero-stats-tab.css';

const HERO_PAGE_SIZE = 15;

interface HeroStatsTabProps {
  heroStats: readonly HeroStatRow[];
  matchHistory: readonly MatchHistoryEntry[];
  /** Shown below the text if there are no statistics. */
  whenEmpty?: ReactNode;
}

/** The player's results with each hero of Dice Throne. */
export function HeroStatsTab({ heroStats, matchHistory, whenEmpty }: HeroStatsTabProps) {
  const [sort, setSort] = useState<PlayerHeroSort>('games');
  const [archetype, setArchetype] = useState<string | null>(null);
  // Counts from 1. This is the page that was asked for and may lie beyond the last one if the list
  // gets shorter, so the code below uses the clamped current instead.
  const [page, setPage] = useState(1);
  // Holds the slug and not the row, so the detail shows the present figures if heroStats changes.
  const [selected, setSelected] = useState<string | null>(null);
  // Like the states above, this hook must run before the early returns, because React needs the
  // same hooks in each render. The ref goes on the outer element of both the grid and the detail.
  const top = useTopOnChange(selected ?? '');
  if (heroStats.length === 0) {
    return (
      <EmptyState action={whenEmpty}>
        No hero stats yet. Play Dice Throne to see your hero performance!
      </EmptyState>
    );
  }

  // A selected slug that is no longer in the list finds nothing, and the grid is shown again.
  const hero = heroStats.find(({ slug }) => slug === selected);
  if (hero) {
    return (
      <div ref={top}>
        <HeroDetailPane
          hero={hero}
          heroStats={heroStats}
          matchHistory={matchHistory}
          onClose={() => setSelected(null)}
        />
      </div>
    );
  }

  // A hero whose slug has no archetype appears only while no filter is set, since undefined equals
  // none of the choices.
  const shown = sortPlayerHeroes(
    heroStats.filter(({ slug }) => archetype === null || HERO_ARCHETYPE_BY_SLUG[slug] === archetype),
    sort,
  );
  // At least 1, so that an empty result still gives clamp a valid range. With 32 heroes there are
  // 3 pages, the last of which has 2 heroes.
  const pages = Math.max(1, Math.ceil(shown.length / HERO_PAGE_SIZE));
  const current = clamp(page, 1, pages);
  // Index of the first hero on the page. On page 3 it is 30, so the cards there start with rank
  // 31. The rank is thus the position in the filtered and sorted list, not the global rank.
  const first = (current - 1) * HERO_PAGE_SIZE;
  // Used both for a choice and for clearing, which passes null. The toolbar hands over a list of
  // chosen values; its first one is taken, and an empty list counts as null.
  const filter = (next: string | null) => {
    setArchetype(next);
    setPage(1);
  };
  return (
    <div className="qlmr-own-heroes" ref={top}>
      <FilterToolbar
        sortSlot={
          <SegmentedControl
            options={HERO_SORTS}
            value={sort}
            onChange={(next) => {
              setSort(next);
              // Another order puts other heroes on each page, so the old page number would lead to
              // an arbitrary part of the list.
              setPage(1);
            }}
          />
        }
        filters={[
          {
            spec: {
              id: 'archetype',
              label: 'Archetype',
              kind: 'enum',
              single: true,
              values: archetypeOptions(heroStats),
            },
            state: { selected: archetype === null ? [] : [archetype] },
          },
        ]}
        onEnumChange={(_, [chosen = null]) => filter(chosen)}
        onRangeChange={() => {}}
        showClear={archetype !== null}
        onClear={() => filter(null)}
      />
      <SummaryTiles heroStats={heroStats} />
      <p>Select a hero to see its detail.</p>
      <ol className="qlmr-own-heroes__grid">
        {shown.slice(first, first + HERO_PAGE_SIZE).map((row, index) => (
          <li key={row.slug}>
            <HeroCard hero={row} rank={first + index + 1} onOpen={() => setSelected(row.slug)} />
          </li>
        ))}
      </ol>
      {pages > 1 && (
        <nav className="qlmr-own-heroes__pager" aria-label="Pages">
          <TurnButton isAtEnd={current === 1} onTurn={() => setPage(current - 1)}>
            Prev
          </TurnButton>
          Page {current} of {pages}
          <TurnButton isAtEnd={current === pages} onTurn={() => setPage(current + 1)}>
            Next
          </TurnButton>
        </nav>
      )}
    </div>
  );
}

/** Always for all heroes, whatever the filter. */
function SummaryTiles({ heroStats }: Pick<HeroStatsTabProps, 'heroStats'>) {
  // The top win rate can be null, which is shown as a dash and not as 0%.
  const { played, topWinRate, mastered } = masteryCounts(heroStats);
  return (
    <div className="qlmr-statrow">
      <StatTile label="Played" value={played} accent="cyan" />
      <StatTile label="Top Win Rate" value={topWinRate === null ? '—' : `${topWinRate}%`} accent="gold" />
      <StatTile label="Mastered" value={mastered} accent="green" />
    </div>
  );
}

interface HeroCardProps {
  hero: HeroStatRow;
  rank: number;
  onOpen: () => void;
}

/**
 * The whole card is one button. The portrait gets an empty name, as the name follows as text.
 */
function HeroCard({ hero, rank, onOpen }: HeroCardProps) {
  const { slug, name, gamesPlayed, wins, losses } = hero;
  // Null if there is no rate to show, which is different from a rate of 0%.
  const winRate = winRatePct(hero);
  return (
    <button type="button" className="qlmr-own-heroes__card" onClick={onOpen}>
      <HeroPortrait slug={slug} name="" />
      <span className="qlmr-badge">#{rank}</span>
      <strong>{name}</strong>
      <span>
        {countText(gamesPlayed, 'game')} ·{' '}
        <b style={{ color: winRateColor(wins, losses) }}>
          {wins}W/{losses}L
        </b>
      </span>
      <span>{winRate === null ? '—' : `${winRate}%`}</span>
    </button>
  );
}
