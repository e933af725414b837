/*
 * Sends a support ticket and turns the outcome into a value that a form can show. The draft
 * becomes a flat set of text fields, sent as JSON, or as form data if there is a screenshot. A
 * failed call doesn't reject: it is answered as ok: false with a text for the player.
 */
import { nothing } from '#shared/lib/reading';
import type { SupportTicketDraft } from '#shared/support/ticket-draft';
import { authedFetch } from '../../core/api/authed-fetch';
import { callService, type FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { timedFetch } from '../../core/api/timed-fetch';

interface Sender {
  /** Nobody's token goes with a guest's request, even if there is one. */
  guest: boolean;
  appVersion: string;
}

type TicketResult = { ok: true } | { ok: false; error: string };

export async function submitSupportTicket(
  draft: SupportTicketDraft<File>,
  { guest, appVersion }: Sender,
): Promise<TicketResult> {
  // Subject, body and address are trimmed here, so the draft can hold them as typed. For a player,
  // "guest && …" is false, and spreading false adds no fields.
  const fields = {
    category: draft.category,
    subject: draft.subject.trim(),
    body: draft.body.trim(),
    surface: 'desktop',
    appVersion,
    // Only robots fill in a website.
    ...(guest && { contactEmail: draft.contactEmail.trim(), website: '' }),
  };
  const request = draft.screenshot ? withFile(fields, draft.screenshot) : jsonRequest('POST', fields);
  return callService('/api/support/tickets', nothing, {
    ...request,
    via: guest ? timedFetch : authedFetch,
    failure: FAILURE,
  }).then(
    () => ({ ok: true }),
    (error: FailedCall) => ({ ok: false, error: supportErrorText(error) }),
  );
}

/**
 * No content type is set, because fetch has to add it itself together with the boundary between
 * the parts.
 */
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

/** Longer texts are no sentences for players. */
const SERVER_TEXT_MAX = 199;

/**
 * A text for the status wins over the server's message, so 413 gives the same sentence each time.
 * For 400 the message is shown if it has at most 199 characters; with 200 the general text
 * replaces it.
 */
function supportErrorText({ status, message }: FailedCall): string {
  return STATUS_TEXTS[status] ?? (message.length <= SERVER_TEXT_MAX ? message : FAILURE);
}
