/*
 * Starts a service and an installation that points at it, then checks that the window opens on the
 * sign-in page with the expected title.
 */
import { expect, test } from 'vitest';
import { startService } from '../service/service';
import { install } from './application';

test('opens on the sign-in page', async () => {
  const service = await startService({ port: 0 });
  const { page } = await install(service.origin).start();
  await page.waitForSelector('text=Sign In');
  await page.screenshot({ path: '/tmp/e2e.png' });
  expect(await page.title()).toBe('Quillmoor');
  await service.close();
});
