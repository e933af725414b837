import type { MessageRequestErrorCode } from '#shared/api/conversations';
import { errorText } from '#shared/api/refusal';
import { ownValue } from '#shared/lib/records';

interface RefusedRequest {
  code?: unknown;
  status?: number;
  /** The error text of the service. */
  error?: unknown;
}

const NOT_NOW = 'That message request could not be sent right now.';

/** Error code → text. The service's own text is preferred, except where players must be told what to do instead. */
const TEXTS: Readonly<Record<MessageRequestErrorCode, (said: string) => string>> = {
  REQUEST_UNAVAILABLE: (said) =>
    `${said || "You can't send a message request to this player."} You can send a friend request instead.`,
  REQUEST_INCOMING: () =>
    'This player already sent you a message request. Open Message requests in your Chats to accept it.',
  REQUEST_BLOCKED: (said) => said || NOT_NOW,
  REQUEST_PENDING: (said) => said || NOT_NOW,
  REQUEST_LIMIT: (said) => said || NOT_NOW,
};

/** The text for a refused message request, or for a refused answer to one. */
export function messageRequestError({ code, status, error }: RefusedRequest): string {
  const said = errorText({ error }, '');
  const text = ownValue(TEXTS, code)?.(said) ?? said;
  if (text) return text;
  if (status === 429) return 'Too many requests. Try again later.';
  return status === 404 ? 'That request is no longer available.' : 'Could not send the message.';
}
