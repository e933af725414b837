/*
 * Floods the service with one-off crash reports and checks that a repeated one and a late one both
 * stay.
 */
import { expect, test } from 'vitest';
import { caller, startTestService } from '../testing/visitors';
import { clientErrors } from './client-errors';

test("many made-up crash reports don't keep real ones out", async () => {
  const service = await startTestService();
  const call = caller(service);
  const { groups } = service.use(clientErrors);
  const report = (name: string) => call('POST /api/client-errors', { name });
  const names = () => groups().map(({ name }) => name);
  await report('Known');
  await report('Known');
  // Known and the first 999 of these fill the 1000 groups. The last one pushes out "Made up 0",
  // and New then pushes out "Made up 1". Known has two reports, so it stays.
  for (let made = 0; made < 1000; made++) await report(`Made up ${made}`);
  await report('New');
  expect(names()).toHaveLength(1000);
  expect(names()).toEqual(expect.arrayContaining(['Known', 'New']));
});
