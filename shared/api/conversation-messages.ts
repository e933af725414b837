import { MessageMeta } from '#shared/chat/segments';
import { filledText, flag, id, list, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import type { EventsOf } from './events';

/** What is said in conversations, on the app-wide connection. */

export const ConversationMessage = record({
  id,
  conversationId: id,
  playerId: text,
  /** A display name. */
  sender: text,
  /** With its tokens, which `meta` describes. */
  text,
  meta: optional(MessageMeta),
  /** ISO time. */
  time: text,
  /** Ordinary messages have none. */
  kind: optional(oneOf(['announcement'])),
});
export type ConversationMessage = Read<typeof ConversationMessage>;

export const ConversationServerEvents = {
  /** What was said last, in its order, for whoever has joined. */
  'chat:group:history': record({ conversationId: id, messages: list(ConversationMessage) }),
  'chat:group:message': ConversationMessage,
  'chat:group:error': record({ error: filledText }),
};
export type ConversationServerEvents = EventsOf<typeof ConversationServerEvents>;

/** Who has joined is sent what is said from then on. */
export const ConversationCommands = {
  'chat:group:join': record({ conversationId: id }),
  'chat:group:leave': record({ conversationId: id }),
  'chat:group:send': record({ conversationId: id, text }),
};
export type ConversationCommands = EventsOf<typeof ConversationCommands>;

/** Answers `chat:group:send`. The message itself comes to everybody who has joined, its sender among them. */
export const SentMessageAnswer = record({ ok: flag, code: optional(text), error: optional(filledText) });
export type SentMessageAnswer = Read<typeof SentMessageAnswer>;
