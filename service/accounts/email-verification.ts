/*
 * Sends a link with a token issued for the player's id, and marks the account as verified when
 * that link is opened. Opening it needs no session, as the token alone leads back to the account,
 * so it also works in another browser. Only the call for another email is limited by the cooldown;
 * sendLink itself doesn't count.
 */
import { RESEND_COOLDOWN_SECONDS } from '#shared/account/email-verification';
import { DAY_MS, SECOND_MS } from '#shared/lib/dates';
import { html } from '#shared/lib/markup';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { outbox } from '../core/outbox';
import { page } from '../core/page';
import { playerTokens } from '../core/tokens';
import type { Account } from './account';
import { accounts } from './accounts';
import { sessions } from './sessions';

/** Players confirm their e-mail address by opening the link in the message sent to it. */
export function emailVerification({ http, origin, use }: Ground) {
  const { now } = use(clock);
  const { byId } = use(accounts);
  const { send } = use(outbox);
  const links = playerTokens(now, DAY_MS);
  const resends = attemptLimit(now, {
    most: 1,
    withinMs: RESEND_COOLDOWN_SECONDS * SECOND_MS,
    message: 'The email is on its way. Wait a minute before you ask for another one.',
  });

  function sendLink(account: Account): void {
    send({
      to: account.email,
      subject: 'Confirm your email address',
      text: `Welcome to the table, ${account.player.displayName}! Open this link to confirm that this address is yours:`,
      link: `${origin}/verify-email?token=${links.issue(account.player.id)}`,
    });
  }

  http.post('/api/auth/resend-verification', use(sessions).signedIn, (c) => {
    const { account } = c.var;
    // Counted before sending, so that a request over the limit sends no email.
    resends.count(account.player.id);
    sendLink(account);
    return c.json({ ok: true });
  });

  http.get('/verify-email', (c) => {
    // A token that redeem refuses and an account erased since the email was sent both end as null
    // here, and so on the same 410 page.
    const account = byId(links.redeem(c.req.query('token') ?? ''));
    if (!account) {
      const content = html`<p>Ask for a new email in the application. If you confirmed your address already, all is well.</p>`;
      return c.html(page('This link is no longer valid', content), 410);
    }
    // Besides the address itself, this clears EMAIL_UNVERIFIED, the first of the two reasons that
    // block reporting.
    account.emailVerified = true;
    return c.html(page('Your email address is confirmed', html`<p>Go back to the application and play.</p>`));
  });

  return { sendLink };
}
