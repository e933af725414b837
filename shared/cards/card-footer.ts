import { isRecord, ownValue } from '#shared/lib/records';
import { cardFieldText } from './card-fields';

/** The last matching name wins: "ultra rare" also contains "rare". */
export const RARITY_COLORS: Readonly<Record<string, string>> = {
  common: '#9AA0A6',
  uncommon: '#43A047',
  rare: '#1E88E5',
  'double rare': '#26A69A',
  'illustration rare': '#EC7FB6',
  'special illustration rare': '#F06292',
  'hyper rare': '#FFB300',
  epic: '#AB47BC',
  super: '#AB47BC',
  ultra: '#AB47BC',
  mythic: '#E4572E',
  legend: '#FBC02D',
  secret: '#FBC02D',
  leader: '#FBC02D',
  enchanted: '#FBC02D',
};

export const RARITY_DEFAULT_COLOR = '#78909C';

export function rarityColor(rarity: unknown): string {
  const text = cardFieldText(rarity).toLowerCase();
  const partOfText = Object.keys(RARITY_COLORS).findLast((name) => text.includes(name));
  return ownValue(RARITY_COLORS, text) ?? ownValue(RARITY_COLORS, partOfText) ?? RARITY_DEFAULT_COLOR;
}

/** The set and number of the card. The set "all" is omitted, because it is no real set. */
export function cardSetLine(card: unknown): string {
  const { set, number } = isRecord(card) ? card : {};
  const setName = cardFieldText(set).replace(/^all$/i, '');
  return [setName, cardFieldText(number)].filter(Boolean).join(' · ');
}
