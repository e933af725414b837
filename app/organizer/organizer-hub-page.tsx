/*
 * Keeps the organizers' hub and the address in step in both directions. A move inside the hub is
 * noted in a ref before it changes the address, so the render that follows can tell it from going
 * back or opening a link. Only a foreign change raises the mount count, which is the key of the
 * mounted hub.
 */
import { useRef, useState } from 'react';
import { Navigate, useNavigate, useSearchParams } from 'react-router';
import { buildHubLinks, resolveLegacyOrganizerRoute } from '#shared/links/host-links';
import { SERVER_ORIGIN } from '../core/api/origin';
import { useModuleHost } from '../core/dom/use-module-host';
import { hubApiBinary, hubApiRequest, hubUpload } from '../core/page-modules/host-requests';
import { interceptHubLinkClicks, navStateHandoff, openExternalHttp } from '../core/page-modules/in-app-links';
import { useAuthStore } from '../core/session/auth-store';
import { hubPlace, hubSearch, type OrganizerPlace } from './hub-address';
import { organizerHubRuntime } from './hub-runtime';

/** The organizers' hub, in step with the address: it changes the address, and other changes of it open it anew. */
export function OrganizerHubPage() {
  const [query] = useSearchParams();
  const navigate = useNavigate();
  const place = hubPlace(query);
  const search = hubSearch(place);

  // The search that the hub itself has just asked for, or null. A ref is enough, as noting it
  // needs no render.
  const own = useRef<string | null>(null);
  const [shown, setShown] = useState({ search, mounts: 0 });
  // Setting state while rendering makes React render again at once. The new state holds the
  // current search, so the condition is false the second time.
  if (shown.search !== search) {
    const isOwnMove = own.current === search;
    // Forgotten after one use. Otherwise, after a move to ?tab=admin, going back and then forward
    // would count the second arrival as the hub's own, and the hub would stay on the overview.
    own.current = null;
    setShown({ search, mounts: isOwnMove ? shown.mounts : shown.mounts + 1 });
  }
  const follow = (next: string) => {
    // Without a change of the search, no render would use up the note in own.
    if (next === search) return;
    own.current = next;
    navigate({ pathname: '/organizer', search: next });
  };

  const moved = resolveLegacyOrganizerRoute(place);
  if (moved) return <Navigate to={moved} replace />;
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <MountedHub key={shown.mounts} place={place} onMove={follow} />
    </div>
  );
}

interface MountedHubProps {
  place: OrganizerPlace;
  onMove(search: string): void;
}

function MountedHub({ place, onMove }: MountedHubProps) {
  const navigate = useNavigate();
  const host = useModuleHost({ place, onMove, navigate }, (element, latest) => {
    const hub = organizerHubRuntime().mount(element, {
      api: (...request) => hubApiRequest(SERVER_ORIGIN, ...request),
      upload: (...file) => hubUpload(SERVER_ORIGIN, ...file),
      apiBinary: (path) => hubApiBinary(SERVER_ORIGIN, path),
      surface: 'desktop',
      assetOrigin: SERVER_ORIGIN,
      links: buildHubLinks(navStateHandoff),
      me: { id: useAuthStore.getState().playerId },
      initial: latest().place,
      billingReturnTo: 'desktop',
      openExternal: openExternalHttp,
      // Params are spread last, so a tab or view among them would win. Undefined params add
      // nothing.
      navigate: (tab, view, params) => latest().onMove(hubSearch({ tab, view, ...params })),
    });
    const stopLinks = interceptHubLinkClicks(element, navStateHandoff, (to, state) =>
      latest().navigate(to, { state }),
    );
    return () => {
      stopLinks();
      hub.unmount();
    };
  });
  return <div ref={host} className="qlmr-oh-root" />;
}
