import { onTestFinished, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { follow, signIn } from './pages';

test('somebody who is alone on the machine stands at a table with a few clicks', async () => {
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
  await page.getByRole('list', { name: 'Draft progress' }).waitFor();

  // Whatever the draft asks for: something to choose, then the one thing to do with it.
  const choice = page.locator('button.is-selectable:not(.is-chosen), .qlmr-draft__choices button').first();
  const action = page.getByRole('region', { name: 'Draft actions' }).getByRole('button');
  const isAtTable = () => /#\/game\/[A-Z2-9]{4}$/.test(page.url());
  while (!isAtTable()) {
    if ((await choice.isVisible()) && !(await action.isEnabled({ timeout: 100 }).catch(() => false))) {
      await choice.click({ timeout: 1000 }).catch(() => {});
    } else {
      await action.click({ timeout: 1000 }).catch(() => {});
    }
  }
});
