import { ALL_HEROES } from '#shared/codex/roster';
import { isValidFaction } from '#shared/factions/factions';
import { hasHeroes } from '#shared/games/has-heroes';
import { listOf } from '#shared/lib/lists';
import { Refusal } from '../core/refusal';
import type { Tournament } from './tournament';

const ROSTER_MAX = 8;

/** An error if the player would have no hero left after the bans, else null. */
export function rosterProblem({ format }: Tournament, roster: readonly string[]): string | null {
  if (format.heroRule === 'open' || roster.length > format.ban) return null;
  return format.ban === 0
    ? 'Choose at least one hero.'
    : `Choose more than ${format.ban}: so many heroes are banned from each roster.`;
}

/** True if the tournament's game has this hero or, in games without heroes, this faction. */
export function isKnownHero({ gameType }: Tournament, hero: string): boolean {
  return hasHeroes(gameType) ? ALL_HEROES.some(({ slug }) => slug === hero) : isValidFaction(gameType, hero);
}

/**
 * Reads a player's heroes or factions, or refuses them. A hero that was banned after the sign-up can stay in the roster
 * until the player replaces it.
 */
export function readRoster(tournament: Tournament, value: unknown, before: readonly string[] = []): string[] {
  const { banList } = tournament;
  const wanted = listOf(Array.isArray(value) ? value : []).filter((hero) => typeof hero === 'string');
  const roster = [...new Set(wanted)].filter((hero) => isKnownHero(tournament, hero)).slice(0, ROSTER_MAX);
  if (roster.some((hero) => banList.characters.includes(hero) && !before.includes(hero))) {
    throw new Refusal(400, 'One of these heroes is banned in this tournament.');
  }
  const problem = rosterProblem(tournament, roster);
  if (problem) throw new Refusal(400, problem);
  return roster;
}
