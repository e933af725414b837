/*
 * Checks the number of lobbies read from a partly unreadable list, an empty answer and a refused
 * request.
 */
import { expect, test } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { fetchPublicLobbies } from './public-lobbies';

// In the first case `{}` is dropped and one lobby remains. A refusal gives null, whose `?.length`
// is undefined and not 0.
test.each<[lobbies: number | undefined, answer: Parameters<typeof fakeService>[0][string]]>([
  [1, [{ code: 'AB2Z' }, {}]],
  [0, { lobbies: [] }],
  [undefined, refusal(500)],
])('the number of lobbies is %s', async (count, answer) => {
  fakeService({ 'GET /api/lobbies?visibility=public': answer });
  expect((await fetchPublicLobbies())?.length).toBe(count);
});
