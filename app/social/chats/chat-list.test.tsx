/*
 * Tests the chats tab as a player sees it, from the list and message requests to open
 * conversations and new groups. HTTP answers come from `fakeService`, and live messages are pushed
 * in through `fakeConnection.tell`. The tests share one set of answers, in which the player is
 * `p1`, and override single calls where a refusal or a success is needed.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { useLfgStore } from '../../players/lfg-store';
import { ChatsTab } from './chats-tab';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});
beforeAll(loadParts);

/**
 * Ada is both a member of the group and a friend, while Dan is only a friend. The invitation test
 * relies on this difference.
 */
const ADA = { playerId: 'p2', displayName: 'Ada', role: 'member' };
const ME = { playerId: 'p1', displayName: 'Me', role: 'owner' };
const GROUP = { id: 'c1', kind: 'group', title: 'Dice', members: [ME, ADA], myRole: 'owner' };
const DIRECT = { id: 'c2', kind: 'dm', peer: { displayName: 'Bea' }, members: [{ ...ME, role: 'member' }] };
/**
 * The unread counts 99 and 98 sit on either side of the point where the badge changes to "99+".
 * The short `GROUP` and `DIRECT` objects also answer the calls for a single conversation.
 */
const ANSWERS = {
  'GET /api/conversations': [
    { ...GROUP, role: 'owner', memberCount: 2, unreadCount: 99 },
    { ...DIRECT, pendingOutgoing: true, unreadCount: 98 },
  ],
  'GET /api/conversations/requests': {
    requests: [
      { conversationId: 'c3', requester: { id: 'p3', displayName: 'Cid' }, waiting: 1, sharedHouses: 2 },
    ],
  },
  'GET /api/conversations/c1': GROUP,
  'GET /api/conversations/c2': DIRECT,
  'GET /api/friends': [
    { friendshipId: 'f1', player: { id: 'p2', displayName: 'Ada' } },
    { friendshipId: 'f2', player: { id: 'p4', displayName: 'Dan' } },
  ],
};

/**
 * Returns the text as it was after loading. Tests that go on to change the page read it again
 * through `pageText`.
 */
async function open(path: string): Promise<string> {
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <ChatsTab />
      <Address />
    </MemoryRouter>,
  );
  await act(async () => {});
  return host.textContent ?? '';
}
const pageText = () => document.body.textContent;
const messageBox = () => document.querySelector('textarea');

// Puts the shared stores and the connection back to a signed-in, live state, since one test sets
// the LFG store to offline and that would carry over to the next.
beforeEach(() => {
  fakeConnection.setConnected(true);
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ playerId: 'p1', canReport: true });
  useLfgStore.setState({ status: 'live' });
  vi.stubGlobal('IntersectionObserver', vi.fn());
});

test('the list shows unread messages, pending requests and message requests by others', async () => {
  // A 404 means that the request no longer exists. Accepting it then counts as not done, so the
  // page must stay on the list instead of opening the conversation.
  const requests = fakeService({ ...ANSWERS, 'POST /api/conversations/c3/requests/accept': refusal(404) });
  const text = await open('/social/chats');
  // Badge, member count and the visually hidden word run together in the text: "99+", "2", "
  // members".
  expect(text).toContain('Dice99+2 members');
  expect(text).toContain('Bea98Pending');
  expect(text).toContain('1 message waiting · 2 shared Houses');
  await press('Approve Cid');
  expect(address()).toBe('/social/chats');
  expect(requests.some(({ call }) => call.endsWith('/requests/accept'))).toBe(true);
});

test('while a request is pending, the message field shows how many messages are left', async () => {
  fakeService(ANSWERS);
  await open('/social/chats/c2');
  // Delivers a message by the player, as the connection would. The id also serves as the text.
  const say = (id: string) =>
    act(() =>
      fakeConnection.tell('chat:group:message', { id, conversationId: 'c2', playerId: 'p1', text: id }),
    );
  say('m1');
  say('m2');
  // Two of the three messages allowed before acceptance are used, so one is left. The third one
  // disables the field.
  expect(pageText()).toContain('so you can send 1 more message.');
  expect(messageBox()?.placeholder).toBe('Request pending — 1 of 3 messages left');
  say('m3');
  expect(messageBox()?.placeholder).toBe('Waiting for them to accept your request');
  expect(messageBox()?.disabled).toBe(true);
  // Being offline takes precedence over the pending request in the placeholder.
  act(() => useLfgStore.setState({ status: 'offline' }));
  expect(messageBox()?.placeholder).toBe('Reconnecting…');
  expect(pageText()).toContain('Offline — reconnecting…');
});

test('only new messages by others are announced to screen readers', async () => {
  fakeService(ANSWERS);
  await open('/social/chats/c1');
  const message = (id: string, playerId: string) => ({
    id,
    conversationId: 'c1',
    playerId,
    sender: playerId,
    text: `Text ${id}`,
  });
  const spoken = () => document.querySelector('[role="log"]')?.textContent;
  // History fills the page but must not reach the live region, or opening a chat would read out
  // old messages.
  act(() => {
    const messages = [message('m0', 'p2'), message('m1', 'p2')];
    fakeConnection.tell('chat:group:history', { conversationId: 'c1', messages });
  });
  expect(pageText()).toContain('Text m1');
  expect(spoken()).toBe('');
  act(() => fakeConnection.tell('chat:group:message', message('m2', 'p1')));
  act(() => fakeConnection.tell('chat:group:message', message('m3', 'p2')));
  // `m2` is the player's own message, so only `m3` is spoken.
  expect(spoken()).toBe('p2: Text m3');
});

test('a group stays open until the service has deleted it', async () => {
  const call = 'DELETE /api/conversations/c1';
  // The first attempt is refused, which must leave the dialog open with the service's error and
  // the address unchanged.
  fakeService({ ...ANSWERS, [call]: refusal(500, { error: 'Not now.' }) });
  await open('/social/chats/c1');
  await press('Delete');
  // Looked up on each call, so the checks see the dialog as it currently is.
  const dialog = () => document.querySelector('[role="dialog"]');
  const confirm = () =>
    act(async () => dialog()?.querySelector<HTMLButtonElement>('.qlmr-btn--danger')?.click());
  await confirm();
  expect(dialog()?.textContent).toContain('Not now.');
  expect(address()).toBe('/social/chats/c1');
  // Swaps in a service that accepts the deletion. The same dialog is then confirmed again, and
  // only now does the page leave the chat.
  fakeService({ ...ANSWERS, [call]: {} });
  await confirm();
  expect(address()).toBe('/social?tab=chats');
});

test("only friends who aren't in the group can be invited, and a new group can be created with them", async () => {
  const requests = fakeService({ ...ANSWERS, 'POST /api/conversations': { id: 'c9' } });
  await open('/social/chats/c1');
  const offered = [...document.querySelectorAll('option')].map(({ textContent }) => textContent);
  // Ada is left out because she is in the group already.
  expect(offered).toEqual(['Select…', 'Dan']);
  await fill('invited', 'p4');
  // No answer is set up for the invitation, so it fails. The selection must survive, so that the
  // player can try again without choosing anew.
  await submitForm();
  expect(document.body.textContent).toContain('Failed to invite.');
  expect(document.querySelector<HTMLSelectElement>('[name=invited]')?.value).toBe('p4');
  // `with` selects the friend in advance, so the chat can be created at once. The title wasn't
  // filled in, and "Group Chat" is sent.
  await open('/social/chats/new?with=p4');
  await press('Create Chat');
  const made = requests.find(({ call }) => call === 'POST /api/conversations');
  expect(made?.body).toEqual({ title: 'Group Chat', memberIds: ['p4'] });
  expect(address()).toBe('/social/chats/c9');
});
