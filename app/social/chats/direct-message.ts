import { NewConversationAnswer, type NewConversationRequest } from '#shared/api/conversations';
import { textOf } from '#shared/lib/texts';
import { callService, isRefusal } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { useToastStore } from '../../core/toasts/toast-store';
import { chatPath } from '../social-routes';
import { useConversationStore } from './conversation-store';
import { messageRequestError } from './message-request-error';

export type DirectMessageResult =
  | { ok: true /** The other player has to accept it first. */; pending: boolean; conversationId: string }
  | { ok: false; error: string; code: string | null };

const NOT_OPENED: DirectMessageResult = { ok: false, error: 'Could not open the message.', code: null };

/** Opens the conversation with a player, or starts one. */
export async function openDirectMessage(
  playerId: string,
  navigate: (path: string) => unknown,
): Promise<DirectMessageResult> {
  if (!playerId) return NOT_OPENED;
  try {
    const request = jsonRequest<NewConversationRequest>('POST', { memberIds: [playerId] });
    const { id, pending } = await callService('/api/conversations', NewConversationAnswer, request);
    navigate(chatPath(id));
    // A new conversation isn't in the list yet, which may already be visible.
    void useConversationStore.getState().loadConversations();
    return { ok: true, pending, conversationId: id };
  } catch (failure) {
    if (!isRefusal(failure)) return NOT_OPENED;
    const { status, body } = failure;
    return {
      ok: false,
      error: messageRequestError({ code: body.code, status, error: body.error }),
      code: textOf(body.code) || null,
    };
  }
}

/** Shows a toast for errors and sent requests. In other cases the open conversation is enough. */
export function notifyDirectMessageResult(result: DirectMessageResult): void {
  const { push } = useToastStore.getState();
  if (!result.ok) push({ title: 'Message not sent', body: result.error, tone: 'error' });
  else if (result.pending) {
    push({ title: 'Request sent', body: "They'll see it in Message requests.", tone: 'success' });
  }
}
