import type { ConversationMessage } from '#shared/api/conversation-messages';
import { PENDING_REQUEST_MESSAGE_LIMIT } from '#shared/api/conversations';

/** How many messages the player may still send before the other one has accepted the request. */
export function messagesLeftInPendingRequest(
  messages: readonly ConversationMessage[],
  myId: string | null | undefined,
): number {
  const own = messages.filter(({ playerId, kind }) => myId && playerId === myId && kind !== 'announcement');
  return Math.max(0, PENDING_REQUEST_MESSAGE_LIMIT - own.length);
}
