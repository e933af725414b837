/*
 * Checks what late, failed or outdated answers leave in the House store. Each test starts with the
 * House owls open and its one announcement loaded. The tests then swap the canned answers, and
 * some hold an answer back with a promise they resolve themselves, so that the order of events is
 * fixed.
 */
import { beforeEach, expect, test } from 'vitest';
import { beginSession } from '../core/session/session';
import { fakeService } from '../core/testing/fake-service';
import { leaveHouse } from './house-requests';
import { useHouseStore } from './house-store';

const { getState } = useHouseStore;
const notices = () => getState().announcements?.map(({ text }) => text);

/** The answers for a House of which the player is a member, with one announcement. */
const houseOf = (id: string, more: Parameters<typeof fakeService>[0] = {}) => ({
  [`GET /api/groups/${id}`]: { id, viewerStatus: 'ACTIVE' },
  [`GET /api/groups/${id}/announcements`]: { announcements: [{ id: 'a1', text: `Only for ${id}` }] },
  [`GET /api/groups/${id}/events`]: { events: [] },
  ...more,
});

beforeEach(async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  fakeService(houseOf('owls'));
  await getState().loadHouse('owls');
  await getState().loadAnnouncements('owls');
  expect(notices()).toEqual(['Only for owls']);
});

test('opening another House removes all data of the previous one, and late answers are ignored', async () => {
  let tellLate = (_: object) => {};
  const late = new Promise<object>((resolve) => {
    tellLate = resolve;
  });
  // Only owls has answers, so opening foxes fails. This shows that the old data goes even when no
  // new data arrives.
  fakeService({ ...houseOf('owls', { 'GET /api/groups/owls/announcements': () => late }) });
  const refreshed = getState().loadAnnouncements('owls');
  await getState().loadHouse('foxes');
  // By now foxes is open, so this answer for owls no longer matches the open id and is dropped.
  tellLate({ announcements: [{ id: 'a2', text: 'Also for owls' }] });
  await refreshed;
  expect(getState()).toMatchObject({ current: null, announcements: null, events: null });
  expect(getState().errors.current).toBe('Failed to load house');
});

test('a failed reload keeps the House and its announcements', async () => {
  // No request has an answer now, so both reloads below fail.
  fakeService({});
  await getState().loadHouse('owls');
  await getState().loadAnnouncements('owls');
  expect(getState()).toMatchObject({ current: { id: 'owls' }, errors: { current: 'Failed to load house' } });
  expect(notices()).toEqual(['Only for owls']);
});

test('leaving a House removes its data, and late answers are ignored', async () => {
  fakeService(
    houseOf('owls', {
      'GET /api/groups/mine': [{ id: 'owls' }, { id: 'foxes' }],
      'DELETE /api/groups/owls/members/me': {},
    }),
  );
  await getState().loadMine();
  // Started before leaving and not awaited yet. If it is still waiting when forgetHouse runs, it
  // is cancelled there, so its answer can't bring the House back.
  const refreshed = getState().loadHouse('owls');
  await leaveHouse('owls');
  await refreshed;
  expect(getState()).toMatchObject({ mine: [{ id: 'foxes' }], current: null, announcements: null });
});

test('only the answer to the latest search counts, and it may lack a total', async () => {
  let answerFirst = (_: object) => {};
  const first = new Promise<object>((resolve) => {
    answerFirst = resolve;
  });
  const filters = {
    q: '',
    sort: 'members',
    type: null,
    recruiting: false,
    playstyle: null,
    games: [],
  } as const;
  // The first search is held back. Page 1 is the second page of 24, hence offset=24, and its
  // answer is a bare list, for which the store sets the total to null.
  fakeService({
    'GET /api/groups?sort=members&limit=24&paged=1': () => first,
    'GET /api/groups?games=MTG&sort=members&limit=24&offset=24&paged=1': [{ id: 'owls' }],
  });
  const early = getState().loadBrowse({ ...filters, page: 0 });
  await getState().loadBrowse({ ...filters, games: ['MTG'], page: 1 });
  // If this late answer counted, browse would be empty and the total 60.
  answerFirst({ rows: [], total: 60 });
  await early;
  expect(getState()).toMatchObject({ browse: [{ id: 'owls' }], browseTotal: null });
});
