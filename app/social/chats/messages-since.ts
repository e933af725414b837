import type { ConversationMessage } from '#shared/api/conversation-messages';

/** What came after the message of this id. */
export function messagesSince(
  messages: readonly ConversationMessage[],
  id: string | undefined,
): readonly ConversationMessage[] {
  return messages.slice(messages.findLastIndex((message) => message.id === id) + 1);
}
