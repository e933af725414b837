/*
 * Follows one vote through the API, from casting to withdrawal, and then tries the requests that
 * have to be refused. The state is read back with GET each time, so the test covers what players
 * see and not just the answer to the vote.
 */
import { expect, test } from 'vitest';
import type { HeroTiersPayload } from '#shared/api/hero-tiers';
import { signInAs, startTestService } from '../testing/visitors';

test('a tier vote counts until it is withdrawn, and needs a confirmed e-mail address', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'MarloTinderbox');
  const paladin = async () => {
    const { heroes, mine }: HeroTiersPayload = (await call('GET /api/hero-tiers')).body;
    return { community: heroes.find(({ slug }) => slug === 'paladin')?.community, mine };
  };

  const before = await paladin();
  const { body } = await call('PUT /api/hero-tiers/paladin', { tier: 'D' });
  const during = await paladin();
  expect(during.community).toEqual(body.hero.community);
  // Compares with the count before, because sample votes are already there.
  expect(during.community?.distribution.D).toBe(Number(before.community?.distribution.D) + 1);
  expect(during.mine).toEqual({ paladin: 'D' });
  await call('DELETE /api/hero-tiers/paladin');
  // Withdrawing has to restore the player's own votes as well as the community's numbers.
  expect(await paladin()).toEqual(before);

  const newcomer = signInAs(service, 'NewtAtDawn');
  expect(await newcomer.call('PUT /api/hero-tiers/paladin', { tier: 'S' })).toMatchObject({
    status: 403,
    body: { code: 'EMAIL_UNVERIFIED' },
  });
  // The account is verified here, so only the unknown letter can be the reason.
  expect((await call('PUT /api/hero-tiers/paladin', { tier: 'E' })).status).toBe(400);
  expect((await call('PUT /api/hero-tiers/nobody', { tier: 'S' })).status).toBe(404);
});
