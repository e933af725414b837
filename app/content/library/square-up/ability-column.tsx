import type { HeroAbility } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { HueBadge } from '../../heroes/hue-badge';
import type { Hue } from '../../heroes/hues';
import { diceText, noAbilitiesText } from '../hero-texts';
import type { Side } from '../sides';
import type { ComparedAbility, ComparisonHero } from './comparison-hero';
import './ability-column.css';

const ABILITY_TYPE_BADGES: Readonly<Record<string, Hue>> = {
  offensive: 'red',
  defensive: 'blue',
  passive: 'amber',
  undefendable: 'orange',
  'status-inflict': 'purple',
  utility: 'green',
  heal: 'emerald',
};

/** All that a hero can do, with what it takes and how often it comes. */
export function AbilityColumn({ side, hero }: { side: Side; hero: ComparisonHero }) {
  const { name, abilities, ultimate, arkivane_abilities = [] } = hero;
  return (
    <div className="qlmr-abilities" data-side={side}>
      {abilities.length === 0 && <p>{noAbilitiesText(name)}</p>}
      {abilities.map((ability) => (
        <Ability
          key={`${ability.slot} ${ability.name}`}
          ability={ability}
          advice={arkivane_abilities.find((entry) => isSameName(entry.name, ability.name))}
        />
      ))}
      {ultimate && (
        <article className="qlmr-abilities__card qlmr-abilities__card--ultimate">
          <HueBadge hue="yellow">ultimate</HueBadge>
          <h3>{ultimate.name}</h3>
        </article>
      )}
    </div>
  );
}

type Advice = NonNullable<ComparisonHero['arkivane_abilities']>[number];

function Ability({ ability, advice }: { ability: ComparedAbility; advice?: Advice }) {
  const { name, type, activation_requirements } = ability;
  const [requirement] = activation_requirements;
  return (
    <article className="qlmr-abilities__card">
      <HueBadge hue={ownValue(ABILITY_TYPE_BADGES, type)}>{type}</HueBadge>
      <h3>{name}</h3>
      {advice?.prob && <span className="qlmr-abilities__odds">{advice.prob}</span>}
      {requirement && <p className="qlmr-abilities__dice">{requirementText(requirement)}</p>}
      {advice?.description && <p className="qlmr-abilities__advice">{advice.description}</p>}
    </article>
  );
}

function requirementText({ dice, damage }: HeroAbility['activationRequirements'][number]): string {
  return damage ? `${diceText(dice)} → ${damage} dmg` : diceText(dice);
}

function isSameName(a: string, b: string): boolean {
  return a.toLowerCase() === b.toLowerCase();
}
