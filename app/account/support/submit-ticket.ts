import type { SupportTicketDraft } from '#shared/support/ticket-draft';
import { errorText, readRecord } from '../../core/api/answers';
import { authedFetch } from '../../core/api/authed-fetch';
import { jsonRequest } from '../../core/api/json-request';
import { SERVER_ORIGIN } from '../../core/api/origin';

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
  const fields = {
    category: draft.category,
    subject: draft.subject.trim(),
    body: draft.body.trim(),
    surface: 'desktop',
    appVersion,
    // Only robots fill in a website.
    ...(guest && { contactEmail: draft.contactEmail.trim(), website: '' }),
  };
  const send = guest ? fetch : authedFetch;
  const request = draft.screenshot ? withFile(fields, draft.screenshot) : jsonRequest('POST', fields);
  const response = await send(`${SERVER_ORIGIN}/api/support/tickets`, request).catch(() => null);
  if (!response) return { ok: false, error: 'Could not reach the server. Check your connection.' };
  if (response.ok) return { ok: true };
  return { ok: false, error: await supportErrorText(response, 'Could not send your request.') };
}

function withFile(fields: Record<string, string>, screenshot: File): RequestInit {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  form.append('screenshot', screenshot);
  return { method: 'POST', body: form };
}

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  413: 'That screenshot is too large (5 MB max).',
  415: 'Screenshots must be PNG, JPEG or WebP.',
  429: 'You have sent several requests recently. Please try again later.',
};

/** Longer texts are no sentences for players. */
const SERVER_TEXT_MAX = 199;

async function supportErrorText(response: Response, fallback: string): Promise<string> {
  const known = STATUS_TEXTS[response.status];
  if (known) return known;
  const told = errorText(await readRecord(response), fallback);
  return told.length <= SERVER_TEXT_MAX ? told : fallback;
}
