import { nothing, type Read, type Schema } from '#shared/lib/reading';
import { pathPart } from '#shared/lib/urls';
import { quietFetch } from '../../core/api/authed-fetch';
import { callService, isRefusal } from '../../core/api/call-service';
import { messageRequestError } from './message-request-error';

interface Question extends RequestInit {
  /** What to say when the service doesn't say itself what went wrong. */
  failure?: string;
  /** What to say when there was no answer at all. */
  noAnswer?: string;
}

/** Asks about conversations, which stand beside every screen, so that a refusal interrupts nobody. */
export async function askConversations<S extends Schema>(
  path: readonly string[],
  schema: S,
  request: Question = {},
): Promise<Read<S>> {
  const address = ['/api/conversations', ...path.map(pathPart)].join('/');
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
