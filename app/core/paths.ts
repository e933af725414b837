import { useLocation } from 'react-router';

/** Whether the path is one of the roots or below one. */
export function isWithin(path: string, roots: readonly string[]): boolean {
  return roots.some((root) => path === root || path.startsWith(`${root}/`));
}

const HUB_PATHS = ['/store', '/organizer', '/tournament/organize'];

/**
 * Whether the path belongs to a hub for shops or organizers. These need the full width, so the right rail is hidden.
 */
export const isHubPath = (path: string): boolean => isWithin(path, HUB_PATHS);

export const useIsHubPath = (): boolean => isHubPath(useLocation().pathname);
