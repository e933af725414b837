/*
 * Runs the organize page in a memory router against a fake service and checks the address, the
 * history and the requests. `open` renders the page under its three paths, and `press` and `goTo`
 * then act as the user does. The page shares one element between the routes, so its state can
 * outlast a change of path.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import { Address, address, goTo } from '../../core/testing/address';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { TournamentOrganizePage } from './tournament-organize-page';

const ROOT = '/tournament/organize';
const OWN = { id: 't1', name: 'Cup', status: 'registration', role: 'host' };
/**
 * The shop fields are what makes the page redirect: `s1` ends up in the path of the hub, and `t2`
 * in its query.
 */
const OF_SHOP = { id: 't2', name: 'Shop cup', storeHub: true, hostShop: { id: 's1' } };

async function open(path: string) {
  const requests = fakeService({
    'GET /api/tournament/mine': [OWN, OF_SHOP],
    'GET /api/tournament/playing': [],
    'GET /api/me/screen-passes': [],
    'GET /api/tournament/tournaments/t1': OWN,
    'POST /api/tournament/tournaments': OWN,
  });
  const page = <TournamentOrganizePage />;
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <Address />
      <Routes>
        <Route path={ROOT} element={page} />
        <Route path={`${ROOT}/new`} element={page} />
        <Route path={`${ROOT}/:id`} element={page} />
        <Route path="*" element={null} />
      </Routes>
    </MemoryRouter>,
  );
  await settled();
  // Empties the list of requests, so each call returns those since the last one. The prefix is cut
  // where it occurs: `GET /api/tournament/mine` becomes `GET /mine`, while `GET
  // /api/me/screen-passes` stays as it is.
  return { host, calls: () => requests.splice(0).map(({ call }) => call.replace('/api/tournament', '')) };
}

/**
 * Waits 20 ms of real time inside `act`, so that answers of the fake service and the renders they
 * cause are done.
 */
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

test('opening a tournament changes the address, and going back shows the list again', async () => {
  const { host, calls } = await open(ROOT);
  // Drops the requests made while the list opened.
  calls();
  await press('Cup');
  await settled();
  expect(address()).toBe(`${ROOT}/t1`);
  expect(host.textContent).toContain('Status: Registration open');
  // There is no `GET /mine` here: a tournament opened from the list isn't checked for a shop,
  // since the page started without an id.
  expect(calls()).toEqual(['GET /tournaments/t1', 'GET /api/me/screen-passes']);

  await goTo(-1);
  await settled();
  expect(host.textContent).toContain('Hosting');
  expect(calls()).toEqual(['GET /playing', 'GET /mine']);
});

test("tabs don't change the address, and each view of the console is a history entry", async () => {
  const { host } = await open(ROOT);
  await press('New tournament');
  await press('Create Tournament');
  await settled();
  await press('Players');
  expect(address()).toBe(`${ROOT}/t1`);
  expect(host.querySelector('[aria-selected="true"]')?.textContent).toContain('Players');
  // One step back leads from the tournament to the form, which shows that the tab "Players" added
  // no entry of its own.
  await goTo(-1);
  expect(address()).toBe(`${ROOT}/new`);
});

test.each([
  ['t2', '/store/s1/tournaments?id=t2'],
  ['t1', `${ROOT}/t1`],
])('the tournament %s is managed at %s', async (id, path) => {
  await open(`${ROOT}/${id}`);
  expect(address()).toBe(path);
});
