/*
 * Renders two hero records side by side as a stack of panels: three headline figures, one advice
 * panel per side, the dice faces and the abilities. The records arrive through `heroes`, while the
 * difficulty is looked up in the hero list and the advice in the content store. Values for the two
 * sides are built with `bothSides`, and `OTHER_SIDE` gives each side its opponent.
 */
import type { HeroRecord } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { Panel } from '../../../core/kit/layout/panel';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { listedHero } from '../../heroes/hero-list';
import { type BySide, bothSides, OTHER_SIDE, SIDES } from '../sides';
import { AbilityComparison } from './ability-comparison';
import { ARCHETYPE_DESCRIPTIONS } from './archetype-descriptions';
import { ArchetypePill } from './archetype-pill';
import { DiceFaces } from './dice-faces';
import { difficultyColor, difficultyLabel } from './difficulty';
import { MatchupAdvicePanel } from './matchup-advice-panel';
import { StatCompare } from './stat-compare';
import './matchup-comparison.css';

/** Compares all data of the two heroes. */
export function MatchupComparison({ heroes }: { heroes: BySide<HeroRecord> }) {
  // Without `arkivane` the advice panels get no matchups, and the other panels still render. The
  // fallback stays outside the selector, because a new `{}` made inside it would look like a
  // changed value on each call.
  const arkivane = useHeroContentStore((store) => store.arkivane) ?? {};
  return (
    <>
      <Panel title="Head-to-Head Comparison" accent="library">
        <div className="qlmr-matchup__stats">
          <StatCompare
            label="Starting HP"
            values={bothSides((side) => {
              // The comparison is strict: with 50 against 45 only the 50 is highlighted, and with
              // equal health neither side is.
              const value = heroes[side].startingHealth;
              return { value, isHighlighted: value > heroes[OTHER_SIDE[side]].startingHealth };
            })}
          />
          <StatCompare
            label="Difficulty"
            values={bothSides((side) => {
              // A hero that isn't in the list has no difficulty. The figure then reads `?/6`, and
              // both helpers have to accept undefined.
              const difficulty = listedHero(heroes[side].id)?.difficulty;
              return {
                value: `${difficulty ?? '?'}/6`,
                subLabel: difficultyLabel(difficulty),
                color: difficultyColor(difficulty),
              };
            })}
          />
          <StatCompare
            label="Archetype"
            values={bothSides((side) => ({ value: <ArchetypePill archetype={heroes[side].archetype} /> }))}
          />
        </div>
        <ArchetypeDynamic archetypes={[heroes.a.archetype, heroes.b.archetype]} />
      </Panel>
      <div className="qlmr-matchup__advice">
        {SIDES.map((side) => (
          <MatchupAdvicePanel
            key={side}
            side={side}
            hero={heroes[side]}
            opponent={heroes[OTHER_SIDE[side]]}
            matchups={ownValue(arkivane, heroes[side].id)?.matchups}
          />
        ))}
      </div>
      <Panel title="Dice Face Comparison" accent="library">
        <DiceFaces heroes={heroes} />
      </Panel>
      <Panel title="Ability Comparison" accent="library">
        <AbilityComparison heroes={heroes} />
      </Panel>
    </>
  );
}

/** How the archetypes of the two heroes influence each other. */
function ArchetypeDynamic({ archetypes }: { archetypes: readonly [string, string] }) {
  const [a, b] = archetypes;
  // Equal archetypes would repeat one paragraph and its React key, so the block needs two
  // different, non-empty ones.
  if (!a || !b || a === b) return null;
  return (
    <div className="qlmr-matchup__dynamic">
      <h3>Archetype Dynamic</h3>
      {archetypes.map((archetype) => (
        <p key={archetype}>
          <b>{archetype}:</b> {ownValue(ARCHETYPE_DESCRIPTIONS, archetype)}
        </p>
      ))}
    </div>
  );
}
