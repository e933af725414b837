/*
 * Sends the same day in four different years to a table of calls, through one signed-in account of
 * a fresh service, and compares the status codes.
 */
import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../testing/visitors';

const SHOP = '/api/shops/crooked-lantern';

/** API path → a valid request body with the given date. */
const DATED = {
  [`${SHOP}/series`]: (date: string) => ({
    rule: { freq: 'weekly', interval: 1, weekday: 5, time: '19:00' },
    template: { title: 'Bingo' },
    startsOn: date,
  }),
  // Cuts the date to the form of this call: the year 2099 gives '2099-09-01T18:00' here, and
  // '2099-09-01' for a release.
  [`${SHOP}/events`]: (date: string) => ({ title: 'Bingo', startLocal: date.slice(0, 16) }),
  [`${SHOP}/announcements`]: (date: string) => ({ title: 'Bingo', endsAt: date }),
  [`${SHOP}/releases`]: (date: string) => ({ name: 'Bingo', releaseDate: date.slice(0, 10) }),
  '/api/admin/feed': (date: string) => ({ kind: 'ANNOUNCEMENT', title: 'Bingo', body: '', expiresAt: date }),
  '/api/tournament/tournaments': (date: string) => ({ name: 'Bingo', startsAt: date }),
};

test('calls that take a date refuse years far in the past or future', async () => {
  const { account, call } = signInAs(await startTestService(), 'MarloTinderbox');
  // One of the paths lies under `/api/admin`, so the account is made an admin first.
  account.role = 'admin';
  for (const [path, withDate] of Object.entries(DATED)) {
    const statuses: number[] = [];
    for (const year of ['+275760', '9999', '0202', '2099'])
      statuses.push((await call(`POST /${path.slice(1)}`, withDate(`${year}-09-01T18:00:00.000Z`))).status);
    // The path stands in both lists so that a failure names the call.
    expect([path, ...statuses]).toEqual([path, 400, 400, 400, 201]);
  }
});
