import type { GameType } from '#shared/games/game-types';

/** The route of a section in a game's rulebook. */
export function sectionRoute(game: string, section: string): string {
  return `#/rules?${new URLSearchParams({ game, section })}`;
}

/**
 * Converts a link in a rulebook, such as "#setup" or "/rules?section=setup", into the route of the section. Null if it
 * doesn't link to one.
 */
export function sectionHref(href: string, gameType: GameType): string | null {
  const [, fragment, query] = /^(?:#([^/].*)|#?\/rules\?(.+))$/.exec(href) ?? [];
  const named = new URLSearchParams(fragment ? `section=${fragment}` : query);
  const section = named.get('section');
  return section && sectionRoute(named.get('game') ?? gameType, section);
}
