/*
 * Takes in support requests from players and guests, keeps them in memory and handles the replies.
 * A request is checked, then stored with its text as the first message, and each later message
 * goes through one reply function, which also sets the status. Guests get e-mails with a link to
 * their page, while players and the support team use the routes for members. The array of tickets
 * is shared with other code, so it has to be changed in place.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import type { AdminSupportTicket } from '#shared/api/admin-support';
import type { SupportTicket } from '#shared/api/support-tickets';
import { MINUTE_MS } from '#shared/lib/dates';
import { cutText, textOf } from '#shared/lib/texts';
import { SUPPORT_LIMITS, validateSupportTicket } from '#shared/support/ticket-draft';
import type { Account } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { outbox } from '../core/outbox';
import { readPicture } from '../core/picture';
import { Refusal, refuseIf } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { randomToken } from '../core/tokens';
import { players } from '../players/players';
import { type StoredTicket, seedTickets } from './support-seeds';

/** The most messages in one ticket. */
const MESSAGES_MAX = 50;
/** The client's description of itself is shown in one line of the support team's list. */
const CLIENT_WORD_MAX = 40;

/**
 * Any role other than that of a plain user counts as support team here, while a guest's address is
 * shown to administrators alone.
 */
const isStaff = ({ role }: Account) => role !== 'user';

/** A ticket as both the player and the support team see it. */
function ticketOf({
  id,
  subject,
  category,
  status,
  updatedAt,
  screenshot,
  messages,
}: StoredTicket): SupportTicket {
  // Leaves out the author's name with each message, as that is the e-mail address in messages from
  // guests. It also turns the screenshot into a mere yes or no, and its bytes have a route of
  // their own.
  return {
    id,
    subject,
    category,
    status,
    updatedAt: updatedAt.toISOString(),
    hasAttachment: screenshot !== null,
    messages: messages.map(({ by: _, ...message }) => message),
  };
}

/** A ticket with the additional fields for the support team. Only administrators see a guest's e-mail address. */
export function ticketFor(ticket: StoredTicket, { role }: Account): AdminSupportTicket {
  // Other staff get an empty address, but can still tell a guest by the flag.
  return {
    ...ticketOf(ticket),
    surface: ticket.surface,
    contactEmail: role === 'admin' ? ticket.contactEmail : '',
    isGuest: ticket.player === null,
    playerName: ticket.player?.displayName ?? '',
  };
}

/** Support requests of players and guests. */
export function supportTickets({ http, log, origin, use }: Ground) {
  const { now } = use(clock);
  const { cast, onErased } = use(players);
  const tickets = seedTickets(cast, now());
  // Deletes the tickets of erased players, who can't read an answer any more.
  onErased((gone) => {
    // Guests' tickets have no player, so they stay.
    const others = tickets.filter(({ player }) => player !== gone);
    // Refills the same array, because others hold a reference to it. A new array would leave them
    // with the old tickets.
    tickets.splice(0, tickets.length, ...others);
  });
  const { member, senderOf } = use(sessions);
  const { send } = use(outbox);
  const limit = attemptLimit(now, { most: 5, withinMs: 60 * MINUTE_MS });

  // Doesn't check anything or touch the status. That is up to the callers: reply for later
  // messages, and the route for new tickets, which validates the whole draft.
  function write(ticket: StoredTicket, authorKind: string, by: string, body: string): void {
    const at = now();
    ticket.messages.push({ id: randomUUID(), authorKind, body, createdAt: at.toISOString(), by });
    ticket.updatedAt = at;
  }

  /** Guests can only return to their request through the link in this e-mail. */
  function sendToGuest(ticket: StoredTicket, subject: string, text: string): void {
    send({ to: ticket.contactEmail, subject, text, link: `${origin}/support/${ticket.guestKey}` });
  }

  /** Adds a message to the ticket. */
  function reply(
    ticket: StoredTicket,
    by: 'staff' | 'requester' | 'guest',
    name: string,
    given: unknown,
  ): void {
    // Anything given is turned into text first, as the body comes straight from a request. The
    // checks come before the first change, so a refused reply leaves the ticket as it was.
    const body = textOf(given).trim();
    if (!body || body.length > SUPPORT_LIMITS.body) {
      throw new Refusal(400, `Reply must be 1 to ${SUPPORT_LIMITS.body} characters.`);
    }
    // The request's own text counts as the first message, which leaves room for 49 replies.
    if (ticket.messages.length >= MESSAGES_MAX) throw new Refusal(409, 'This request is full.');
    write(ticket, by, name, body);
    // Waiting means that the requester has to answer. A reply from that side puts the ticket back
    // to open, whatever its status was.
    ticket.status = by === 'staff' ? 'waiting' : 'open';
    if (by === 'staff' && !ticket.player) sendToGuest(ticket, `Re: ${ticket.subject}`, body);
  }

  /**
   * The requested ticket, if it is the player's own or the player is in the support team. Others get a 404, so that
   * they can't find out which tickets exist.
   */
  function readable(c: Context, account: Account): StoredTicket {
    const ticket = tickets.find(({ id }) => id === c.req.param('id'));
    if (ticket && (ticket.player === account.player || isStaff(account))) return ticket;
    throw new Refusal(404, 'There is no such request.');
  }

  http.post('/api/support/tickets', async (c) => {
    // Requests with a screenshot come as a form, others can come without one.
    const isForm = c.req.header('Content-Type')?.startsWith('multipart/');
    const fields = isForm ? await c.req.parseBody() : await bodyFields(c);
    // There is no member check on this route, as guests may write too. Without a signed-in sender,
    // the player is null and the request is a guest's.
    const player = senderOf(c)?.player ?? null;
    const draft = {
      category: textOf(fields.category),
      subject: textOf(fields.subject).trim(),
      body: textOf(fields.body).trim(),
      contactEmail: textOf(fields.contactEmail).trim().toLowerCase(),
      screenshot: fields.screenshot instanceof File ? fields.screenshot : null,
    };
    // The size is checked before the picture is read, so an oversized file isn't processed any
    // further.
    if (draft.screenshot && draft.screenshot.size > SUPPORT_LIMITS.screenshotBytes) {
      throw new Refusal(413, 'That screenshot is too large (5 MB max).');
    }
    // Guests must give an e-mail address, which the second argument demands. Of several errors,
    // the first is reported.
    const [firstError] = Object.values(validateSupportTicket(draft, !player));
    refuseIf(firstError);
    const screenshot = draft.screenshot && (await readPicture(draft.screenshot));
    // Counted after the checks, so that a draft with a mistake doesn't use up one of the five
    // attempts in an hour. Guests are counted by the address they gave.
    limit.count(player?.id ?? draft.contactEmail);

    const at = now();
    const ticket: StoredTicket = {
      id: randomUUID(),
      subject: draft.subject,
      category: draft.category,
      status: 'open',
      surface: cutText(textOf(fields.surface), CLIENT_WORD_MAX),
      appVersion: cutText(textOf(fields.appVersion), CLIENT_WORD_MAX),
      player,
      contactEmail: player ? '' : draft.contactEmail,
      guestKey: randomToken(),
      createdAt: at,
      updatedAt: at,
      screenshot,
      messages: [],
    };
    // The ticket starts without messages and gets its first one here, before it is added to the
    // list. So no ticket in the list is without a message.
    write(ticket, player ? 'requester' : 'guest', player?.displayName ?? draft.contactEmail, draft.body);
    tickets.push(ticket);
    // Sent at once, as this link is the guest's way back to the request.
    if (!player) {
      sendToGuest(ticket, `We have your request: ${ticket.subject}`, 'Read our answer and reply to it here:');
    }
    log(`[support] ${player?.displayName ?? draft.contactEmail}: ${draft.subject}`);
    return c.json({ ticket: ticketOf(ticket) }, 201);
  });

  http.get('/api/support/tickets', member, (c) => {
    const own = tickets.filter(({ player }) => player === c.var.account.player);
    // New tickets are added at the end, so reversing puts the newest first. It works on a copy and
    // leaves the shared array in order.
    return c.json({ tickets: own.map(ticketOf).reverse() });
  });

  http.get('/api/support/tickets/:id', member, (c) => {
    const { account } = c.var;
    const ticket = readable(c, account);
    // Staff get the additional fields even for a ticket of their own.
    return c.json({ ticket: isStaff(account) ? ticketFor(ticket, account) : ticketOf(ticket) });
  });

  http.get('/api/support/tickets/:id/attachment', member, (c) => {
    const { screenshot } = readable(c, c.var.account);
    if (!screenshot) throw new Refusal(404, 'There is no screenshot.');
    // The second header tells browsers to keep to the stated type instead of guessing one from the
    // bytes.
    return c.body(screenshot.bytes, 200, {
      'Content-Type': screenshot.type,
      'X-Content-Type-Options': 'nosniff',
    });
  });

  http.post('/api/support/tickets/:id/messages', member, async (c) => {
    const { account } = c.var;
    const ticket = readable(c, account);
    const { body } = await bodyFields(c);
    // Members of the support team can also create tickets themselves.
    const by = ticket.player === account.player ? 'requester' : 'staff';
    // Throws if the text is empty or too long or the ticket is full, so the answer below is sent
    // only after the message has been added.
    reply(ticket, by, account.player.displayName, body);
    return c.json({ ticket: ticketOf(ticket) }, 201);
  });

  // This is the live array, not a copy, so its users see new and removed tickets at once.
  return { tickets, reply };
}
