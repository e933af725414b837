/*
 * Takes messages from sockets, checks them, stores them and passes them on to open windows. A
 * message runs through send, which refuses by throwing; for commands from a socket, answerTo turns
 * that into an acknowledgement. Two kinds of rooms are used: one for each conversation, for
 * windows that have it open, and one under the player's id, which reaches them everywhere. Stored
 * messages are also offered to the reports, limited to what the reader has been shown.
 */
import { ConversationCommands, type SentMessageAnswer } from '#shared/api/conversation-messages';
import type { PlayerRecord } from '#shared/api/players';
import { TEXT_INPUT_MAX } from '#shared/chat/message-limits';
import { accounts } from '../../accounts/accounts';
import { bans } from '../../accounts/bans';
import { sessions } from '../../accounts/sessions';
import { attemptLimit } from '../../core/attempt-limit';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal, refusalOf } from '../../core/refusal';
import { rootNamespace } from '../../realtime/root-namespace';
import { reportableMessages } from '../../reports/reportable-messages';
import { messageWriter } from './message-writer';
import { talkBook } from './talk-book';
import { asSent, hasBeenShown, isMember, isQuotaUsed, type Message, type Talk } from './talks';

/** The client keeps no more messages than this. */
const HISTORY_MAX = 200;

/** The socket room of all windows that have this conversation open. */
const listenersOf = (id: string) => `conversation-${id}`;

/** Sending and reading messages in conversations. */
export function messages({ use }: Ground) {
  const { requireVerified } = use(sessions);
  const { byId } = use(accounts);
  const { io, handle } = use(rootNamespace);
  const { write } = use(messageWriter);
  const { spoken } = use(bans);
  const book = use(talkBook);
  // Counted by player and not by conversation: 20 messages within ten seconds, wherever they go.
  const pace = attemptLimit(use(clock).now, { most: 20, withinMs: 10_000, message: 'Slow down a little.' });

  function notifyMentioned(talk: Talk, { author, text, mentioned }: Message): void {
    const from = { playerId: author.id, name: author.displayName };
    for (const player of mentioned) {
      // Mentions can name former members too, and they must not receive a snippet of what is said
      // after they left.
      if (player === author || !isMember(talk, player)) continue;
      io.to(player.id).emit('chat:mention', { from, snippet: text, conversationId: talk.id });
    }
  }

  function send(player: PlayerRecord, conversationId: string, given: string): void {
    const talk = book.joined(player, conversationId);
    const text = spoken(player, given);
    if (text === '') throw new Refusal(400, 'There is nothing in it.');
    if (text.length > TEXT_INPUT_MAX) throw new Refusal(400, `Use at most ${TEXT_INPUT_MAX} characters.`);
    if (isQuotaUsed(talk, player)) {
      throw new Refusal(409, 'They have not accepted your request yet.', 'REQUEST_PENDING');
    }
    // Comes after the other checks, so refused messages don't use up the limit, and before write,
    // so nothing is stored if the limit refuses.
    pace.count(player.id);
    const message = write(talk, player, text);
    for (const seat of talk.seats) {
      if (seat.player === player) continue;
      seat.unread += 1;
      // A new message brings back someone who left a direct conversation. Seats that are asked or
      // declined keep their standing, though their unread count rises.
      if (seat.standing === 'left') seat.standing = 'in';
    }
    io.to(listenersOf(talk.id)).emit('chat:group:message', asSent(talk, message));
    notifyMentioned(talk, message);
  }

  handle(ConversationCommands, (connection) => {
    const { player } = connection.data;

    /** The acknowledgement for the sender, with the reason if the message was refused. */
    function answerTo(task: () => void): SentMessageAnswer {
      const refusal = refusalOf(task);
      return refusal ? { ok: false, ...refusal.body } : { ok: true };
    }

    return {
      'chat:group:join'({ conversationId }) {
        const { error } = answerTo(() => {
          // Has to come first: it throws for players who aren't in the conversation, before their
          // window enters the room.
          const talk = book.joined(player, conversationId);
          // Joining and reading the history happen in one go without waiting, so no message can be
          // sent in between and missed.
          connection.join(listenersOf(conversationId));
          const messages = talk.messages.slice(-HISTORY_MAX).map((message) => asSent(talk, message));
          connection.emit('chat:group:history', { conversationId, messages });
        });
        if (error) connection.emit('chat:group:error', { error });
      },
      'chat:group:leave': ({ conversationId }) => connection.leave(listenersOf(conversationId)),
      'chat:group:send': ({ conversationId, text }) =>
        answerTo(() => {
          // Checked again for each message, not just once when the socket connects.
          const account = byId(player.id);
          if (account) requireVerified(account);
          send(player, conversationId, text);
        }),
    };
  });

  use(reportableMessages).add('chat', (messageId, reader) => {
    // A message the reader was never shown is treated like one that doesn't exist.
    const talk = book.find((candidate) =>
      candidate.messages.some(
        (message) => message.id === messageId && hasBeenShown(candidate, message, reader),
      ),
    );
    if (!talk) return null;
    // A function, so the messages are read when they are needed, including those sent since the
    // lookup.
    const messages = () => talk.messages.map(({ time, ...message }) => ({ ...message, at: time }));
    return { kind: 'conversation', messages };
  });

  return {
    send,
    /** Stops sending this conversation's messages to the player's open windows. */
    shutOut: (player: PlayerRecord, { id }: Talk) => io.in(player.id).socketsLeave(listenersOf(id)),
  };
}
