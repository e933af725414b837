/*
 * Signs in normally, then replaces the service's answers with nonsense and reloads the home page
 * several times. The page must still show its heading, raise no alert and throw no uncaught error.
 */
import { expect, test } from 'vitest';
import { nonsenseOf } from '../app/core/testing/nonsense';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { signIn } from './pages';

test('the client keeps working with a service that sends invalid data', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin).start();
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await signIn(page, 'JuniperVale');

  // Shared with the route handler, which reads the current value for each answer; the loop below
  // assigns to this same variable.
  let turn = 0;
  // Answers about signing in and legal terms stay intact, since the pattern leaves them out.
  await page.route(/\/api\/(?!auth|legal)/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: nonsenseOf(await response.json(), turn) });
  });
  // Puts nonsense into the fields of the answers, then into nested records, then one level deeper.
  for (turn of [4, 12, 20]) {
    await page.reload({ waitUntil: 'networkidle' });
    await page.getByRole('heading', { level: 1, name: 'PULL UP A CHAIR. OWN THE TABLE.' }).waitFor();
    expect(await page.getByRole('alert').allTextContents()).toEqual([]);
  }
  expect(errors).toEqual([]);
});
