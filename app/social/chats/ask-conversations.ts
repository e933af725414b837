import { isSafeId } from '#shared/lib/ids';
import { nothing, type Read, type Schema } from '#shared/lib/reading';
import { quietFetch } from '../../core/api/authed-fetch';
import { callService, isRefusal } from '../../core/api/call-service';
import { messageRequestError } from './message-request-error';

interface Question extends RequestInit {
  /** What to say when the service doesn't say itself what went wrong. */
  failure?: string;
  query?: string;
}

/**
 * Asks about conversations, which stand beside every screen, so that a refusal interrupts nobody. Ids may come from a
 * link, and must not lead the request elsewhere.
 */
export async function askConversations<S extends Schema>(
  path: readonly string[],
  schema: S,
  { query = '', ...request }: Question = {},
): Promise<Read<S>> {
  if (!path.every(isSafeId)) throw new Error('An id that names nothing');
  const address = ['/api/conversations', ...path].join('/') + query;
  return callService(address, schema, { ...request, via: quietFetch });
}

/** Lets somebody talk to the player, or not. Answers why it can't be done, or null where there is nothing to say. */
export async function respondToMessageRequest(
  conversationId: string,
  action: 'accept' | 'reject',
): Promise<{ isDone: boolean; requestError: string | null }> {
  try {
    await askConversations([conversationId, 'requests', action], nothing, { method: 'POST' });
    return { isDone: true, requestError: null };
  } catch (error) {
    if (!isRefusal(error)) return { isDone: false, requestError: 'Could not reach the server.' };
    const { status, body } = error;
    // One that is gone will not be in the list any more.
    const isGone = status === 404;
    const requestError = isGone ? null : messageRequestError({ code: body.code, status, error: body.error });
    return { isDone: false, requestError };
  }
}
