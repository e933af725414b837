import { useLocation } from 'react-router';

/** Whether the path is one of these or lies under one. */
export function isWithin(path: string, roots: readonly string[]): boolean {
  return roots.some((root) => path === root || path.startsWith(`${root}/`));
}

const HUB_PATHS = ['/store', '/organizer', '/tournament/organize'];

/** The consoles of shops and organizers need the whole width, so the right rail makes way for them. */
export function isHubPath(path: string): boolean {
  return isWithin(path, HUB_PATHS);
}

/** Which of the consoles the player is in, or "". What was answered in one is asked again in the next. */
export function useHub(): string {
  const { pathname } = useLocation();
  return HUB_PATHS.find((hub) => isWithin(pathname, [hub])) ?? '';
}

export function useIsHubPath(): boolean {
  return useHub() !== '';
}
