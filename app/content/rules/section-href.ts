import type { GameType } from '#shared/games/game-types';

/** Where a section of a game's rulebook opens in the client. */
export function sectionRoute(game: string, section: string): string {
  return `#/rules?${new URLSearchParams({ game, section })}`;
}

/**
 * The route of the section that a link in a rulebook names, as "#setup" or "/rules?section=setup"; null when it names
 * none.
 */
export function sectionHref(href: string, gameType: GameType): string | null {
  const [, fragment, query] = /^(?:#([^/].*)|#?\/rules\?(.+))$/.exec(href) ?? [];
  const named = new URLSearchParams(fragment ? `section=${fragment}` : query);
  const section = named.get('section');
  return section && sectionRoute(named.get('game') ?? gameType, section);
}
