import type { TcgCard } from '#shared/api/cards';

/** What the lookup keeps of a card. All that only some games tell would fill the storage. */
export function normalizeCatalogCard(card: TcgCard): TcgCard {
  const { id, name, set, image, orientation, number, text, type, rarity, cost, colors, subtypes } = card;
  const { attribute, level, atk, def, power, toughness, artist, scryfallImage } = card;
  const kept = { id, name, set, image, orientation, number, text, type, rarity, cost, colors, subtypes };
  return { ...kept, attribute, level, atk, def, power, toughness, artist, scryfallImage };
}
