/*
 * Shows the statistics of the hero whose slug is in the address. The slug is first looked up in
 * the hero list, and an unknown one leads to a notice with a link back. For a listed hero, the
 * all-time statistics of all heroes are loaded, which give both the rank in the head and the
 * hero's own row. `HeroFigures` loads a second set only for a shorter window and passes the hero's
 * `characterId` on to the panels for games and matchups.
 */
import { type ReactNode, useState } from 'react';
import { Link, useParams } from 'react-router';
import type { HeroMetaStats, HeroStats } from '#shared/api/leaderboard';
import { heroWinRateRank } from '#shared/stats/hero-stats';
import type { StatsWindow } from '#shared/stats/measures';
import { type HeroListEntry, heroSetColor, listedHero } from '../../../content/heroes/hero-list';
import { DifficultyPips } from '../../../content/heroes/portraits/difficulty-pips';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useAnswer } from '../../../core/async/use-answer';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { Beside } from '../kit/beside';
import { Breadcrumbs } from '../kit/breadcrumbs';
import { Loaded } from '../kit/loaded';
import { LONG_WINDOWS } from '../kit/long-windows';
import { fetchHeroStats } from '../leaderboard-client';
import { RankChip } from '../players/rank-chip';
import { HeroGamesPanels } from './hero-games-panels';
import { HeroMatchupsPanel } from './hero-matchups-panel';
import { HeroTiles } from './hero-tiles';
import './hero-detail.css';

const HEROES = '/leaderboard?view=heroes';

/** The statistics of a hero over all players. */
export function HeroDetailPage() {
  const { slug = '' } = useParams();
  const hero = listedHero(slug);
  // React needs the same hooks on every render, so this one stands before the return for an
  // unknown hero. Its key is null then, as there is nothing to load.
  const stats = useAnswer(hero ? 'all' : null, () => fetchHeroStats());
  if (!hero) {
    return (
      <div className="qlmr-page" data-pillar="colosseum">
        <h1 className="qlmr-unseen">Hero Statistics</h1>
        <EmptyState
          title="Hero not found"
          action={
            <Link className="qlmr-btn" to={HEROES}>
              Back to Heroes
            </Link>
          }
        >
          Nobody of this name fights in Dice Throne.
        </EmptyState>
      </div>
    );
  }
  // The rank is taken from the all-time data, so it doesn't follow the window chosen below. The
  // slug as key of `HeroFigures` makes React mount it anew for another hero, which sets its window
  // back to all time.
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <Breadcrumbs>
        {[
          <Link key="all" to="/leaderboard">
            Leaderboards
          </Link>,
          <Link key="game" to={HEROES}>
            Dice Throne
          </Link>,
          hero.name,
        ]}
      </Breadcrumbs>
      <Loaded of={stats} failure="Couldn’t load hero stats." canRetry={false}>
        {(all) => (
          <>
            <HeroHead hero={hero} rank={heroWinRateRank(all.characters, slug)} />
            <div className="qlmr-leaderboard__columns">
              <Beside aside={<HeroInformation hero={hero} />}>
                <HeroFigures key={slug} slug={slug} all={all} />
              </Beside>
            </div>
          </>
        )}
      </Loaded>
    </div>
  );
}

function CodexButton({ slug }: { slug: string }) {
  // Encoding keeps a character such as `&` or `#` in the slug from ending the query value early.
  return (
    <GoButton className="qlmr-btn" to={`/encyclopedia?character=${encodeURIComponent(slug)}`}>
      View in Codex
    </GoButton>
  );
}

/**
 * A hero without a rank loses only the chip. The portrait gets an empty name because the heading
 * next to it already has the name.
 */
function HeroHead({ hero, rank }: { hero: HeroListEntry; rank: number | null }) {
  const { slug, name, set, difficulty } = hero;
  return (
    <header className="qlmr-ranked-hero">
      <HeroPortrait slug={slug} name="" />
      <div>
        {rank !== null && <RankChip rank={rank} />}
        <p>Dice Throne</p>
        <h1>{name}</h1>
        <p style={{ color: heroSetColor(set) }}>{set}</p>
        <DifficultyPips value={difficulty} showLabel />
      </div>
      <CodexButton slug={slug} />
    </header>
  );
}

function HeroInformation({ hero: { slug, set, difficulty } }: { hero: HeroListEntry }) {
  return (
    <Panel title="Hero Information" accent="colosseum" contentClassName="qlmr-hero-information">
      <dl>
        <dt>Set</dt>
        <dd>{set}</dd>
        <dt>Difficulty</dt>
        <dd>
          <DifficultyPips value={difficulty} showLabel />
        </dd>
      </dl>
      <CodexButton slug={slug} />
    </Panel>
  );
}

/**
 * Accepts null, so a missing answer and an answer without this hero both give null to the caller.
 */
const rowOf = (stats: HeroMetaStats | null, slug: string): HeroStats | null =>
  stats?.characters.find(({ characterSlug }) => characterSlug === slug) ?? null;

function HeroFigures({ slug, all }: { slug: string; all: HeroMetaStats }): ReactNode {
  const [window, setWindow] = useState<StatsWindow>('all');
  // The all-time figures are already in `all`, so that window gets a null key instead of a second
  // request.
  const recent = useAnswer(window === 'all' ? null : window, () => fetchHeroStats(window));
  // Taken from the all-time data whatever the window is. A hero without games in the last 30 days
  // still has a row here, and with it the `characterId` that the panels need.
  const hero = rowOf(all, slug);
  // A listed hero may have no row in the statistics. Without a `characterId` the panels can't be
  // filled, so this text takes the place of everything below the head.
  if (!hero) return <Panel>No games recorded yet</Panel>;
  // If the request for a shorter window fails, only the tiles give way to the message. The control
  // stays, so another window can be chosen, and so do the panels. `HeroTiles` gets null if the
  // chosen window has no row for the hero. The matchups follow the window, while `HeroGamesPanels`
  // itself isn't given it.
  return (
    <>
      <SegmentedControl options={LONG_WINDOWS} value={window} onChange={setWindow} />
      {recent.hasFailed ? (
        <p role="alert">Couldn’t load hero stats.</p>
      ) : (
        <HeroTiles hero={window === 'all' ? hero : rowOf(recent.answer, slug)} isAllTime={window === 'all'} />
      )}
      <HeroGamesPanels characterId={hero.characterId} slug={slug}>
        <HeroMatchupsPanel characterId={hero.characterId} window={window} />
      </HeroGamesPanels>
    </>
  );
}
