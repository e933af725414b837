import { lazy, type ReactElement } from 'react';
import { Route, Routes } from 'react-router';
import { ShellLayout } from '../frame/shell-layout';
import { WindowLayout } from '../frame/window-layout';
import { REDIRECTS, Redirect } from './redirects';
import { FULLSCREEN_ROUTES, SHELL_SCREENS } from './screens';
import { useAnnouncedScreen } from './use-announced-screen';
import { useKeptFocus } from './use-kept-focus';

const KitPage = import.meta.env.DEV
  ? lazy(async () => ({ default: (await import('../../dev/kit-page')).KitPage }))
  : null;

function routes<Entry>(table: Readonly<Record<string, Entry>>, draw: (entry: Entry) => ReactElement) {
  return Object.entries(table).map(([path, entry]) => <Route key={path} path={path} element={draw(entry)} />);
}

/** All routes of the client. Their order doesn't matter: the most specific one wins. */
export function AppRoutes() {
  useAnnouncedScreen();
  useKeptFocus();
  return (
    <Routes>
      <Route element={<ShellLayout />}>
        {routes(SHELL_SCREENS, (screen) => screen)}
        {/* Redirects end in the frame. Inside its route, they don't mount it again. */}
        {routes(REDIRECTS, (target) => (
          <Redirect target={target} />
        ))}
      </Route>
      <Route element={<WindowLayout />}>{routes(FULLSCREEN_ROUTES, (screen) => screen)}</Route>
      {KitPage && <Route path="/dev/kit" element={<KitPage />} />}
    </Routes>
  );
}
