/*
 * Shows the organizers' hub at the place that the query describes and writes the hub's own moves
 * back to the address. The query becomes a place, and the place becomes a normalized search that
 * is compared with each move. Old addresses are redirected before anything is mounted.
 */
import { Navigate, useNavigate, useSearchParams } from 'react-router';
import { leaveScreen } from '#modules/kit/dom/on-link';
import { resolveLegacyOrganizerRoute } from '#shared/links/host-links';
import { useModuleAddress, useModuleHost } from '../core/dom/use-module-host';
import { organizerHubRuntime } from '../core/page-modules/hub-runtime';
import { interceptHubLinkClicks, navStateHandoff } from '../core/page-modules/in-app-links';
import { hubPlace, hubSearch, type OrganizerPlace } from './hub-address';
import { organizerHubOptions } from './hub-options';

/** The organizers' hub. It changes the address itself; any other change of the address mounts it again. */
export function OrganizerHubPage() {
  const [query] = useSearchParams();
  const place = hubPlace(query);
  // Built from the place instead of the raw query, so ?tab=overview and an empty query both give
  // "".
  const search = hubSearch(place);

  const { key, move } = useModuleAddress(search);
  const follow = (next: string) => {
    if (next !== search) move(next, { pathname: '/organizer', search: next });
  };

  // Stands after the hooks, which React needs in the same order on every render. With replace,
  // going back doesn't lead to the old address again.
  const moved = resolveLegacyOrganizerRoute(place);
  if (moved) return <Navigate to={moved} replace />;
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <MountedHub key={key} place={place} onMove={follow} />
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
      ...organizerHubOptions(),
      initial: latest().place,
      // Goes through latest() when called, not through the onMove of the mounting render, whose
      // search may be outdated by then.
      navigate: (tab, view, params) => latest().onMove(hubSearch({ tab, view, ...params })),
    });
    const follow = (to: string, state: unknown) => leaveScreen(() => latest().navigate(to, { state }));
    const stopLinks = interceptHubLinkClicks(element, navStateHandoff, follow, 'all');
    return () => {
      stopLinks();
      hub.unmount();
    };
  });
  return <div ref={host} className="qlmr-oh-root" />;
}
