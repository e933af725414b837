import type { MessageRequestErrorCode } from '#shared/api/conversations';
import { errorText } from '#shared/api/refusal';
import { ownValue } from '#shared/lib/records';

interface RefusedRequest {
  code?: unknown;
  status?: number;
  /** What the service says itself. */
  error?: unknown;
}

const NOT_NOW = 'That message request could not be sent right now.';

/** By code. What the service says comes first, but not where players have to be told where to go. */
const TEXTS: Readonly<Record<MessageRequestErrorCode, (said: string) => string>> = {
  REQUEST_UNAVAILABLE: (said) =>
    `${said || "You can't send a message request to this player."} You can send a friend request instead.`,
  REQUEST_INCOMING: () =>
    'This player already sent you a message request. Open Message requests in your Chats to accept it.',
  REQUEST_BLOCKED: (said) => said || NOT_NOW,
  REQUEST_PENDING: (said) => said || NOT_NOW,
  REQUEST_LIMIT: (said) => said || NOT_NOW,
};

/** Why a message to somebody, or the answer to their request, came to nothing. */
export function messageRequestError({ code, status, error }: RefusedRequest): string {
  const said = errorText({ error }, '');
  const text = ownValue(TEXTS, code)?.(said) ?? said;
  if (text) return text;
  if (status === 429) return 'Too many requests. Try again later.';
  return status === 404 ? 'That request is no longer available.' : 'Could not send the message.';
}
