import { useLocation } from 'react-router';

/** Whether the path is one of these or lies under one. */
export function isWithin(path: string, roots: readonly string[]): boolean {
  return roots.some((root) => path === root || path.startsWith(`${root}/`));
}

const HUB_PATHS = ['/store', '/organizer', '/tournament/organize'];

const hubOf = (path: string) => HUB_PATHS.find((hub) => isWithin(path, [hub])) ?? '';

/** The consoles of shops and organizers need the whole width, so the right rail makes way for them. */
export const isHubPath = (path: string): boolean => hubOf(path) !== '';

export const useIsHubPath = (): boolean => isHubPath(useLocation().pathname);

/** Which of the consoles the player is in, or "". What was answered in one is asked again in the next. */
export const useHub = (): string => hubOf(useLocation().pathname);
