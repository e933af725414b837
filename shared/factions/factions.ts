/*
 * Answers questions about a game's factions for unchecked input. Name, validity and key all rely
 * on `factionsFor`, which gives an empty list for an unknown game, so bad values end as null,
 * false or an empty list.
 */
import { hasOwnKey, ownValue } from '#shared/lib/records';
import { MINIS_FACTIONS, MINIS_GAME_SLUGS, type MinisFaction } from './faction-table';

export function factionsFor(gameType: unknown): readonly MinisFaction[] {
  return ownValue(MINIS_FACTIONS, gameType)?.factions ?? [];
}

export function pickLabelFor(gameType: unknown): string | null {
  return ownValue(MINIS_FACTIONS, gameType)?.pickLabel ?? null;
}

export function hasFactions(gameType: unknown): boolean {
  return factionsFor(gameType).length > 0;
}

export function factionName(gameType: unknown, slug: unknown): string | null {
  return factionsFor(gameType).find((faction) => faction.slug === slug)?.name ?? null;
}

export function isValidFaction(gameType: unknown, slug: unknown): boolean {
  return factionName(gameType, slug) !== null;
}

/** A key that is unique across all games, or null for an invalid faction. */
export function factionKey(gameType: unknown, slug: unknown): string | null {
  // The first test narrows the type for the prefix lookup; the second ensures that `slug` is one
  // of the table's strings. For example, 'SUMMONER_WARS_2E' and 'vanguards' give
  // 'summoner-wars-vanguards'.
  if (!hasOwnKey(MINIS_GAME_SLUGS, gameType) || !isValidFaction(gameType, slug)) return null;
  return `${MINIS_GAME_SLUGS[gameType]}-${slug}`;
}
