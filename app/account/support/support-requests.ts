import {
  SentTicketAnswer,
  SupportTicket,
  SupportTicketAnswer,
  SupportTicketsAnswer,
} from '#shared/api/support-tickets';
import { nothing, readOr } from '#shared/lib/reading';
import { SUPPORT_LIMITS, type SupportTicketDraft } from '#shared/support/ticket-draft';
import { authedFetch } from '../../core/api/authed-fetch';
import { callService, type FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { SERVER_ORIGIN } from '../../core/api/origin';

interface Sender {
  /** Send the request without a token, even if there is one. */
  guest: boolean;
  appVersion: string;
}

/** The ticket is null if the answer doesn't contain a valid one. The request was successful nevertheless. */
type TicketResult = { ok: true; ticket: SupportTicket | null } | { ok: false; error: string };

const TICKETS = '/api/support/tickets';
const pathOf = (id: string) => `${TICKETS}/${encodeURIComponent(id)}`;

/** Like `getSupportTicket`, returns null if the request failed. */
export async function listSupportTickets(): Promise<SupportTicket[] | null> {
  const answer = await callService(TICKETS, SupportTicketsAnswer).catch(() => null);
  return answer?.tickets ?? null;
}

/** Converts null into a rejection, for `useAnswer`. */
export async function loaded<T>(answer: Promise<T | null>): Promise<T> {
  const found = await answer;
  if (found === null) throw new Error('The request failed');
  return found;
}

export async function getSupportTicket(id: string): Promise<SupportTicket | null> {
  const answer = await callService(pathOf(id), SupportTicketAnswer).catch(() => null);
  return answer?.ticket ?? null;
}

/**
 * Loads the screenshot and returns a blob URL for it, or null if there is none. Call `URL.revokeObjectURL` when it is
 * no longer shown.
 */
export async function getSupportAttachment(id: string): Promise<string | null> {
  try {
    const response = await authedFetch(`${SERVER_ORIGIN}${pathOf(id)}/attachment`);
    const type = response.headers.get('Content-Type')?.split(';')[0]?.trim() ?? '';
    const isPicture = SUPPORT_LIMITS.screenshotTypes.some((known) => known === type);
    return response.ok && isPicture ? URL.createObjectURL(await response.blob()) : null;
  } catch {
    return null;
  }
}

type ReplyResult = { ok: true } | { ok: false; error: string };

export async function replyToSupportTicket(id: string, text: string): Promise<ReplyResult> {
  const body = text.trim();
  const { body: limit } = SUPPORT_LIMITS;
  if (!body || body.length > limit) return { ok: false, error: `Reply must be 1 to ${limit} characters.` };
  const failure = 'Could not send your reply.';
  return callService(`${pathOf(id)}/messages`, nothing, {
    ...jsonRequest('POST', { body }),
    failure,
  }).then(
    () => ({ ok: true }),
    (error: FailedCall) => ({
      ok: false,
      error:
        error.status === 409
          ? 'This ticket has reached its message limit.'
          : supportErrorText(error, failure),
    }),
  );
}

export async function submitSupportTicket(
  draft: SupportTicketDraft<File>,
  { guest, appVersion }: Sender,
): Promise<TicketResult> {
  const fields = {
    category: draft.category,
    subject: draft.subject.trim(),
    body: draft.body.trim(),
    surface: 'desktop',
    appVersion,
    // A honeypot field: the service rejects requests in which a bot has filled it in.
    ...(guest && { contactEmail: draft.contactEmail.trim(), website: '' }),
  };
  const request = draft.screenshot ? withFile(fields, draft.screenshot) : jsonRequest('POST', fields);
  return callService(TICKETS, SentTicketAnswer, {
    ...request,
    via: guest ? fetch : authedFetch,
    failure: FAILURE,
  }).then(
    (answer) => ({ ok: true, ticket: readOr(SupportTicket, answer.ticket, null) }),
    (error: FailedCall) => ({ ok: false, error: supportErrorText(error, FAILURE) }),
  );
}

function withFile(fields: Record<string, string>, screenshot: File): RequestInit {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  form.append('screenshot', screenshot);
  return { method: 'POST', body: form };
}

const FAILURE = 'Could not send your request.';

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  0: 'Could not reach the server. Check your connection.',
  413: 'That screenshot is too large (5 MB max).',
  415: 'Screenshots must be PNG, JPEG or WebP.',
  429: 'You have sent several requests recently. Please try again later.',
};

/** Longer error texts are technical and not meant for players. */
const SERVER_TEXT_MAX = 199;

function supportErrorText({ status, message }: FailedCall, failure: string): string {
  return STATUS_TEXTS[status] ?? (message.length <= SERVER_TEXT_MAX ? message : failure);
}
