import { type ComponentType, useRef, useState } from 'react';
import { useLocation, useNavigate, useParams, useSearchParams } from 'react-router';
import { leaveScreen } from '#modules/kit/dom/on-link';
import { storeHubHostLinks } from '#shared/links/host-links';
import {
  parseStoreHubRoute,
  type StoreHubLocation,
  storeHubRoute,
  storeHubRouteKey,
} from '#shared/links/store-hub-routes';
import { SERVER_ORIGIN } from '../core/api/origin';
import { useModuleAddress, useModuleHost } from '../core/dom/use-module-host';
import { interceptHubLinkClicks, navStateHandoff, openExternalHttp } from '../core/page-modules/in-app-links';
import { storeHubRuntime } from '../core/page-modules/store-hub-runtime';
import { storeHubOptions } from './store-hub-options';

const SUPPORT_PATH = '/support/ticket';

/** A page of the service's own website. */
const HELP_PATH = '/help';

interface StoreHubPageProps {
  /** The form to write to support. */
  SupportForm: ComponentType<{ onClose(): void }>;
}

/** The store hub. It changes the address itself; any other change of the address mounts it again. */
export function StoreHubHostPage({ SupportForm }: StoreHubPageProps) {
  const params = useParams();
  const location = parseStoreHubRoute(params, useSearchParams()[0]);
  const { key: entry } = useLocation();
  const navigate = useNavigate();
  const [isWriting, setWriting] = useState(false);

  const current = storeHubRouteKey(location);
  const { key, move } = useModuleAddress(current);
  // The hub may report a page more than once before the address has changed.
  const going = useRef('');
  going.current = current;
  /** The key of the last history entry at which the hub redirected by itself. */
  const ledOn = useRef('');
  const follow = (moved: StoreHubLocation) => {
    const next = storeHubRouteKey(moved);
    if (next === going.current) return;
    going.current = next;
    // If the player came back to this entry, replace it: otherwise they would be redirected again each time and could
    // never go further back.
    const isBack = location.page === 'events' && ledOn.current === entry;
    if (location.page === 'events') ledOn.current = entry;
    move(next, storeHubRoute(moved.shopId, moved.page, moved.params), {
      replace: !location.shopId || isBack,
    });
  };
  const open = (to: string, state?: unknown) => {
    if (to === SUPPORT_PATH) setWriting(true);
    else if (to.startsWith(HELP_PATH)) openExternalHttp(SERVER_ORIGIN + to);
    else leaveScreen(() => navigate(to, { state }));
  };
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <MountedStoreHub
        key={key}
        location={location}
        page={params.page ?? null}
        onMove={follow}
        onOpen={open}
      />
      {isWriting && <SupportForm onClose={() => setWriting(false)} />}
    </div>
  );
}

interface MountedStoreHubProps {
  location: StoreHubLocation;
  /** The page as it is written in the address. */
  page: string | null;
  onMove(location: StoreHubLocation): void;
  onOpen(path: string, state?: unknown): void;
}

function MountedStoreHub({ location, page, onMove, onOpen }: MountedStoreHubProps) {
  const host = useModuleHost({ location, page, onMove, onOpen }, (element, latest) => {
    const { location, page } = latest();
    const hub = storeHubRuntime().mount(element, {
      ...storeHubOptions(),
      shopId: location.shopId,
      page,
      params: location.params,
      nav: {
        links: storeHubHostLinks(),
        openExternal: openExternalHttp,
        go: (page, params, shopId) => latest().onMove({ shopId, page, params }),
      },
    });
    const stopLinks = interceptHubLinkClicks(element, navStateHandoff, (to, state) =>
      latest().onOpen(to, state),
    );
    return () => {
      stopLinks();
      hub.unmount();
    };
  });
  return <div ref={host} className="qlmr-sh-host" data-testid="store-hub-root" />;
}
