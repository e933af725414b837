import { MessageMeta } from '#shared/chat/segments';
import { filledText, flag, id, list, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import type { EventsOf } from './events';

/** Messages in conversations, sent over the app-wide connection. */

export const ConversationMessage = record({
  id,
  conversationId: id,
  playerId: text,
  /** A display name. */
  sender: text,
  /** The text with its tokens; `meta` holds their details. */
  text,
  meta: optional(MessageMeta),
  /** ISO time. */
  time: text,
  /** Not set for ordinary messages. */
  kind: optional(oneOf(['announcement'])),
});
export type ConversationMessage = Read<typeof ConversationMessage>;

export const ConversationServerEvents = {
  /** The latest messages, oldest first. Sent after joining. */
  'chat:group:history': record({ conversationId: id, messages: list(ConversationMessage) }),
  'chat:group:message': ConversationMessage,
  'chat:group:error': record({ error: filledText }),
};
export type ConversationServerEvents = EventsOf<typeof ConversationServerEvents>;

/** After `chat:group:join`, the client receives every new message of the conversation. */
export const ConversationCommands = {
  'chat:group:join': record({ conversationId: id }),
  'chat:group:leave': record({ conversationId: id }),
  'chat:group:send': record({ conversationId: id, text }),
};
export type ConversationCommands = EventsOf<typeof ConversationCommands>;

/** Answers `chat:group:send`. The message itself is sent to everybody who has joined, including its sender. */
export const SentMessageAnswer = record({ ok: flag, code: optional(text), error: optional(filledText) });
export type SentMessageAnswer = Read<typeof SentMessageAnswer>;
