/*
 * Turns a raw Pokémon card record into the model from which a card without an image is drawn.
 * Small readers each take one field of unknown shape and return texts, pips or tokens, leaving out
 * entries that have nothing to show. pokemonCardModel collects their results, gives up with null
 * if all are empty, and otherwise derives the flags and tile texts from them.
 */
import type { UnknownRecord } from '#shared/lib/records';
import { cardFieldText, cardRecords, cardTexts, pipCount } from './card-fields';
import { type EnergyPip, energyPip } from './pips';
import { pokemonTextTokens, type TextToken } from './text-tokens';

/**
 * These limits keep a faulty record from filling the card with pips.
 */
const COST_PIPS_MAX = 12;
const RETREAT_PIPS_MAX = 8;

export interface PokemonAbility {
  label: string;
  name: string;
  text: TextToken[];
}

export interface PokemonAttack {
  cost: EnergyPip[];
  name: string;
  damage: string;
  text: TextToken[];
}

/** A weakness or resistance: the energy and the modifier. */
export interface TypedValue {
  pip: EnergyPip;
  value: string;
}

export interface PokemonCardModel {
  kind: 'pokemon';
  stage: string;
  evolvesFrom: string;
  hp: string;
  regulationMark: string;
  abilities: PokemonAbility[];
  attacks: PokemonAttack[];
  rules: TextToken[][];
  /** True for trainers and energies, which have no other content than their rules. */
  rulesAreBody: boolean;
  weaknesses: TypedValue[];
  resistances: TypedValue[];
  retreat: EnergyPip[];
  hasBody: boolean;
  /** Shown on small tiles. */
  tileStats: string[];
}

/**
 * A symbol that is no known energy still yields a pip, marked as not known, so the cost keeps its
 * length up to the limit.
 */
export function costPips(cost: unknown): EnergyPip[] {
  return cardTexts(cost).slice(0, COST_PIPS_MAX).map(energyPip);
}

/**
 * The retreat cost is only a number, so it is drawn as that many colourless pips: 2 gives two of
 * them.
 */
export function retreatPips(retreat: unknown): EnergyPip[] {
  return Array.from({ length: pipCount(retreat, RETREAT_PIPS_MAX) }, () => energyPip('Colorless'));
}

/**
 * An entry needs a type, since the pip is made from it. An empty value is kept, and then the pip
 * stands alone.
 */
export function typedValues(values: unknown): TypedValue[] {
  return cardRecords(values)
    .map((entry) => ({ type: cardFieldText(entry.type), value: cardFieldText(entry.value) }))
    .filter(({ type }) => type !== '')
    .map(({ type, value }) => ({ pip: energyPip(type), value }));
}

/**
 * An ability without a name stays if it has text. Attacks are stricter: without a name they are
 * dropped, whatever else they hold.
 */
function abilitiesOf(card: UnknownRecord): PokemonAbility[] {
  return cardRecords(card.abilities)
    .map((ability) => ({
      label: cardFieldText(ability.type) || 'Ability',
      name: cardFieldText(ability.name),
      text: pokemonTextTokens(ability.text),
    }))
    .filter(({ name, text }) => name !== '' || text.length > 0);
}

function attacksOf(card: UnknownRecord): PokemonAttack[] {
  return cardRecords(card.attacks)
    .map((attack) => ({
      cost: costPips(attack.cost),
      name: cardFieldText(attack.name),
      damage: cardFieldText(attack.damage),
      text: pokemonTextTokens(attack.text),
    }))
    .filter(({ name }) => name !== '');
}

/** The content of a card without an image, or null if the record has none. */
export function pokemonCardModel(card: UnknownRecord): PokemonCardModel | null {
  const content = {
    stage: cardFieldText(card.stage),
    evolvesFrom: cardFieldText(card.evolvesFrom),
    hp: cardFieldText(card.hp),
    regulationMark: cardFieldText(card.regulationMark),
    abilities: abilitiesOf(card),
    attacks: attacksOf(card),
    rules: cardTexts(card.rules).map(pokemonTextTokens),
    weaknesses: typedValues(card.weaknesses),
    resistances: typedValues(card.resistances),
    retreat: retreatPips(card.retreat),
  };
  // Works for all fields alike because each is a string or an array, and both have a length. A
  // field of another type, such as a number or flag, would break this test, so derived values are
  // added only below it.
  if (Object.values(content).every(({ length }) => length === 0)) return null;

  const { hp, stage, abilities, attacks, rules } = content;
  // In lower case, "pok" matches "Pokemon" with or without the accent. A card with no type is not
  // treated as a trainer or energy.
  const type = cardFieldText(card.type).toLowerCase();
  return {
    kind: 'pokemon',
    ...content,
    rulesAreBody: type !== '' && !type.includes('pok'),
    hasBody: abilities.length + attacks.length + rules.length > 0,
    tileStats: [hp && `HP ${hp}`, stage].filter(Boolean),
  };
}
