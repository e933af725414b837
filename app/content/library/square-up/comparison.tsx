/*
 * Lays out two heroes next to each other: portraits, ratings, abilities, matchups and advice
 * against them. Each part is rendered once per entry of SIDES, which keeps side a before side b
 * throughout. The parts that depend on strategy data disappear when a hero has none. Nothing is
 * stored here; the output depends only on the two heroes passed in.
 */
import { ownValue } from '#shared/lib/records';
import { Panel } from '../../../core/kit/layout/panel';
import { HUES } from '../../heroes/hues';
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import { ToneBadge } from '../../heroes/tone-badge';
import { type BySide, SIDE_PANELS, SIDES, type Side } from '../sides';
import { AbilityColumn } from './ability-column';
import type { ComparisonHero } from './comparison-hero';
import { Ratings } from './ratings';
import './comparison.css';

/**
 * An archetype that isn't listed still gets a badge with its text; only the colour comes from
 * here.
 */
const ARCHETYPE_BADGES: Readonly<Record<string, string>> = {
  'All-In': HUES.red,
  'Slow Burn': HUES.purple,
  'Full Board': HUES.green,
  'Buh Bye': HUES.orange,
  'Iron Dial': HUES.blue,
};

/** Compares two heroes. Both may be the same. */
export function Comparison({ heroes }: { heroes: BySide<ComparisonHero> }) {
  // Ratings appear as soon as one hero has them, and the other side then shows empty bars. The
  // keys are the sides and not the hero ids, because the same hero on both sides would give two
  // equal keys.
  return (
    <>
      <div className="qlmr-compared__heroes">
        {SIDES.map((side) => {
          const { id, name, archetype } = heroes[side];
          return (
            <div key={side} className="qlmr-compared__hero" data-side={side}>
              <HeroPortrait slug={id} name={name} />
              <h2>{name}</h2>
              {archetype && <ToneBadge tone={ownValue(ARCHETYPE_BADGES, archetype)}>{archetype}</ToneBadge>}
            </div>
          );
        })}
        <span className="qlmr-compared__versus">VS</span>
      </div>
      {(heroes.a.ratings || heroes.b.ratings) && (
        <Panel title="Ratings" accent="library">
          <Ratings heroes={heroes} />
        </Panel>
      )}
      <Panel title="Abilities" accent="library">
        <div className="qlmr-compared__columns">
          {SIDES.map((side) => (
            <AbilityColumn key={side} side={side} hero={heroes[side]} />
          ))}
        </div>
      </Panel>
      <div className="qlmr-compared__columns">
        {SIDES.map((side) => (
          <Matchups key={side} side={side} hero={heroes[side]} />
        ))}
      </div>
      <div className="qlmr-compared__columns">
        {SIDES.map((side) => (
          <CounterPlay key={side} side={side} hero={heroes[side]} />
        ))}
      </div>
    </>
  );
}

interface SideProps {
  side: Side;
  hero: ComparisonHero;
}

/**
 * Without matchups it returns undefined and React renders nothing. Strong and weak are checked
 * separately, so a hero with only one of them gets a panel with a single line. The accent comes
 * from the side, so it differs between the two panels even for the same hero.
 */
function Matchups({ side, hero: { name, matchups } }: SideProps) {
  return (
    matchups && (
      <Panel title={`${name} Matchups`} accent={SIDE_PANELS[side]} contentClassName="qlmr-compared__text">
        {matchups.strong && (
          <p>
            <b className="is-strong">Strong:</b> {matchups.strong}
          </p>
        )}
        {matchups.weak && (
          <p>
            <b className="is-weak">Weak:</b> {matchups.weak}
          </p>
        )}
      </Panel>
    )
  );
}

/**
 * The default covers heroes without strategy data.
 */
function CounterPlay({ side, hero: { name, counter_play = [] } }: SideProps) {
  // The comparison yields false for an empty list. A bare length would yield 0, which React prints
  // as text.
  return (
    counter_play.length > 0 && (
      <Panel
        title={`How to Counter ${name}`}
        accent={SIDE_PANELS[side]}
        contentClassName="qlmr-compared__text"
      >
        {counter_play.map((paragraph) => (
          <p key={paragraph}>{paragraph}</p>
        ))}
      </Panel>
    )
  );
}
