/*
 * Takes support tickets over HTTP and keeps them in memory. A request is read as a form or as
 * plain body fields, tidied into a draft, checked, counted against a limit and only then stored,
 * logged and answered. The returned array is the one that the handler appends to, so whoever holds
 * it sees new tickets.
 */
import { randomUUID } from 'node:crypto';
import { MINUTE_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { SUPPORT_LIMITS, validateSupportTicket } from '#shared/support/ticket-draft';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal, refuseIf } from '../core/refusal';
import { bodyFields } from '../core/request-body';

/** Requests to the support team, from players and from visitors who can't sign in. */
export function supportTickets({ http, log, use }: Ground) {
  const tickets: object[] = [];
  const { now } = use(clock);
  const limit = attemptLimit(now, { most: 5, withinMs: 60 * MINUTE_MS });

  http.post('/api/support/tickets', async (c) => {
    const isForm = c.req.header('Content-Type')?.startsWith('multipart/');
    const fields = isForm ? await c.req.parseBody() : await bodyFields(c);
    const player = use(sessions).senderOf(c)?.player;
    const draft = {
      category: textOf(fields.category),
      subject: textOf(fields.subject).trim(),
      body: textOf(fields.body).trim(),
      contactEmail: textOf(fields.contactEmail).trim().toLowerCase(),
      screenshot: fields.screenshot instanceof File ? fields.screenshot : null,
    };
    if (draft.screenshot && draft.screenshot.size > SUPPORT_LIMITS.screenshotBytes) {
      throw new Refusal(413, 'That screenshot is too large (5 MB max).');
    }
    // The flag is true for visitors, who must give an address. Of several errors only the first is
    // reported.
    const [firstError] = Object.values(validateSupportTicket(draft, !player));
    refuseIf(firstError);
    // Counted after the checks, so a refused draft doesn't use up one of the five tries. Visitors
    // are counted by address, in lower case so that other spelling doesn't start a new count.
    limit.count(player?.id ?? draft.contactEmail);

    const ticket = {
      id: randomUUID(),
      subject: draft.subject,
      category: draft.category,
      status: 'open',
      updatedAt: now().toISOString(),
      hasAttachment: draft.screenshot !== null,
      messages: [],
    };
    tickets.push(ticket);
    log(`[support] ${player?.displayName ?? draft.contactEmail}: ${draft.subject}`);
    return c.json({ ticket }, 201);
  });

  return { tickets };
}
