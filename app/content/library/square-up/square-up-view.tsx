/*
 * Lets the player choose two heroes and compares them. The view keeps only the two chosen slugs;
 * the heroes themselves are derived from the content store on each side, so they follow when that
 * content is read again. The comparison appears once both sides have yielded a hero, and until
 * then a hint takes its place.
 */
import { useMemo, useState } from 'react';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { SectionHeading } from '../../../core/kit/layout/section-heading';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { HeroPicker } from '../../heroes/hero-picker';
import { useHeroContent } from '../../heroes/use-hero-content';
import { type BySide, SIDES } from '../sides';
import { Comparison } from './comparison';
import { toComparisonHero } from './comparison-hero';
import './square-up-view.css';

const LABELS: BySide<string> = { a: 'Character 1', b: 'Character 2' };

export function SquareUpView() {
  const roster = useHeroContentStore((store) => store.roster);
  const { isRosterLoaded, hasFailed, retry } = useHeroContent();
  // Null means that nothing is chosen on that side. Both sides share one object, so a pick copies
  // the other side's slug along.
  const [slugs, setSlugs] = useState<BySide<string | null>>({ a: null, b: null });
  // These hooks stand above the early return for an empty roster, because React needs the same
  // hooks in the same order on each render.
  const a = useComparisonHero(slugs.a);
  const b = useComparisonHero(slugs.b);

  const heading = (
    <SectionHeading tone="teal" size="lg">
      Square Up
    </SectionHeading>
  );
  // An empty roster counts as a missing pack only after loading has ended. Before that the pickers
  // are shown, with no heroes in them yet.
  if (isRosterLoaded && roster.length === 0) {
    const install = (
      <GoButton className="qlmr-btn qlmr-btn--primary" to="/game-library">
        Install a game pack
      </GoButton>
    );
    return (
      <div className="qlmr-page" data-pillar="library">
        {heading}
        <EmptyState icon="+" action={install}>
          Install the Dice Throne pack to compare heroes head-to-head
        </EmptyState>
      </div>
    );
  }
  return (
    <div className="qlmr-page" data-pillar="library">
      {heading}
      {hasFailed && <FailedState onRetry={retry}>The hero pack couldn’t be read.</FailedState>}
      <div className="qlmr-square-up__pickers">
        {SIDES.map((side) => (
          <section key={side} data-side={side} aria-label={LABELS[side]}>
            <h2>{LABELS[side]}</h2>
            <HeroPicker
              label={LABELS[side]}
              heroes={roster}
              chosen={slugs[side]}
              onPick={(slug) => setSlugs({ ...slugs, [side]: slug })}
            />
          </section>
        ))}
      </div>
      {a && b ? (
        <Comparison heroes={{ a, b }} />
      ) : (
        <EmptyState>
          Select two characters above to compare their abilities, ratings, and matchup data.
        </EmptyState>
      )}
    </div>
  );
}

/**
 * Derives the hero again only when the slug or one of the two store values changes, so picking a
 * hero on one side doesn't recompute the other.
 */
function useComparisonHero(slug: string | null) {
  const characters = useHeroContentStore((store) => store.characters);
  const arkivane = useHeroContentStore((store) => store.arkivane);
  return useMemo(() => toComparisonHero(slug, characters, arkivane), [slug, characters, arkivane]);
}
