import { ALL_HEROES } from '#shared/codex/roster';
import { factionName } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';

const HERO_NAMES: ReadonlyMap<string, string> = new Map(ALL_HEROES.map(({ slug, name }) => [slug, name]));

/** The name of a hero or faction by its slug. */
export function pickName(gameType: GameType, slug: string): string {
  return (hasHeroes(gameType) ? HERO_NAMES.get(slug) : factionName(gameType, slug)) ?? slug;
}
