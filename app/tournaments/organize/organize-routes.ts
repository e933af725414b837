import type { ConsoleView } from '#shared/console-ui/console-host';

/** What the organizers' addresses say that the tournament console shows. */
export interface OrganizeRoute {
  view: ConsoleView;
  tournamentId?: string;
  /** Of the list, to be brought into view. */
  section?: 'hosting';
  /** Of the tournament. */
  tab?: string;
}

const ROOT = '/tournament/organize';

export function consoleViewFromPath(
  path: string,
  id: string | undefined,
  query: URLSearchParams,
): OrganizeRoute {
  if (path.endsWith('/new')) return { view: 'create' };
  if (id) return { view: 'console', tournamentId: id, tab: query.get('tab') ?? undefined };
  return { view: 'list', ...(query.get('list') === 'hosting' && { section: 'hosting' }) };
}

export function consoleRoutePath(view: ConsoleView, tournamentId?: string, tab?: string | null): string {
  if (view === 'console' && tournamentId) {
    const search = tab ? `?${new URLSearchParams({ tab })}` : '';
    return `${ROOT}/${encodeURIComponent(tournamentId)}${search}`;
  }
  return view === 'create' ? `${ROOT}/new` : ROOT;
}
