/*
 * Tests the conversation store against a fake service for its requests and a fake connection for
 * its socket events. `fakeService` takes the answers by method and path and returns the list of
 * requests made, `tell` plays an event from the server, and `sent.answer` is what the service
 * replies to a sent message. Most tests open the conversation c1 first, because the store ignores
 * messages for a conversation that isn't open. The signed-in player is p1, so messages by p2 are
 * those of somebody else.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { SentMessageAnswer } from '#shared/api/conversation-messages';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useToastStore } from '../../core/toasts/toast-store';
import { useConversationStore } from './conversation-store';

// Vitest moves this call above the imports, so the factory has to import the fake itself instead
// of using the import at the top.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});
/**
 * Hoisted along with the mocks, so that it exists when their factories run. It is an object so
 * that a test can change the answer later: the mock reads it at each call.
 */
const sent = vi.hoisted(() => ({ answer: null as SentMessageAnswer | null }));
vi.mock('../../core/realtime/ask-service', () => ({ askService: async () => sent.answer }));

const { getState } = useConversationStore;
const OPEN = { id: 'c1', kind: 'group', title: 'Dice', members: [{ playerId: 'p2' }] };
/**
 * Enough to load the list and to open c1 and mark it as read. Tests add the call they are about; a
 * call that isn't listed fails.
 */
const ANSWERS = {
  'GET /api/conversations': [
    { id: 'c1', unreadCount: 3 },
    { id: 'c2', unreadCount: 1 },
  ],
  'GET /api/conversations/requests': { requests: [] },
  'GET /api/conversations/c1': OPEN,
  'POST /api/conversations/c1/read': {},
};
/**
 * The number is used for both the id and the text, so `shown` can turn the texts back into numbers
 * and compare the order.
 */
const message = (number: number, playerId = 'p2') => ({
  id: `m${number}`,
  conversationId: 'c1',
  playerId,
  text: `${number}`,
});
const messages = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => message(from + index));
const shown = () => getState().messages.map(({ text }) => Number(text));
const tell = fakeConnection.tell;

beforeEach(() => {
  // Empty the array in place, because the fake connection keeps adding to this same one.
  fakeConnection.sent.length = 0;
  fakeConnection.setConnected(true);
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ playerId: 'p1' });
});

test('the open conversation receives messages, is marked as read, and is joined again after an outage', async () => {
  const requests = fakeService(ANSWERS);
  const reads = () => requests.filter(({ call }) => call.endsWith('/read')).length;
  await getState().loadConversations();
  await getState().openConversation('c1');
  // Opening c1 sets its count from 3 to 0 at once; c2 keeps its 1.
  expect(getState().conversations.map(({ unreadCount }) => unreadCount)).toEqual([0, 1]);

  // These 200 messages fill the list to its limit. The two events for c2 must change nothing, and
  // message 201 pushes out message 1, so the list begins with 2 and still has 200.
  tell('chat:group:history', { conversationId: 'c1', messages: messages(1, 200) });
  tell('chat:group:history', { conversationId: 'c2', messages: [] });
  tell('chat:group:message', { ...message(0), conversationId: 'c2' });
  tell('chat:group:message', message(201));
  expect([shown()[0], shown().length]).toEqual([2, 200]);
  // One read for opening the conversation and one for message 201. The player's own message 202
  // must not add a third.
  expect(reads()).toBe(2);
  tell('chat:group:message', message(202, 'p1'));
  expect(reads()).toBe(2);

  fakeConnection.setConnected(false);
  fakeConnection.setConnected(true);
  const join = ['chat:group:join', { conversationId: 'c1' }];
  // The first join comes from opening the conversation, the second from the connection coming
  // back.
  expect(fakeConnection.sent).toEqual([join, join]);
  getState().closeConversation();
  // Once the conversation is closed, a new connection must not join it again: the leave event
  // stays the last one.
  fakeConnection.setConnected(true);
  expect(fakeConnection.sent.slice(2)).toEqual([['chat:group:leave', { conversationId: 'c1' }]]);
});

test('messages that arrive while the window is hidden are marked as read when it is visible again', async () => {
  const requests = fakeService(ANSWERS);
  const reads = () => requests.filter(({ call }) => call.endsWith('/read')).length;
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await getState().openConversation('c1');
  tell('chat:group:message', message(1));
  // This read comes from opening the conversation, which doesn't depend on the window being
  // visible. The message itself has added none yet.
  expect(reads()).toBe(1);
  visibility.mockRestore();
  document.dispatchEvent(new Event('visibilitychange'));
  // The second event finds nothing unseen any more, so there is one more read and not two.
  document.dispatchEvent(new Event('visibilitychange'));
  expect(reads()).toBe(2);
});

test('a conversation that was closed while it was loading stays closed and unread', async () => {
  const requests = fakeService(ANSWERS);
  // Not awaited, so that the conversation is closed while its request is still under way.
  const opening = getState().openConversation('c1');
  getState().closeConversation();
  await opening;
  expect(getState().active).toBeNull();
  // The one request is the loading itself; no read may follow it.
  expect(requests).toHaveLength(1);
});

test.each([
  ['dm:1', ['GET /api/conversations/dm:1']],
  ['../friends', ['GET /api/conversations/..%2Ffriends']],
  ['..', []],
])('the id "%s" from a link can\'t lead to another path of the service', async (id, calls) => {
  const requests = fakeService({});
  await getState().openConversation(id);
  expect(getState().error).toBe('Could not open conversation.');
  // The slash is encoded, so the id remains a single part of the path. Encoding would leave ".."
  // as it is, so for that id no request may be made at all.
  expect(requests.map(({ call }) => call)).toEqual(calls);
});

test.each([
  [{ ok: true }, true, null],
  [{ ok: false, code: 'REQUEST_PENDING', error: 'Wait.' }, false, 'Wait.'],
  [{ ok: false, error: 'Too loud.' }, false, 'Too loud.'],
  [{ ok: false }, false, 'Failed to send message.'],
  [null, false, 'Failed to send message.'],
])('sending a message when the service answers %j', async (answer, isSent, error) => {
  fakeService(ANSWERS);
  await getState().openConversation('c1');
  sent.answer = answer;
  // The spaces around the text are no reason to refuse it: the store trims them before sending.
  expect(await getState().sendGroupMessage(' Hello ')).toBe(isSent);
  expect(getState().error).toBe(error);
});

test('a message whose answer was lost counts as sent if it has arrived', async () => {
  fakeService(ANSWERS);
  await getState().openConversation('c1');
  sent.answer = null;
  // The same text was already there before sending, so it must not count as proof. Only the second
  // "Hello", which arrives while the store waits for the answer, does.
  tell('chat:group:message', { ...message(1, 'p1'), text: 'Hello' });
  const sending = getState().sendGroupMessage('Hello');
  tell('chat:group:message', { ...message(2, 'p1'), text: 'Hello' });
  expect(await sending).toBe(true);
  // Nothing arrives this time. Both earlier messages are older than this attempt, so it counts as
  // failed.
  expect(await getState().sendGroupMessage('Hello')).toBe(false);
});

test('if the player has left the conversation, a refusal is shown as a toast', async () => {
  fakeService(ANSWERS);
  useToastStore.setState({ toasts: [] });
  await getState().openConversation('c1');
  sent.answer = { ok: false, error: 'Too loud.' };
  const sending = getState().sendGroupMessage('Hello');
  // Close the conversation before the answer is there: its error would otherwise appear in a place
  // the player has left.
  getState().closeConversation();
  await sending;
  expect(getState().error).toBeNull();
  expect(useToastStore.getState().toasts).toMatchObject([{ title: 'Message not sent', body: 'Too loud.' }]);
});

test.each([
  ['leave', () => getState().leave('c1'), 'DELETE /api/conversations/c1/members/p1', 'Failed to leave.'],
  ['delete', () => getState().deleteConversation('c1'), 'DELETE /api/conversations/c1', 'Failed to delete.'],
  ['rename', () => getState().rename('New'), 'PATCH /api/conversations/c1', 'Failed to rename.'],
  [
    'kick',
    () => getState().kick('p2'),
    'DELETE /api/conversations/c1/members/p2',
    'Failed to remove member.',
  ],
  ['invite', () => getState().invite('p3'), 'POST /api/conversations/c1/invite', 'Failed to invite.'],
])('%s succeeds only if the service confirms it', async (_name, act, call, failure) => {
  // Three rounds with the same action: a refusal shows the text of the service, an unlisted call
  // shows the general text of the action, and an empty answer counts as success.
  const answers = { ...ANSWERS, [call]: refusal(403, { error: 'Not you.' }) };
  fakeService(answers);
  await getState().openConversation('c1');
  expect(await act()).toBe(false);
  expect(getState()).toMatchObject({ active: OPEN, error: 'Not you.' });
  fakeService(ANSWERS);
  expect(await act()).toBe(false);
  expect(getState().error).toBe(failure);
  fakeService({ ...ANSWERS, [call]: {} });
  expect(await act()).toBe(true);
});

test('leaving a conversation that no longer exists succeeds', async () => {
  fakeService({ ...ANSWERS, 'DELETE /api/conversations/c1/members/p1': refusal(404) });
  await getState().openConversation('c1');
  expect(await getState().leave('c1')).toBe(true);
  expect(getState()).toMatchObject({ active: null, error: null });
});

test.each([
  [refusal(404), false, null],
  [refusal(429), false, 'Too many requests. Try again later.'],
  [() => Promise.reject(new TypeError()), false, 'Could not reach the server.'],
  [{}, true, null],
])('a message request is answered only once at a time: %#', async (answer, isDone, error) => {
  const call = 'POST /api/conversations/c9/requests/accept';
  const requests = fakeService({ ...ANSWERS, [call]: answer });
  // Both calls start before the first is answered. The second finds the conversation busy and
  // returns false without sending anything.
  const [first, second] = await Promise.all([
    getState().approveRequest('c9'),
    getState().approveRequest('c9'),
  ]);
  expect([first, second]).toEqual([isDone, false]);
  expect(getState()).toMatchObject({ requestError: error, requestBusy: [] });
  // The accept request is sent once, and both lists are loaded again whether or not it succeeded.
  expect(requests.map((request) => request.call)).toEqual([
    call,
    'GET /api/conversations/requests',
    'GET /api/conversations',
  ]);
});

test('a failed request keeps the message requests, and an invalid answer counts as none', async () => {
  const requests = 'GET /api/conversations/requests';
  const loadedWith = async (answer: object) => {
    fakeService({ [requests]: answer });
    await getState().loadRequests();
    return getState().requests.length;
  };
  const request = { conversationId: 'c9', requester: { id: 'p2', displayName: 'Basil' } };
  // The state is kept between these calls: the request loaded first survives the 500, but an
  // answer that can't be read replaces it with an empty list.
  expect(await loadedWith({ requests: [request] })).toBe(1);
  expect(await loadedWith(refusal(500))).toBe(1);
  expect(await loadedWith(new Response('<html>'))).toBe(0);
});
