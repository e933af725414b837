/*
 * Runs the actions of the invitation store against a faked service and looks at the list, the
 * toasts and the rejections that result. Every test starts with the invitations `a` and `b`
 * loaded; calling `fakeService` again then sets the answers for the step that follows. The texts
 * for the expiry are checked at the end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS } from '#shared/lib/dates';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useToastStore } from '../../core/toasts/toast-store';
import { useHouseInviteStore } from './house-invite-store';
import { houseInviteExpiryText } from './house-invite-texts';

/**
 * Called anew for each look, because a state kept from earlier wouldn't show later changes.
 */
const { getState } = useHouseInviteStore;
const LOAD = 'GET /api/me/house-invites';
const invite = (id: string, imageUrl: string | null = null) => ({
  id,
  house: { id: `house of ${id}`, imageUrl },
});
const ids = () => getState().invites.map(({ id }) => id);
const toasts = () => useToastStore.getState().toasts.map(({ title }) => title);

beforeEach(async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  // One path leads to an uploaded picture and gets the server's origin in front. The other leads
  // elsewhere on the server and must come out as null.
  fakeService({ [LOAD]: { invites: [invite('a', '/uploads/a.png'), invite('b', '/api/me')] } });
  await getState().load();
});

test('unsafe picture URLs are removed, and a failed request changes nothing', async () => {
  expect(getState().invites.map(({ house }) => house.imageUrl)).toEqual([
    `${SERVER_ORIGIN}/uploads/a.png`,
    null,
  ]);
  fakeService({ [LOAD]: refusal(500) });
  await getState().load();
  expect(ids()).toEqual(['a', 'b']);
});

// Each row has the answer, the outcome and the toasts. PENDING comes without a `houseId`, which is
// then taken from the listed invitation. A 410 is an outcome too, not a rejection.
test.each([
  [{ status: 'ACTIVE', houseId: 'h1' }, { kind: 'ACTIVE', houseId: 'h1' }, []],
  [{ status: 'PENDING' }, { kind: 'PENDING', houseId: 'house of a' }, ['Request sent to the House staff']],
  [refusal(410), { kind: 'EXPIRED' }, ['This invite expired']],
])('an accepted invitation is removed when the service answers %j', async (answer, outcome, told) => {
  fakeService({ 'POST /api/me/house-invites/a/accept': answer });
  expect(await getState().accept('a')).toEqual(outcome);
  expect(ids()).toEqual(['b']);
  expect(toasts()).toEqual(told);
});

test('an invitation is kept if the request fails, and removed if it had expired', async () => {
  // Only declining `b` has an answer. Both requests for `a` fail without a 410 and so keep it,
  // whereas the 410 for `b` removes it.
  fakeService({ 'POST /api/me/house-invites/b/decline': refusal(410) });
  await expect(getState().accept('a')).rejects.toThrow('Could not accept the invite');
  await expect(getState().decline('a')).rejects.toThrow('Could not decline the invite');
  await getState().decline('b');
  expect(ids()).toEqual(['a']);
});

test('sending an invitation shows a toast, or rejects with the reason', async () => {
  const path = 'POST /api/groups/h1/invites';
  fakeService({ [path]: {} });
  await getState().send('h1', 'p2');
  expect(toasts()).toEqual(['Invite sent']);
  fakeService({ [path]: refusal(409, { error: 'No.' }) });
  // The text follows from the status 409; the service's own "No." isn't shown.
  await expect(getState().send('h1', 'p2')).rejects.toThrow('Already a member');
  fakeService({});
  await expect(getState().send('h1', 'p2')).rejects.toThrow('Could not send the invite.');
});

test('a new invitation shows a toast with the name of the House and is added to the list', async () => {
  const navigate = vi.fn();
  fakeService({ [LOAD]: { invites: [invite('c')] } });
  getState().notify({ house: { name: 'x'.repeat(70) } }, navigate);
  // A notice without content still gets a toast, with a general name.
  getState().notify(undefined, navigate);
  expect(toasts()).toEqual([`${'x'.repeat(60)} - you're invited`, "A House - you're invited"]);
  useToastStore.getState().toasts[0]?.onClick?.();
  expect(navigate).toHaveBeenCalledWith('/social?tab=houses');
  // `notify` doesn't wait for the list that it asks for, so the test has to.
  await vi.waitFor(() => expect(ids()).toEqual(['c']));
});

test.each([
  [30, 'Expires in 2 days'],
  [20, 'Expires today'],
  [0.001, 'Expires today'],
  [0, 'Expired'],
  [-5, 'Expired'],
])('an invitation that expires in %d hours is labelled "%s"', (hours, text) => {
  const now = new Date(2026, 4, 1, 20).getTime();
  expect(houseInviteExpiryText(new Date(now + hours * HOUR_MS).toISOString(), now)).toBe(text);
  // A date that can't be read gets no label.
  expect(houseInviteExpiryText('whenever', now)).toBeNull();
});
