/*
 * Hosts the House console, which is mounted on a plain element, inside a React page and joins its
 * navigation to the router. HouseManagePage supplies the House and the player, HouseConsoleHost
 * turns the `sub` parameter into a mount key and a `move` function, and MountedConsole does the
 * mounting. Calls from the console come back through its `navigate` option, which either leaves
 * the page or records the new tab in the address.
 */
import { useNavigate, useParams, useSearchParams } from 'react-router';
import { houseRoute } from '#shared/links/place-routes';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useModuleAddress, useModuleHost } from '../../core/dom/use-module-host';
import { ErrorBoundary } from '../../core/failures/error-boundary';
import { hubApiRequest, hubUpload } from '../../core/page-modules/host-requests';
import { houseAdminRuntime } from '../../core/page-modules/house-admin-runtime';
import { useAuthStore } from '../../core/session/auth-store';
import { socialHref } from '../../social/social-routes';
import { houseManagePath } from '../house-path';

/** The page for the staff of a House. */
export function HouseManagePage() {
  const { id: houseId = '' } = useParams();
  // Takes part in the key of HouseConsoleHost, because the console receives the player's id only
  // when it is mounted. A change of player therefore needs a new mount, as does a change of House.
  const playerId = useAuthStore((store) => store.playerId);
  return (
    <div className="qlmr-page qlmr-social--rich" data-pillar="community">
      <ErrorBoundary resetKey={houseId} fallback={<ConsoleFailed />}>
        <HouseConsoleHost key={`${houseId} ${playerId}`} houseId={houseId} playerId={playerId} />
      </ErrorBoundary>
    </div>
  );
}

const ConsoleFailed = () => (
  <p role="alert">The House tools could not load. Restart the app and try again.</p>
);

interface HouseConsoleHostProps {
  houseId: string;
  playerId: string | null;
}

/** The House console. It changes the tab in the address itself; any other change of the address mounts it again. */
function HouseConsoleHost(props: HouseConsoleHostProps) {
  // Null when the address names no tab; the console then gets an empty string.
  const sub = useSearchParams()[0].get('sub');
  const { key, move } = useModuleAddress(sub);
  return <MountedConsole key={key} {...props} sub={sub} move={move} />;
}

interface MountedConsoleProps extends HouseConsoleHostProps {
  sub: string | null;
  move: ReturnType<typeof useModuleAddress<string | null>>['move'];
}

function MountedConsole({ houseId, playerId, sub, move }: MountedConsoleProps) {
  const navigate = useNavigate();
  // The console outlives single renders, so its callbacks fetch `navigate` and `move` through
  // latest() at the time of the call instead of keeping those of the render that mounted it.
  const host = useModuleHost({ navigate, move }, (element, latest) => {
    // Hides the global `console` within this callback.
    const console = houseAdminRuntime().mount(element, {
      api: (...request) => hubApiRequest(SERVER_ORIGIN, ...request),
      upload: (...file) => hubUpload(SERVER_ORIGIN, ...file),
      surface: 'desktop',
      view: 'manage',
      houseId,
      me: { id: playerId },
      assetOrigin: SERVER_ORIGIN,
      initial: { sub: sub ?? '' },
      // Any kind other than 'house' and 'browse' is treated as a change of tab. The `sub` here is
      // the new tab and hides the one from the address.
      navigate(kind, sub) {
        const { navigate, move } = latest();
        if (kind === 'house') navigate(houseRoute(houseId));
        // The House was disbanded, so going back to it would only show an error.
        else if (kind === 'browse') navigate(socialHref({ tab: 'houses' }), { replace: true });
        else {
          const search = sub ? `?${new URLSearchParams({ sub })}` : '';
          // Replaces the history entry, so going back leaves the console instead of stepping
          // through its tabs. For House h1 and the tab 'bans' the query is "?sub=bans"; without a
          // tab the path stands alone.
          move(sub, houseManagePath(houseId) + search, { replace: true });
        }
      },
    });
    // Handed to the host as the cleanup for this mount.
    return console.unmount;
  });
  // Has no React children, since its content belongs to the console.
  return <div ref={host} data-testid="house-manage-root" />;
}
