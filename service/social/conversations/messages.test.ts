/*
 * Checks live messaging over sockets: delivery, mentions, announcements, the limit before a
 * request is accepted, and what former members can still read or report. Three visitors, each with
 * an open socket, are set up anew with their own service before each test. Conversations are
 * opened over HTTP, and messages then go through the sockets. Where an event is awaited, its
 * listener is set before the action that causes it, or the event could be missed.
 */
import type { Socket } from 'socket.io-client';
import { beforeEach, expect, test } from 'vitest';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { mentionToken, shareToken } from '#shared/chat/message-tokens';
import { SECOND_MS } from '#shared/lib/dates';
import { clock } from '../../core/clock';
import { reportableMessages } from '../../reports/reportable-messages';
import { fillLongChat } from '../../testing/long-chat';
import { connect, next, signInAs, startTestService } from '../../testing/visitors';

let service: Awaited<ReturnType<typeof startTestService>>;
let juniper: Visitor;
let marlo: Visitor;
let newt: Visitor;

async function visitor(name: string) {
  const visitor = signInAs(service, name);
  const socket: Socket = await connect(service, visitor.token);
  return {
    ...visitor,
    socket,
    join(conversationId: string) {
      // The listener has to be in place before joining, because the history is sent as the direct
      // answer to it.
      const history = next(socket, 'chat:group:history');
      socket.emit('chat:group:join', { conversationId });
      return history as Promise<{ messages: ConversationMessage[] }>;
    },
    send: (conversationId: string, text: string) =>
      socket.emitWithAck('chat:group:send', { conversationId, text }),
  };
}
type Visitor = Awaited<ReturnType<typeof visitor>>;

/**
 * With a title this opens a group, without one a direct conversation.
 */
async function open(from: Visitor, to: Visitor, title?: string): Promise<string> {
  return (await from.call('POST /api/conversations', { memberIds: [to.player.id], title })).body.id;
}

beforeEach(async () => {
  service = await startTestService();
  juniper = await visitor('JuniperVale');
  marlo = await visitor('MarloTinderbox');
  newt = await visitor('NewtAtDawn');
});

test('members receive messages in the open conversation, and mentions everywhere', async () => {
  const chat = await open(juniper, marlo, 'Dice talk');
  // Both windows must be in the room before anything is sent, as messages go only to windows that
  // have the conversation open.
  await Promise.all([juniper.join(chat), marlo.join(chat)]);
  const heard = next(marlo.socket, 'chat:group:message') as Promise<ConversationMessage>;
  const mention = next(marlo.socket, 'chat:mention');
  const text = `${mentionToken(marlo.player.id)} see ${shareToken('shop', 'crooked-lantern')}`;
  // The text is sent with a space at both ends, and Marlo must receive it without them.
  expect(await juniper.send(chat, ` ${text} `)).toEqual({ ok: true });
  expect(await heard).toMatchObject({
    sender: 'JuniperVale',
    text,
    meta: {
      mentions: [{ playerId: marlo.player.id, name: 'MarloTinderbox' }],
      shares: [{ kind: 'shop', title: 'The Crooked Lantern' }],
    },
  });
  expect(await mention).toMatchObject({ conversationId: chat, from: { name: 'JuniperVale' } });
  // Having the conversation open does not mark it as read; that takes a separate call.
  const [listed] = (await marlo.call('GET /api/conversations')).body;
  expect(listed).toMatchObject({ id: chat, unreadCount: 1 });

  // The leading "# " turns the message into an announcement and is cut from its text.
  await juniper.send(chat, '# Table is set');
  const { messages } = await juniper.join(chat);
  expect(messages.at(-1)).toMatchObject({ text: 'Table is set', kind: 'announcement' });

  const error = next(newt.socket, 'chat:group:error');
  newt.socket.emit('chat:group:join', { conversationId: chat });
  expect(await error).toEqual({ error: 'You are not in this conversation.' });
});

test('up to three messages can be sent before the other player accepts', async () => {
  const chat = await open(marlo, newt);
  // "#Two" would be an announcement elsewhere. Here it is just one of the three messages that may
  // be sent before Newt accepts.
  for (const text of ['One', '#Two', 'Three']) expect(await marlo.send(chat, text)).toEqual({ ok: true });
  expect(await marlo.send(chat, 'Four')).toMatchObject({ ok: false, code: 'REQUEST_PENDING' });

  const accepted = next(marlo.socket, 'chat:request:accepted');
  expect((await newt.call(`POST /api/conversations/${chat}/requests/accept`)).status).toBe(204);
  // The request was used up by the first answer.
  expect((await newt.call(`POST /api/conversations/${chat}/requests/accept`)).status).toBe(404);
  await accepted;
  expect(await marlo.send(chat, 'Four')).toEqual({ ok: true });
  // Three messages from before and one from after accepting; the refused "Four" was never stored.
  expect((await newt.join(chat)).messages).toHaveLength(4);
});

test('a member who is removed from a group can no longer read or write there', async () => {
  const chat = await open(juniper, marlo, 'Dice talk');
  await marlo.join(chat);
  const member = `/api/conversations/${chat}/members/${marlo.player.id}` as const;
  // Marlo is a member but not the owner, so he can't delete the group.
  expect((await marlo.call(`DELETE /api/conversations/${chat}`)).status).toBe(403);
  expect((await juniper.call(`DELETE ${member}`)).status).toBe(204);
  expect(await marlo.send(chat, 'Hello?')).toMatchObject({ ok: false });

  // Marlo's socket stays connected and keeps listening, so a message that still reached him would
  // end up in this list.
  const heard: unknown[] = [];
  marlo.socket.on('chat:group:message', (message) => heard.push(message));
  // The owner's window may still list the former member.
  const mention = mentionToken(marlo.player.id);
  await juniper.send(chat, `Gone, then, ${mention}.`);
  // This round trip to the service gives a wrongly delivered message time to arrive before the
  // list is checked.
  await marlo.call('GET /api/conversations');
  expect(heard).toEqual([]);
  // Marlo's own "Hello?" was refused, so the first message is Juniper's. His name is still
  // resolved although he has left, because mentions also look at former members.
  const [said] = (await juniper.join(chat)).messages;
  expect(said?.meta?.mentions).toEqual([{ playerId: marlo.player.id, name: 'MarloTinderbox' }]);
});

test('former members can still report the messages that they have seen', async () => {
  const chat = (
    await juniper.call('POST /api/conversations', {
      memberIds: [marlo.player.id, newt.player.id],
      title: 'Dice talk',
    })
  ).body.id;
  const remove = (path: string) => juniper.call(`DELETE /api/conversations/${chat}${path}`);
  await juniper.send(chat, 'You are all cheats.');
  await remove(`/members/${marlo.player.id}`);
  // The second message needs a later time than Marlo's removal, otherwise the two could not be
  // told apart by time.
  service.use(clock).advance(SECOND_MS);
  await juniper.send(chat, 'Marlo most of all.');
  const [first, second] = (await juniper.join(chat)).messages;
  // The whole group is deleted before anything is reported, so reports have to work without any
  // member left.
  await remove('');
  const { find } = service.use(reportableMessages);
  // The answers are in the order Marlo, Juniper, Newt.
  const canReport = (id = '') =>
    [marlo, juniper, newt].map(({ player }) => find('chat', id, player)?.text !== undefined);
  // Newt was invited to the group but never accepted.
  expect([canReport(first?.id), canReport(second?.id)]).toEqual([
    [true, true, false],
    [false, true, false],
  ]);
});

test('opening a long conversation returns only its latest messages, and only to members', async () => {
  const chat = fillLongChat(service, 201);
  const { messages } = await juniper.join(chat);
  // Of 201 messages the latest 200 are returned, so the first one is missing and the list begins
  // with the second. The space after the 2 keeps "Message 20" from matching.
  expect([messages.length, messages[0]?.text]).toEqual([200, expect.stringContaining('Message 2 ')]);
  const error = next(newt.socket, 'chat:group:error');
  newt.socket.emit('chat:group:join', { conversationId: chat });
  await error;
});
