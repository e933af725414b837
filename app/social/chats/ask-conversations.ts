import { nothing, type Read, type Schema } from '#shared/lib/reading';
import { pathPart } from '#shared/lib/urls';
import { quietFetch } from '../../core/api/authed-fetch';
import { callService, isRefusal } from '../../core/api/call-service';
import { messageRequestError } from './message-request-error';

interface Question extends RequestInit {
  /** The error text if the service sends none. */
  failure?: string;
  /** The error text if there was no response. */
  noAnswer?: string;
}

/**
 * Sends a request about conversations. It uses `quietFetch`, because conversations are loaded beside every screen and
 * refusals must open no prompt there.
 */
export async function askConversations<S extends Schema>(
  path: readonly string[],
  schema: S,
  request: Question = {},
): Promise<Read<S>> {
  const address = ['/api/conversations', ...path.map(pathPart)].join('/');
  return callService(address, schema, { ...request, via: quietFetch });
}

/** Accepts or rejects a message request. `requestError` is the error text, or null if there is nothing to show. */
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
    // The request no longer exists, so it will disappear from the list. No error is needed.
    const isGone = status === 404;
    const requestError = isGone ? null : messageRequestError({ code: body.code, status, error: body.error });
    return { isDone: false, requestError };
  }
}
