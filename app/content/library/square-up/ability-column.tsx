/*
 * Lists the abilities of one hero as cards, followed by the ultimate if there is one. The cards
 * come from the hero's own data; odds and tips are added from the strategy data by matching names.
 * A hero without abilities gets a sentence instead.
 */
import type { HeroAbility } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { HUES } from '../../heroes/hues';
import { ToneBadge } from '../../heroes/tone-badge';
import { diceText, noAbilitiesText } from '../hero-texts';
import type { Side } from '../sides';
import type { ComparedAbility, ComparisonHero } from './comparison-hero';
import './ability-column.css';

/**
 * Supplies only the colour. An ability of a type that isn't listed still shows its type as text.
 */
const ABILITY_TYPE_BADGES: Readonly<Record<string, string>> = {
  offensive: HUES.red,
  defensive: HUES.blue,
  passive: HUES.amber,
  undefendable: HUES.orange,
  'status-inflict': HUES.purple,
  utility: HUES.green,
  heal: HUES.emerald,
};

/** The abilities of a hero with the required dice and their probability. */
export function AbilityColumn({ side, hero }: { side: Side; hero: ComparisonHero }) {
  // The strategy data may be missing, and the empty default lets the search for advice below
  // simply find nothing.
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
          <ToneBadge tone={HUES.yellow}>ultimate</ToneBadge>
          <h3>{ultimate.name}</h3>
        </article>
      )}
    </div>
  );
}

/**
 * The list is optional in ComparisonHero, so undefined has to be removed before taking the type of
 * an entry.
 */
type Advice = NonNullable<ComparisonHero['arkivane_abilities']>[number];

function Ability({ ability, advice }: { ability: ComparedAbility; advice?: Advice }) {
  const { name, type, activation_requirements } = ability;
  // Only the first requirement is shown. For an empty list it is undefined and the dice line is
  // left out.
  const [requirement] = activation_requirements;
  return (
    <article className="qlmr-abilities__card">
      <ToneBadge tone={ownValue(ABILITY_TYPE_BADGES, type)}>{type}</ToneBadge>
      <h3>{name}</h3>
      {advice?.prob && <span className="qlmr-abilities__odds">{advice.prob}</span>}
      {requirement && <p className="qlmr-abilities__dice">{requirementText(requirement)}</p>}
      {advice?.description && <p className="qlmr-abilities__advice">{advice.description}</p>}
    </article>
  );
}

/**
 * Three fists, one boot and damage 4 give "3x fist + 1x boot → 4 dmg". Without damage, or with 0,
 * the arrow is dropped too.
 */
function requirementText({ dice, damage }: HeroAbility['activationRequirements'][number]): string {
  return damage ? `${diceText(dice)} → ${damage} dmg` : diceText(dice);
}

/**
 * The two sources may write a name in different case, such as "Jab" and "JAB". Other differences,
 * even a space, prevent a match.
 */
function isSameName(a: string, b: string): boolean {
  return a.toLowerCase() === b.toLowerCase();
}
