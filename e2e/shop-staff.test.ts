/*
 * Has two members change the same shop from two windows, and checks in the service that neither
 * undoes the work of the other. First they save different fields of the profile from forms opened
 * before any change, then each grants another right to the same member.
 */
import { expect, test } from 'vitest';
import { encodePng } from '../service/core/png';
import { shopBook } from '../service/shops/shop-book';
import { startTestService } from '../service/testing/visitors';
import { press, visit } from './pages';
import { openWindow } from './windows';

const SHOP = 'crooked-lantern';

test('two members edit different parts of a shop at the same time', async () => {
  const service = await startTestService();
  const staff = await Promise.all([
    openWindow(service, 'MarloTinderbox'),
    openWindow(service, 'JuniperVale'),
  ]);
  const [owner, manager] = staff;
  const shop = service.use(shopBook).existing(SHOP);
  // Both forms are loaded before either is saved, so each holds the old values of the fields that
  // the other member changes.
  for (const page of staff) await visit(page, `/store/${SHOP}/profile`, 'Shop Profile');
  await owner.getByRole('checkbox', { name: 'Monday closed' }).uncheck();
  await manager.getByLabel('Phone').fill('555 0123');
  // Waiting for the file chooser starts before the press, as an event that fires earlier would be
  // missed.
  const [chooser] = await Promise.all([owner.waitForEvent('filechooser'), press(owner, 'Upload logo')]);
  await chooser.setFiles({
    name: 'logo.png',
    mimeType: 'image/png',
    buffer: encodePng(512, 512, () => [90, 40, 120]),
  });
  // `shop` is the service's own record and changes with the upload, so the old address is kept
  // here for the comparison.
  const before = shop.logoUrl;
  await owner.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await owner.getByText('Photo uploaded.').waitFor();
  // The manager saves last, with a form that still shows Monday as closed. If saving sent the
  // whole form, it would undo the owner's new hours.
  for (const page of staff) {
    await press(page, 'Save Changes');
    await page.getByText('Shop saved.').waitFor();
  }
  // Neither save may bring back the old logo, which both forms had loaded.
  expect(shop.logoUrl).not.toBe(before);
  expect(shop).toMatchObject({ hours: { mon: [{ open: '09:00' }] }, phone: '555 0123' });

  for (const [page, permission] of [
    [owner, 'Edit shop details'],
    [manager, 'Manage shop images'],
  ] as const) {
    await visit(page, `/store/${SHOP}/staff`, 'Staff & Access');
    await page
      .getByRole('listitem')
      .filter({ hasText: 'LastCallLou' })
      .getByRole('button', { name: 'Permissions' })
      .click();
    await page.getByRole('checkbox', { name: permission }).check();
    await press(page, 'Save Changes');
    await page.getByText('Updated LastCallLou.').waitFor();
  }
  const lou = shop.staff.find(({ player }) => player.displayName === 'LastCallLou');
  // The comparison is exact, so a second save that replaced the grants instead of adding to them
  // would leave one entry and fail.
  expect(lou?.grants.add).toEqual(['shop.edit', 'shop.media']);
});
