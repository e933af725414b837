import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test, vi } from 'vitest';
import { Address, address, goTo } from '../core/testing/address';
import { press } from '../core/testing/controls';
import { fakeService } from '../core/testing/fake-service';
import { render } from '../core/testing/render';
import { OrganizerHubPage } from './organizer-hub-page';

vi.mock('#modules/organizer-hub/section-table', async (original) => {
  const { HUB_SECTIONS } = await original<typeof import('#modules/organizer-hub/section-table')>();
  const { signposts } = await import('#modules/organizer-hub/testing/signposts');
  return { HUB_SECTIONS: { ...HUB_SECTIONS, ...signposts.tabs }, SHOP_SECTIONS: {} };
});

async function open(path: string) {
  const requests = fakeService({
    'GET /api/organizer/hub': {
      roles: { admin: true },
      shops: [{ id: 's1', name: 'Shop', viewerCan: ['shop.edit'] }],
    },
    'GET /api/me/house-invites': { invites: [] },
    'GET /api/me/shop-invites': { invites: [] },
    'GET /api/me/screen-passes': { passes: [] },
  });
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <Address />
      <Routes>
        <Route path="/organizer" element={<OrganizerHubPage />} />
        <Route path="*" element={null} />
      </Routes>
    </MemoryRouter>,
  );
  await settled();
  const loads = () => requests.filter(({ call }) => call === 'GET /api/organizer/hub').length;
  return { host, loads };
}

const settled = () =>
  act(async () => {
    await vi.dynamicImportSettled();
    await new Promise((resolve) => setTimeout(resolve, 20));
  });

test('the address follows the hub, and going back and forth changes the hub', async () => {
  const { host, loads } = await open('/organizer');
  await press('Admin');
  await settled();
  expect(address()).toBe('/organizer?tab=admin');
  expect(host.textContent).toContain('administration: start');
  expect(loads()).toBe(1);

  for (const [step, shown] of [
    [-1, 'Recent activity'],
    [1, 'administration: start'],
  ] as const) {
    await goTo(step);
    await settled();
    expect(host.textContent).toContain(shown);
  }
});

test.each([
  ['/organizer?tab=shop', '/organizer'],
  ['/organizer?tab=admin&view=reports', '/organizer?tab=admin&view=reports'],
  ['/organizer?tab=tournaments', '/tournament/organize?list=hosting'],
  ['/organizer?tab=events&shop=s1&id=e1&view=registrations', '/store/s1/events?id=e1&tab=registrations'],
])('%s redirects to %s', async (path, end) => {
  await open(path);
  expect(address()).toBe(end);
});

test('links in the hub open in the client, whichever way they are clicked', async () => {
  const { host } = await open('/organizer');
  const link = [...host.querySelectorAll('a')].find(({ textContent }) => textContent === 'Edit Shop');
  const click = new MouseEvent('click', { bubbles: true, cancelable: true, ctrlKey: true });
  act(() => void link?.dispatchEvent(click));
  expect(address()).toBe('/store/s1/profile');
});
