import { useLocation } from 'react-router';

/** Whether the path is one of these or lies under one. */
export function isWithin(path: string, roots: readonly string[]): boolean {
  return roots.some((root) => path === root || path.startsWith(`${root}/`));
}

const HUB_PATHS = ['/store', '/organizer', '/tournament/organize'];

/** The consoles of shops and organizers need the whole width, so the right rail makes way for them. */
export const isHubPath = (path: string): boolean => isWithin(path, HUB_PATHS);

export const useIsHubPath = (): boolean => isHubPath(useLocation().pathname);
