import { expect, test } from 'vitest';
import type { LocalEvent } from '#shared/api/home-feed';
import { signInAs, startTestService } from '../testing/visitors';

test('what is near a player goes by the postal code that they gave', async () => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  const citiesNear = async (postalCode: string) => {
    await call(`PATCH /api/players/${player.id}`, { postalCode });
    const events: LocalEvent[] = (await call('GET /api/feed/events')).body.events;
    return [...new Set(events.filter(({ scope }) => scope === 'local').map(({ city }) => city))];
  };
  expect([await citiesNear('60614'), await citiesNear('10001'), await citiesNear('')]).toEqual([
    ['Chicago'],
    [],
    [],
  ]);
});
