import { type ComponentType, useEffect, useRef, useState } from 'react';
import { useNavigate, useParams, useSearchParams } from 'react-router';
import { storeHubHostLinks } from '#shared/links/host-links';
import {
  parseStoreHubRoute,
  type StoreHubLocation,
  storeHubRoute,
  storeHubRouteKey,
} from '#shared/links/store-hub-routes';
import type { StoreHubModule } from '#shared/storehub-ui/mount-store-hub';
import { useModuleAddress, useModuleHost } from '../core/dom/use-module-host';
import { interceptHubLinkClicks, navStateHandoff, openExternalHttp } from '../core/page-modules/in-app-links';
import { storeHubRuntime } from '../core/page-modules/store-hub-runtime';
import { storeHubOptions } from './store-hub-options';

const SUPPORT_PATH = '/support/ticket';

interface StoreHubPageProps {
  /** Where staff writes to support. */
  SupportForm: ComponentType<{ onClose(): void }>;
}

/** The store hub, in step with the address: each follows the other, and only another shop's hub is opened anew. */
export function StoreHubHostPage({ SupportForm }: StoreHubPageProps) {
  const location = parseStoreHubRoute(useParams(), useSearchParams()[0]);
  const navigate = useNavigate();
  const [isWriting, setWriting] = useState(false);

  const { key, move } = useModuleAddress(location.shopId);
  // The hub may tell of a move more than once before the address has followed.
  const going = useRef('');
  going.current = storeHubRouteKey(location);
  const follow = (moved: StoreHubLocation) => {
    const next = storeHubRouteKey(moved);
    if (next === going.current) return;
    going.current = next;
    move(moved.shopId, storeHubRoute(moved.shopId, moved.page, moved.params), {
      replace: isNoWayBack(location, moved),
    });
  };
  const open = (to: string, state?: unknown) => {
    if (to === SUPPORT_PATH) setWriting(true);
    else navigate(to, { state });
  };
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <MountedStoreHub key={key} location={location} onMove={follow} onOpen={open} />
      {isWriting && <SupportForm onClose={() => setWriting(false)} />}
    </div>
  );
}

/** Whether a place that was left is no place to come back to. */
function isNoWayBack(left: StoreHubLocation, next: StoreHubLocation): boolean {
  if (!left.shopId) return true;
  if (left.page !== next.page) return left.page === 'events' && next.page === 'calendar';
  const isFormOver = left.params.id === 'new' && next.params.id !== 'new';
  // The console of a tournament opens its tabs itself.
  const isOtherTab =
    left.page === 'tournaments' && Boolean(left.params.id) && left.params.id === next.params.id;
  // Another month is another look at the same calendar, and an event that was saved isn't edited any more.
  const isOtherView = left.page === 'calendar' && !next.params.id;
  return isFormOver || isOtherTab || isOtherView;
}

interface MountedStoreHubProps {
  location: StoreHubLocation;
  onMove(location: StoreHubLocation): void;
  onOpen(path: string, state?: unknown): void;
}

function MountedStoreHub({ location, onMove, onOpen }: MountedStoreHubProps) {
  const hub = useRef<ReturnType<StoreHubModule['mount']> | null>(null);
  const host = useModuleHost({ location, onMove, onOpen }, (element, latest) => {
    const { shopId, page, params } = latest().location;
    hub.current = storeHubRuntime().mount(element, {
      ...storeHubOptions(),
      shopId,
      page,
      params,
      nav: {
        links: storeHubHostLinks(),
        openExternal: openExternalHttp,
        go: (page, params, shopId) => latest().onMove({ shopId, page, params }),
      },
    });
    const stopLinks = interceptHubLinkClicks(element, navStateHandoff, (to, state) =>
      hub.current?.leave(() => latest().onOpen(to, state)),
    );
    return () => {
      stopLinks();
      hub.current?.unmount();
      hub.current = null;
    };
  });

  const key = storeHubRouteKey(location);
  const shown = useRef(key);
  useEffect(() => {
    if (shown.current !== key) hub.current?.follow(location.page, location.params);
    shown.current = key;
  }, [key, location]);
  return <div ref={host} className="qlmr-sh-host" data-testid="store-hub-root" />;
}
