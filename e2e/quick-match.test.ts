import { expect, onTestFinished, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { follow, signIn } from './pages';

test('somebody who is alone on the machine finds an opponent with a few clicks', async () => {
  const service = await startTestService();
  onTestFinished(service.wakeCompanions());
  const { page } = await install(service.origin, ['dice-throne']).start(fakeCameras(2));
  await signIn(page, 'JuniperVale');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();

  await follow(page, '/');
  await page.getByRole('tab', { name: 'Quick Match' }).click();
  await press('Continue to Roster');
  await press('Auto Fill');
  await press('Confirm Roster');
  await press('Find Match');
  await page.getByRole('heading', { name: 'Searching for opponent...' }).waitFor();
  await page.getByRole('button', { name: 'Accept Match' }).waitFor();
  await press('Accept Match');
  await expect.poll(() => page.url()).toMatch(/#\/draft\/[A-Z2-9]{4}$/);
});
