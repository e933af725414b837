import { useLocation, useNavigate, useParams, useSearchParams } from 'react-router';
import { consoleLinks } from '#shared/links/host-links';
import { eventRoute } from '#shared/links/place-routes';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useModuleAddress, useModuleHost } from '../../core/dom/use-module-host';
import { consoleApiRequest, consoleUpload } from '../../core/page-modules/host-requests';
import { saveOwnerKey } from '../../core/page-modules/owner-keys';
import { useAuthStore } from '../../core/session/auth-store';
import { tournamentConsoleRuntime } from './console-runtime';
import { consoleRoutePath, consoleViewFromPath, type OrganizeRoute } from './organize-routes';

/** The tournament console, in step with the address: it changes the address, and other changes of it open it anew. */
export function TournamentConsoleHost() {
  const { pathname } = useLocation();
  const { id } = useParams();
  const [query] = useSearchParams();
  const navigate = useNavigate();
  const route = consoleViewFromPath(pathname, id, query);
  const path = consoleRoutePath(route.view, route.tournamentId);

  const { key, expect } = useModuleAddress(path);
  const follow = (next: string) => {
    expect(next);
    navigate(next);
  };
  return <MountedConsole key={key} route={route} onNavigate={follow} />;
}

interface MountedConsoleProps {
  route: OrganizeRoute;
  onNavigate(path: string): void;
}

function MountedConsole({ route, onNavigate }: MountedConsoleProps) {
  const host = useModuleHost({ route, onNavigate }, (element, latest) => {
    const { playerId, displayName } = useAuthStore.getState();
    const module = tournamentConsoleRuntime().mount(element, {
      api: (...request) => consoleApiRequest(SERVER_ORIGIN, ...request),
      upload: (...file) => consoleUpload(SERVER_ORIGIN, ...file),
      surface: 'desktop',
      serverOrigin: SERVER_ORIGIN,
      eventLink: (id) => `#${eventRoute(id)}`,
      me: { playerId, displayName },
      initial: latest().route,
      links: consoleLinks,
      navigate: (...view) => latest().onNavigate(consoleRoutePath(...view)),
      onOwnerKey: saveOwnerKey,
    });
    return () => module.unmount();
  });
  return <div ref={host} className="qlmr-tn-root" />;
}
