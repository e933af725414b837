import type { TcgCard } from '#shared/api/cards';

/** Reduces a card to the fields that the lookup stores. The others are large and would fill the storage. */
export function normalizeCatalogCard(card: TcgCard): TcgCard {
  const { id, name, set, image, orientation, number, text, type, rarity, cost, colors, subtypes } = card;
  const { attribute, level, atk, def, power, toughness, artist, scryfallImage } = card;
  const kept = { id, name, set, image, orientation, number, text, type, rarity, cost, colors, subtypes };
  return { ...kept, attribute, level, atk, def, power, toughness, artist, scryfallImage };
}
