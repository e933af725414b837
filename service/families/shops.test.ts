/*
 * Signs players in and checks which shops they are told they work for.
 */
import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../testing/visitors';

test('players have the shops where they are staff', async () => {
  const service = await startTestService();
  const shopsOf = async (username: string) =>
    (await signInAs(service, username).call('GET /api/me/shops')).body.shops;
  // Matching against an array also checks its length and order, so a third shop would fail here.
  expect(await shopsOf('MarloTinderbox')).toMatchObject([
    { name: 'The Crooked Lantern' },
    { name: 'The Ninth Pip' },
  ]);
  expect(await shopsOf('NewtAtDawn')).toEqual([]);
});
