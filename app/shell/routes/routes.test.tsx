import { MemoryRouter, Outlet } from 'react-router';
import { expect, test, vi } from 'vitest';
import { Address, address, goTo } from '../../core/testing/address';
import { render } from '../../core/testing/render';
import { AppRoutes } from './app-routes';

vi.mock('../frame/shell-layout', () => ({
  ShellLayout: () => (
    <section>
      <Outlet />
    </section>
  ),
}));

/** Replaces each screen with the pattern of its route, so that no screen has to be loaded. */
vi.mock('./screens', async (importOriginal) => {
  const { SHELL_SCREENS, FULLSCREEN_ROUTES } = await importOriginal<typeof import('./screens')>();
  const patterns = (table: object) => Object.fromEntries(Object.keys(table).map((path) => [path, path]));
  return { SHELL_SCREENS: patterns(SHELL_SCREENS), FULLSCREEN_ROUTES: patterns(FULLSCREEN_ROUTES) };
});

function open(path: string) {
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <AppRoutes />
      <Address />
    </MemoryRouter>,
  );
  return { host, frame: () => host.querySelector('section') };
}

test.each([
  ['/characters', '/encyclopedia'],
  ['/cards', '/encyclopedia'],
  ['/encyclopedia/some-hero', '/encyclopedia?character=some-hero'],
  ['/chat/a%20b', '/social/chats/a%20b'],
  ['/lfg', '/social?tab=lfg'],
  ['/stats', '/profile?tab=game-stats'],
  ['/stats?player=p%261', '/profile?player=p%261&tab=game-stats'],
  ['/profile/p%261', '/profile?player=p%261'],
  ['/browse?mode=2v2', '/lobbies?mode=2v2&tab=browse'],
  ['/create-lobby?tab=browse', '/lobbies?tab=create'],
  ['/community', '/social?tab=houses'],
  ['/community/browse', '/social/houses/browse'],
  ['/community/create', '/social/houses/new'],
  ['/community/h1', '/social/houses/h1'],
  ['/admin', '/organizer?tab=admin'],
  ['/no/where', '/'],
])('%s redirects to %s, inside the frame', (path, end) => {
  const { frame } = open(path);
  expect(address()).toBe(end);
  expect(frame()).not.toBeNull();
});

test.each([
  ['/game/breakdown', '/game/breakdown', 'alone'],
  ['/game/ABC123', '/game/:code', 'alone'],
  ['/tournament', '/tournament', 'alone'],
  ['/tournament/organize/new', '/tournament/organize/new', 'in the frame'],
  ['/tournament/organize/T1', '/tournament/organize/:id', 'in the frame'],
  ['/encyclopedia/rules', '/encyclopedia/rules', 'in the frame'],
  ['/local-shops/submit', '/local-shops/submit', 'in the frame'],
  ['/social/houses/browse', '/social/houses/browse', 'in the frame'],
  ['/social/chats/42', '/social/*', 'in the frame'],
])('%s matches the route %s, %s', (path, screen, place) => {
  const { host, frame } = open(path);
  expect(host.textContent).toBe(screen);
  expect(frame() ? 'in the frame' : 'alone').toBe(place);
});

test('a redirect keeps the frame mounted and leaves no entry in the history', async () => {
  const { frame } = open('/settings');
  const before = frame();
  await goTo('/nowhere');
  expect(address()).toBe('/');
  expect(frame()).toBe(before);
  await goTo(-1);
  expect(address()).toBe('/settings');
});
