import type { ConversationMessage } from '#shared/api/conversation-messages';

/** The messages after the one with this id. */
export function messagesSince(
  messages: readonly ConversationMessage[],
  id: string | undefined,
): readonly ConversationMessage[] {
  return messages.slice(messages.findLastIndex((message) => message.id === id) + 1);
}
