/*
 * Decides whether an address with a tournament id belongs in the console or in the hub of a shop.
 * With an id at the start, the page asks for the user's tournaments and shows a loading line until
 * the answer selects one of the two. Without one, the console appears at once.
 */
import { useEffect, useState } from 'react';
import { Navigate, useLocation, useParams } from 'react-router';
import { findStoreHubTournamentRoute } from '#shared/links/store-hub-routes';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { consoleApiRequest } from '../../core/page-modules/host-requests';
import { TournamentConsoleHost } from './tournament-console-host';

type Place = 'checking' | 'console' | { pathname: string; search: string };

/** The tournament console. Tournaments of a shop redirect to the shop's hub. */
export function TournamentOrganizePage() {
  const { pathname } = useLocation();
  const { id } = useParams();
  // Fixed at the first render. When the console later changes the address to another tournament,
  // the check doesn't run again and the console stays mounted.
  const [first] = useState(pathname.endsWith('/new') ? undefined : id);
  const [place, setPlace] = useState<Place>(first ? 'checking' : 'console');

  useEffect(() => {
    if (!first) return;
    let isShown = true;
    void consoleApiRequest(SERVER_ORIGIN, 'GET', '/tournament/mine').then((answer) => {
      // Without a hub route for this tournament, the console opens it.
      if (isShown) setPlace(findStoreHubTournamentRoute(first, answer) ?? 'console');
    });
    return () => {
      isShown = false;
    };
  }, [first]);

  // Replaces the history entry, so going back doesn't lead to the address that redirects.
  if (typeof place === 'object') return <Navigate to={place} replace />;
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      {place === 'checking' ? <LoadingLine /> : <TournamentConsoleHost />}
    </div>
  );
}
