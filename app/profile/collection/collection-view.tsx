/*
 * Lists the collectible heroes as tiles, marks the owned ones and opens the statistics of one at a
 * time. CollectionView waits for the hero content, filters the roster by the chosen set and joins
 * each hero with its ownership and its statistics by slug. The filter and the open hero live in
 * the parent: changes go up through onLook and come back as look. In the editable variant, tiles
 * toggle ownership in the profile store.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import type { HeroStatRow } from '#shared/api/stats';
import { round1 } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { exactPctOf, pctText } from '#shared/stats/measures';
import {
  type CollectibleHero,
  useCollectibleHeroes,
} from '../../content/heroes/collection/collectible-heroes';
import { CollectionActions } from '../../content/heroes/collection/collection-actions';
import { HeroSetChips, heroesOfSet } from '../../content/heroes/collection/hero-set-chips';
import { HeroTile, TILES_AT_ONCE } from '../../content/heroes/hero-tile';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useHeroContent } from '../../content/heroes/use-hero-content';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { InfoTile } from '../../core/kit/tiles/info-tile';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';
import { useProfileStore } from '../../core/profile/profile-store';
import { winRateTone } from '../../players/profile-figures';
import './collection-view.css';

/** The state of the collection. The parent holds it, so that it is kept when another tab is opened. */
export interface CollectionLook {
  /** Null for all sets. */
  set: string | null;
  /** The slug of the hero whose statistics are open. */
  expandedHeroSlug: string | null;
}

interface CollectionViewProps {
  /** The slugs of the owned heroes. */
  owned: readonly string[];
  /**
   * Heroes without games may have no row. If a slug occurred twice, the first row would be used.
   */
  heroStats: readonly HeroStatRow[];
  look: CollectionLook;
  /**
   * Gets the complete new look, not just the changed field, so callers here spread the current one
   * first.
   */
  onLook: (look: CollectionLook) => void;
  /**
   * Allows toggling ownership and adds the collection actions. It also switches the texts to those
   * for the player's own collection.
   */
  isEditable?: boolean;
}

/** The heroes that the player owns in the physical game, with their results. */
export function CollectionView({ owned, heroStats, look, onLook, isEditable = false }: CollectionViewProps) {
  const { isRosterLoaded, hasFailed, retry } = useHeroContent();
  const roster = useCollectibleHeroes();
  // Held here because CollectionActions sets it while the grid of heroes has to react to it.
  const [isSaving, setSaving] = useState(false);
  // Tested before the loading state. Otherwise a failed load without a roster would show the
  // loading line forever, with no way to retry.
  if (hasFailed) return <FailedState onRetry={retry}>Could not load the characters.</FailedState>;
  if (!isRosterLoaded) return <LoadingLine>Loading character data...</LoadingLine>;

  const { expandedHeroSlug } = look;
  // The count in the header is for the whole roster, whichever set is chosen. Choosing a set keeps
  // the open hero in the look, so its figures are open again when its set comes back. Tiles are
  // wanted by their place in the filtered list, so the first TILES_AT_ONCE of each set qualify.
  return (
    <section className="qlmr-collection" aria-label={isEditable ? 'My Characters' : 'Character Collection'}>
      <header>
        <h2>
          {isEditable ? 'My Characters' : 'Character Collection'}{' '}
          <span className="qlmr-badge qlmr-badge--gold">
            {owned.length}/{roster.length}
          </span>
        </h2>
        <p>
          {isEditable
            ? 'Toggle the characters you physically own. Click a character to view info, or expand for your stats.'
            : 'Click a character to view info, or expand for player stats.'}
        </p>
      </header>
      {isEditable && <CollectionActions {...{ roster, isSaving, setSaving }} />}
      <HeroSetChips roster={roster} chosen={look.set} onChoose={(set) => onLook({ ...look, set })} />
      {/* Inert while saving: the answer replaces the selection and would undo changes made meanwhile. */}
      <div className="qlmr-collection__heroes" inert={isSaving}>
        {heroesOfSet(roster, look.set).map((hero, index) => (
          <CollectedHero
            key={hero.slug}
            hero={hero}
            isWanted={index < TILES_AT_ONCE}
            isOwned={owned.includes(hero.slug)}
            stats={heroStats.find(({ slug }) => slug === hero.slug)}
            isOpen={hero.slug === expandedHeroSlug}
            onOpen={(isOpen) => onLook({ ...look, expandedHeroSlug: isOpen ? hero.slug : null })}
            isEditable={isEditable}
          />
        ))}
      </div>
    </section>
  );
}

interface CollectedHeroProps {
  hero: CollectibleHero;
  /**
   * True for the first tiles of the list; it is passed on to HeroTile.
   */
  isWanted: boolean;
  isOwned: boolean;
  /**
   * Undefined if the player has no row for this hero.
   */
  stats: HeroStatRow | undefined;
  /**
   * Says that the look names this hero, whether or not it is owned.
   */
  isOpen: boolean;
  /**
   * Gets the wanted state, not a request to flip it. False clears the open hero in the look.
   */
  onOpen: (isOpen: boolean) => void;
  isEditable: boolean;
}

/**
 * A tile with a strip below it for owned heroes, which opens and closes the figures.
 */
function CollectedHero({
  hero: { slug, name, set },
  isWanted,
  isOwned,
  stats,
  isOpen,
  onOpen,
  isEditable,
}: CollectedHeroProps) {
  const navigate = useNavigate();
  // Both the tile and the Hero Info button lead here. The slug is encoded because it becomes a
  // query value.
  const showHero = () => void navigate(`/encyclopedia?character=${encodeURIComponent(slug)}`);
  const games = stats?.gamesPlayed ?? 0;
  // Ownership can be toggled off while the figures are open. They then disappear together with the
  // strip, but the look still names the hero, so they return if it is toggled on again.
  const isShown = isOpen && isOwned;
  // Being open comes first, so an open hero without games reads "Hide Stats". When closed, 3 games
  // give "View Stats" and 0 give "No Games". The strip can be clicked in each case.
  const label = isOpen ? 'Hide Stats' : games > 0 ? 'View Stats' : 'No Games';
  // Without isEditable the tile gets no toggle handler. With it, the store is looked up at the
  // time of the toggle, so this component doesn't subscribe to it.
  return (
    <div className={isShown ? 'qlmr-collection__open' : undefined}>
      <HeroTile
        slug={slug}
        name={name}
        set={set}
        compact
        isWanted={isWanted}
        owned={isOwned}
        onClick={showHero}
        onToggle={isEditable ? (owns) => useProfileStore.getState().toggleCharacter(slug, owns) : undefined}
      />
      {isOwned && (
        <button
          type="button"
          className="qlmr-collection__strip"
          title={stats ? `${countText(games, 'game')} played` : 'No games yet'}
          aria-label={`${name}: ${label}`}
          aria-expanded={isOpen}
          onClick={() => onOpen(!isOpen)}
        >
          {label}
        </button>
      )}
      {isShown && <HeroFigures slug={slug} name={name} stats={stats} onInfo={showHero} />}
    </div>
  );
}

interface HeroFiguresProps {
  slug: string;
  name: string;
  stats: HeroStatRow | undefined;
  onInfo: () => void;
}

/**
 * Has two forms, a short note for a hero without games and the full figures.
 */
function HeroFigures({ slug, name, stats, onInfo }: HeroFiguresProps) {
  // Built once because both forms end up showing the same button.
  const info = (
    <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onInfo}>
      Hero Info
    </button>
  );
  // Covers a missing row as well as a row with zero games. Below this point stats is defined and
  // gamesPlayed isn't 0, so the percentages have a valid divisor.
  if (!stats || stats.gamesPlayed === 0) {
    return (
      <div className="qlmr-collection__figures">
        <div className="qlmr-collection__hero">
          <HeroPortrait slug={slug} name="" />
          <b>{name}</b> No games played yet {info}
        </div>
      </div>
    );
  }
  const { gamesPlayed, wins, losses, avgDamageDealt } = stats;
  // The text and the bar use different scales for this rate. With 9 wins in 20 games it is 45: the
  // text is red because it is below 50, but the bar is gold because winRateTone gives gold from
  // 45. From 55 on both are green.
  const rate = exactPctOf(wins, gamesPlayed);
  // A missing average is shown as a dash, while missing totals count as 0. An average of 4 reads
  // "4.0", because one decimal is always kept.
  return (
    <div className="qlmr-collection__figures">
      <div className="qlmr-collection__hero">
        <HeroPortrait slug={slug} name="" />
        <b>{name}</b>
        <span>
          {gamesPlayed}G · <span className="qlmr-collection__wins">{wins}W</span> /{' '}
          <span className="qlmr-collection__losses">{losses}L</span>
        </span>
        <b style={{ color: rate >= 50 ? 'var(--green)' : 'var(--red)' }}>{pctText(wins, gamesPlayed)}</b>
        {info}
      </div>
      <WinRateBar percent={rate} color={`var(--${winRateTone(rate)})`} />
      <div className="qlmr-statrow">
        <InfoTile
          label="Avg Dmg"
          value={avgDamageDealt === undefined ? '—' : round1(avgDamageDealt).toFixed(1)}
        />
        <InfoTile label="Total Dmg" value={stats.totalDamageDealt ?? 0} />
        <InfoTile label="Dmg Taken" value={stats.totalDamageReceived ?? 0} />
        <InfoTile label="Healed" value={stats.totalHealed ?? 0} />
        <InfoTile label="Abilities" value={stats.abilitiesActivated ?? 0} />
        <InfoTile label="Cards" value={stats.cardsPlayed ?? 0} />
        <InfoTile label="Sold" value={stats.cardsSold ?? 0} />
        <InfoTile label="Ultimates" value={stats.ultimatesLanded ?? 0} />
      </div>
    </div>
  );
}
