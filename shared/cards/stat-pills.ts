/*
 * Picks the numbers of a card that are worth showing beside it, as labelled pills. A table holds
 * one function per game, which lists its pills in display order without caring about gaps;
 * statPills then drops those whose value is empty.
 */
import type { GameType } from '#shared/games/game-types';
import { isRecord, ownValue, type UnknownRecord } from '#shared/lib/records';
import { cardFieldText, pipCount } from './card-fields';

const LORE_PIPS_MAX = 6;

export interface StatPill {
  label: string;
  value: string;
  kind: string;
  /** The number of pips beside the value. */
  pips: number;
}

function pill(label: string, value: unknown, kind: string, pips = 0): StatPill {
  return { label, value: cardFieldText(value), kind, pips };
}

function powerAndToughness(card: UnknownRecord): string {
  const power = cardFieldText(card.power);
  const toughness = cardFieldText(card.toughness);
  // Both values are needed, or the result is "" and the pill disappears. A power of 0 is the text
  // "0" here, which counts as true, so 0/4 is shown.
  return power && toughness && `${power}/${toughness}`;
}

function isLeader(card: UnknownRecord): boolean {
  return cardFieldText(card.type).toLowerCase().includes('leader');
}

/**
 * Partial, because a game without an entry, such as POKEMON_TCG, simply has no pills.
 */
const PILLS: Partial<Record<GameType, (card: UnknownRecord) => StatPill[]>> = {
  YU_GI_OH: (card) => [
    pill('ATK', card.atk, 'atk'),
    pill('DEF', card.def, 'def'),
    pill('Lv', card.level, 'level'),
  ],
  LORCANA: (card) => [
    pill('Lore', card.lore, 'lore', pipCount(card.lore, LORE_PIPS_MAX)),
    pill('Str', card.strength, 'strength'),
    pill('Will', card.willpower, 'willpower'),
  ],
  // The same cost field means life on a leader and DON!! on other cards, so a leader with cost 5
  // shows "Life 5".
  ONE_PIECE_TCG: (card) => [
    pill('Power', card.power, 'power'),
    pill('Counter', card.counter, 'counter'),
    pill(isLeader(card) ? 'Life' : 'DON!!', card.cost, 'cost'),
  ],
  RIFTBOUND: (card) => [
    pill('Might', card.might, 'might'),
    pill('Power', card.power, 'power'),
    pill('Energy', card.cost, 'energy'),
  ],
  MTG: (card) => [pill('P/T', powerAndToughness(card), 'power')],
};

/** The numbers of the card that are known. */
export function statPills(card: unknown, game: unknown): StatPill[] {
  // Anything but a record and a game name gives an empty list. Only the case of the name is
  // adapted, so "lorcana" finds LORCANA.
  if (!isRecord(card) || typeof game !== 'string') return [];
  const pills = ownValue(PILLS, game.toUpperCase())?.(card) ?? [];
  return pills.filter(({ value }) => value !== '');
}
