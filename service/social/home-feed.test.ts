/*
 * Checks that changing the postal code changes which shop events count as local, and that a code
 * far from the shops or an empty one leaves none.
 */
import { expect, test } from 'vitest';
import type { LocalEvent } from '#shared/api/home-feed';
import { signInAs, startTestService } from '../testing/visitors';

test("nearby events depend on the postal code in the player's account", async () => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  const citiesNear = async (postalCode: string) => {
    await call(`PATCH /api/players/${player.id}`, { postalCode });
    const events: LocalEvent[] = (await call('GET /api/feed/events')).body.events;
    // The set reduces several events in one city to a single entry.
    return [...new Set(events.filter(({ scope }) => scope === 'local').map(({ city }) => city))];
  };
  expect([await citiesNear('60614'), await citiesNear('10001'), await citiesNear('')]).toEqual([
    ['Chicago'],
    [],
    [],
  ]);
});
