import { ALL_HEROES } from '#shared/codex/roster';
import { factionName } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';

const HERO_NAMES: ReadonlyMap<string, string> = new Map(ALL_HEROES.map(({ slug, name }) => [slug, name]));

/** The name of the hero or faction that a player plays. */
export function pickName(gameType: GameType, slug: string): string {
  return (gameType === 'DICE_THRONE' ? HERO_NAMES.get(slug) : factionName(gameType, slug)) ?? slug;
}
