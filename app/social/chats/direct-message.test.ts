/*
 * Checks how the service's answers to a direct message become navigation and toasts. The service
 * is replaced by prepared answers, and the cases pass the result of openDirectMessage on to
 * notifyDirectMessageResult, because only the second function shows a toast.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useToastStore } from '../../core/toasts/toast-store';
import { notifyDirectMessageResult, openDirectMessage } from './direct-message';

beforeEach(() => useToastStore.setState({ toasts: [] }));

const navigate = vi.fn();

// The space in the id shows that it is encoded for the address, where "c 1" becomes "c%201". An
// answer without `pending` must open the conversation without a toast.
test.each([
  [{ id: 'c 1' }, []],
  [{ id: 'c 1', pending: true }, [{ title: 'Request sent' }]],
])('a conversation opens when the service answers %j', async (answer, toasts) => {
  const requests = fakeService({ 'POST /api/conversations': answer });
  notifyDirectMessageResult(await openDirectMessage('p2', navigate));
  expect(requests[0]?.body).toEqual({ memberIds: ['p2'] });
  expect(navigate).toHaveBeenCalledWith('/social/chats/c%201');
  expect(useToastStore.getState().toasts).toMatchObject(toasts);
});

const IN_CHATS =
  'This player already sent you a message request. Open Message requests in your Chats to accept it.';

// The cases go from refusals with a known code to bare statuses, then to an error that is text and
// one that isn't. The last two are no refusals, so they end in the general text.
test.each([
  [
    refusal(403, { code: 'REQUEST_UNAVAILABLE', error: ' Not open. ' }),
    'Not open. You can send a friend request instead.',
  ],
  [refusal(409, { code: 'REQUEST_INCOMING', error: 'No.' }), IN_CHATS],
  [refusal(409, { code: 'REQUEST_LIMIT' }), 'That message request could not be sent right now.'],
  [refusal(429), 'Too many requests. Try again later.'],
  [refusal(404), 'That request is no longer available.'],
  [refusal(500, { error: 'Broken.' }), 'Broken.'],
  [refusal(500, { error: 5 }), 'Could not send the message.'],
  [{}, 'Could not open the message.'],
  [() => Promise.reject(new TypeError()), 'Could not open the message.'],
])("an error is shown if the conversation can't be opened: %#", async (answer, body) => {
  // The mock is shared by the tests, so calls from earlier ones could otherwise make the last
  // check fail.
  navigate.mockClear();
  fakeService({ 'POST /api/conversations': answer });
  notifyDirectMessageResult(await openDirectMessage('p2', navigate));
  expect(useToastStore.getState().toasts).toMatchObject([{ title: 'Message not sent', body }]);
  expect(navigate).not.toHaveBeenCalled();
});

test('without a player id no request is sent', async () => {
  const requests = fakeService({});
  expect(await openDirectMessage('', navigate)).toMatchObject({
    ok: false,
    error: 'Could not open the message.',
  });
  // A failed request would give the same result as above, so only the empty list proves that the
  // function returned before sending one.
  expect(requests).toEqual([]);
});
