import type { NavItem } from '#shared/navigation/nav-table';
import { isWithin } from '../../../core/paths';

const HOME_NAV_PATHS = ['/matchmaking', '/lobbies'];
const SOCIAL_NAV_PATHS = ['/community', '/lfg', '/chat'];

/** Screens that belong to a navigation item although their path isn't below the item's own. */
const ADOPTED_PATHS: readonly { key: string; paths: readonly string[] }[] = [
  { key: 'home', paths: HOME_NAV_PATHS },
  { key: 'social-hub', paths: SOCIAL_NAV_PATHS },
  { key: 'events', paths: ['/tournament'] },
];

function segmentsOf(path: string): string[] {
  return path.split('/').filter(Boolean);
}

/** How well an item's path matches the current one: the higher, the more specific. 0 means no match. */
function closeness(itemPath: string, path: string): number {
  if (itemPath === path) return Number.POSITIVE_INFINITY;
  const segments = segmentsOf(itemPath);
  const shown = segmentsOf(path);
  if (segments.length === 0) return 0;
  if (segments.every((segment, index) => segment === shown[index])) return segments.length;
  return segments[0] === shown[0] ? 0.5 : 0;
}

/** The key of the navigation item for the current path, or null if there is none. */
export function activeNavKey(path: string, items: readonly Pick<NavItem, 'key' | 'href'>[]): string | null {
  const adopter = ADOPTED_PATHS.find(({ paths }) => isWithin(path, paths));
  if (adopter) return items.some(({ key }) => key === adopter.key) ? adopter.key : null;

  let closest: { key: string | null; score: number } = { key: null, score: 0 };
  for (const { key, href } of items) {
    const score = href.app === null ? 0 : closeness(href.app, path);
    if (score > closest.score) closest = { key, score };
  }
  return closest.key;
}
