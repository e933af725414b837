import type { ConsoleView } from '#modules/tournament-console/console-host';

/** The state of the tournament console that is kept in the address. */
export interface OrganizeRoute {
  view: ConsoleView;
  tournamentId?: string;
  /** The section of the list to scroll to. */
  section?: 'hosting';
}

const ROOT = '/tournament/organize';

export function consoleViewFromPath(
  path: string,
  id: string | undefined,
  query: URLSearchParams,
): OrganizeRoute {
  if (path.endsWith('/new')) return { view: 'create' };
  if (id) return { view: 'console', tournamentId: id };
  return { view: 'list', ...(query.get('list') === 'hosting' && { section: 'hosting' }) };
}

export function consoleRoutePath(view: ConsoleView, tournamentId?: string): string {
  if (view === 'console' && tournamentId) return `${ROOT}/${encodeURIComponent(tournamentId)}`;
  return view === 'create' ? `${ROOT}/new` : ROOT;
}
