/*
 * Checks the summary of the social hub for one signed-in player against the sample data, including
 * the order of the upcoming events.
 */
import { expect, test } from 'vitest';
import type { UpcomingEvent } from '#shared/api/social-summary';
import { toEpochMs } from '#shared/lib/dates';
import { signInAs, startTestService } from '../testing/visitors';

test('the social hub counts friends, Houses, events and matches', async () => {
  const { call } = signInAs(await startTestService(), 'JuniperVale');
  const { body } = await call('GET /api/social/summary');
  expect(body).toMatchObject({
    membersOnline: 5,
    gamesInProgress: 1,
    yourHouses: [{ id: 'critical-misses' }],
  });
  const events: UpcomingEvent[] = body.upcomingEvents;
  expect(events.find(({ kind }) => kind === 'house')).toMatchObject({ houseId: 'critical-misses' });
  const starts = events.map(({ startsAt }) => toEpochMs(startsAt));
  // The sorted copy leaves the received order untouched. Sorting in place would compare the array
  // with itself and pass in any case.
  expect(starts).toEqual(starts.toSorted((a, b) => a - b));
});
