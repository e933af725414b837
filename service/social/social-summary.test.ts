import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../testing/visitors';

test('the hub counts what goes on around the player', async () => {
  const { call } = signInAs(await startTestService(), 'JuniperVale');
  const { body } = await call('GET /api/social/summary');
  expect(body).toMatchObject({
    membersOnline: 5,
    gamesInProgress: 1,
    yourHouses: [{ id: 'critical-misses' }],
  });
  expect(body.upcomingEvents[0]).toMatchObject({ kind: 'house', houseId: 'critical-misses' });
});
