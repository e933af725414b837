/*
 * Requests the legal routes of a test service after changing the version of the terms, to see that
 * the answers follow the change.
 */
import { expect, test } from 'vitest';
import { caller, startTestService } from '../testing/visitors';
import { termsVersion } from './terms-version';

test('everybody can read the legal documents without signing in', async () => {
  const service = await startTestService();
  const call = caller(service);
  service.use(termsVersion).change('2.0');
  expect((await call('GET /api/legal/version')).body).toEqual({ version: '2.0' });
  expect((await call('GET /api/legal/summary')).body).toMatchObject({
    version: '2.0',
    points: expect.arrayContaining([expect.objectContaining({ title: 'Be good company' })]),
  });

  const { body: terms } = await call('GET /api/legal/terms');
  const view = await call('GET /api/legal/terms/view');
  expect(view.body).toContain(terms.html);
  // Plain objects inherit toString, so a simple lookup by key would find something here. Only a
  // document's own key may count.
  expect((await call('GET /api/legal/toString')).status).toBe(404);
});
