import { ALL_HEROES } from '#shared/codex/roster';
import { isValidFaction } from '#shared/factions/factions';
import { hasHeroes } from '#shared/games/has-heroes';
import { listOf } from '#shared/lib/lists';
import { Refusal } from '../core/refusal';
import type { Tournament } from './tournament';

const ROSTER_MAX = 8;

/** Why somebody with these heroes would have none left to play; null when all is well. */
export function rosterProblem({ format }: Tournament, roster: readonly string[]): string | null {
  if (format.heroRule === 'open' || roster.length > format.ban) return null;
  return format.ban === 0
    ? 'Choose at least one hero.'
    : `Choose more than ${format.ban}: so many heroes are banned from each roster.`;
}

/** Whether players of the tournament's game can choose it: a hero or, in other games, a faction. */
export function isKnownHero({ gameType }: Tournament, hero: string): boolean {
  return hasHeroes(gameType) ? ALL_HEROES.some(({ slug }) => slug === hero) : isValidFaction(gameType, hero);
}

/**
 * The heroes or factions that a player brings, or why they can't. What was banned after they signed up with it can stay
 * until they swap it.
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
