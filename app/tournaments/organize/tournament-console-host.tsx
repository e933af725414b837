/*
 * Connects the tournament console, which draws itself into a plain element, to the router. The
 * address is parsed into a route, and the route is turned back into a path that identifies what is
 * shown. The key made from that path decides when `MountedConsole` is replaced, and the console's
 * own navigation goes back out through `onNavigate`.
 */
import { useLocation, useParams, useSearchParams } from 'react-router';
import { consoleLinks } from '#shared/links/host-links';
import { eventRoute } from '#shared/links/place-routes';
import { useModuleAddress, useModuleHost } from '../../core/dom/use-module-host';
import { tournamentConsoleRuntime } from '../../core/page-modules/console-runtime';
import { tournamentConsoleOptions } from './console-options';
import { consoleRoutePath, consoleViewFromPath, type OrganizeRoute } from './organize-routes';

/** The tournament console. It changes the address itself; any other change of the address mounts it again. */
export function TournamentConsoleHost() {
  const { pathname } = useLocation();
  const { id } = useParams();
  const [query] = useSearchParams();
  const route = consoleViewFromPath(pathname, id, query);
  // Leaves out the query: `/tournament/organize?list=hosting` gives `/tournament/organize`, and
  // the section travels in `route` alone.
  const path = consoleRoutePath(route.view, route.tournamentId);

  const { key, move } = useModuleAddress(path);
  return <MountedConsole key={key} route={route} onNavigate={(next) => move(next, next)} />;
}

interface MountedConsoleProps {
  route: OrganizeRoute;
  onNavigate(path: string): void;
}

function MountedConsole(props: MountedConsoleProps) {
  const host = useModuleHost(props, (element, latest) => {
    const module = tournamentConsoleRuntime().mount(element, {
      ...tournamentConsoleOptions(),
      eventLink: (id) => `#${eventRoute(id)}`,
      initial: latest().route,
      links: consoleLinks,
      // Reads the props at the time of the call, because the console outlives the render that
      // mounted it.
      navigate: (...view) => latest().onNavigate(consoleRoutePath(...view)),
    });
    return () => module.unmount();
  });
  return <div ref={host} className="qlmr-tn-root" />;
}
