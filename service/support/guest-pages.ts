/*
 * Serves the page on which a guest reads a support request and answers it through a plain form,
 * without signing in. The key in the URL selects the ticket for both reading and replying. Replies
 * go through the same function as those of players and staff, so the same limits hold here.
 */
import type { Context } from 'hono';
import { html } from '#shared/lib/markup';
import { SUPPORT_LIMITS } from '#shared/support/ticket-draft';
import type { Ground } from '../core/family';
import { page } from '../core/page';
import { refusalOf } from '../core/refusal';
import { supportTickets } from './support-tickets';

/** Web pages on which guests, who have no account, read and answer their support requests. */
export function guestPages({ http, use }: Ground) {
  const { tickets, reply } = use(supportTickets);

  // Tickets of players have a key too, but they are left out here, as their owners read them after
  // signing in.
  const ticketFor = (c: Context) =>
    tickets.find(({ player, guestKey }) => !player && guestKey === c.req.param('key'));

  // After a refused reply, the page shows the problem and puts the guest's text back into the
  // form, so that nothing has to be typed again.
  function show(c: Context, problem = '', text = '') {
    const ticket = ticketFor(c);
    if (!ticket) {
      return c.html(page('There is no such request', html`<p>Follow the link in our e-mail.</p>`), 404);
    }
    return c.html(
      page(
        ticket.subject,
        html`
          ${ticket.messages.map(
            ({ authorKind, body }) => html`
              <h2>${authorKind === 'staff' ? 'Support team' : 'You'}</h2>
              <p style="white-space: pre-line">${body}</p>`,
          )}
          ${problem && html`<p role="alert">${problem}</p>`}
          <form method="post">
            <p><label>Reply <textarea name="body" rows="5" required maxlength="${SUPPORT_LIMITS.body}">${text}</textarea></label></p>
            <button>Send</button>
          </form>`,
      ),
    );
  }

  http.get('/support/:key', (c) => show(c));

  http.post('/support/:key', async (c) => {
    const ticket = ticketFor(c);
    const { body } = await c.req.parseBody();
    // A refusal becomes a value here, so it can be shown on the page instead of ending the
    // request.
    const refusal = ticket && refusalOf(() => reply(ticket, 'guest', ticket.contactEmail, body));
    // Redirect after the reply, so that reloading the page doesn't send it again.
    return refusal || !ticket ? show(c, refusal?.message, String(body ?? '')) : c.redirect(c.req.path, 303);
  });
}
