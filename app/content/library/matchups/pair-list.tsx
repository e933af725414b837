/*
 * Shows a titled list of hero pairs, each as a button that hands its two slugs to `onPick`. The
 * rows look both heroes up in the hero list, and an empty list shows a hint instead.
 */
import { Panel } from '../../../core/kit/layout/panel';
import { listedHero } from '../../heroes/hero-list';
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import { type BySide, SIDES } from '../sides';
import type { Matchup } from './popular-matchups';
import './pair-list.css';

interface PairListProps {
  title: string;
  pairs: readonly Matchup[];
  onPick: (slugs: BySide<string>) => void;
}

/**
 * The joined slugs serve as the key of a row, such as `ninja pyromancer`, so `pairs` must not
 * contain the same pair twice in the same order.
 */
export function PairList({ title, pairs, onPick }: PairListProps) {
  return (
    <Panel title={title} accent="library">
      {pairs.map((pair) => (
        <MatchupPairRow key={pair.join(' ')} pair={pair} onPick={onPick} />
      ))}
      {pairs.length === 0 && <p>No recent matchups yet. Select two characters above to get started.</p>}
    </Panel>
  );
}

interface MatchupPairRowProps {
  pair: Matchup;
  onPick: (slugs: BySide<string>) => void;
}

/** A button that compares two heroes. Renders nothing if one of them is unknown. */
function MatchupPairRow({ pair: [a, b], onPick }: MatchupPairRowProps) {
  const heroes = { a: listedHero(a), b: listedHero(b) };
  if (!heroes.a || !heroes.b) return null;
  return (
    <button type="button" className="qlmr-pair" onClick={() => onPick({ a, b })}>
      {SIDES.map((side) => {
        // Both heroes exist here, but the check above narrows `heroes.a` and `heroes.b`, not
        // `heroes[side]`, so the types need another test.
        const hero = heroes[side];
        return (
          hero && (
            <span key={side} className="qlmr-pair__hero" data-side={side}>
              <HeroPortrait slug={hero.slug} name={hero.name} variant="mask" />
              <span aria-hidden="true">{hero.name}</span>
            </span>
          )
        );
      })}
      <span className="qlmr-pair__versus">VS</span>
    </button>
  );
}
