/*
 * Runs the manage page in a memory router against a fake service and checks both directions of the
 * link between address and console. A change of the address has to select the matching tab, and a
 * press on a tab has to change the address. It then disbands the House and follows the way back to
 * the list.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import { sampleHouse } from '#modules/house-console/testing/mounted-house';
import { Address, address, goTo } from '../../core/testing/address';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { eventually, render } from '../../core/testing/render';
import { HouseManagePage } from './house-manage-page';

/**
 * Gives effects and fake replies 20 ms to finish inside act, so the updates they cause are
 * rendered before the next check.
 */
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

test("the address and the console's tab follow each other, and the console leads back to the Houses", async () => {
  const requests = fakeService({
    'GET /api/groups/h1': sampleHouse('OWNER'),
    'GET /api/groups/h1/bans': { bans: [] },
    'DELETE /api/groups/h1': {},
  });
  // Address stands outside Routes, so it stays mounted after the manage page is left. The
  // catch-all route draws nothing and gives the last step somewhere to land.
  const { host } = render(
    <MemoryRouter initialEntries={['/social/houses/h1/manage?sub=bans']}>
      <Address />
      <Routes>
        <Route path="/social/houses/:id/manage" element={<HouseManagePage />} />
        <Route path="*" element={null} />
      </Routes>
    </MemoryRouter>,
  );
  await settled();
  expect(host.textContent).toContain('No one is banned from this House.');
  await goTo('/social/houses/h1/manage?sub=members');
  await settled();
  expect(host.querySelector('[aria-selected="true"]')?.textContent).toContain('Members');
  await press('Settings');
  expect(address()).toBe('/social/houses/h1/manage?sub=settings');
  await press('Disband House');
  host.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
  await eventually(() => expect(host.textContent).toContain('House disbanded.'));
  await press('Back to Houses');
  expect(address()).toBe('/social?tab=houses');
  // The bans are requested once, for the first tab; neither the later tabs nor disbanding the
  // House may request them again.
  expect(requests.filter(({ call }) => call === 'GET /api/groups/h1/bans')).toHaveLength(1);
});
