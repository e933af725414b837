/*
 * Lets a player who forgot the password choose a new one through an e-mailed link. The
 * forgot-password call mails a link whose token stands for the player's id, the page behind the
 * link puts that token into a form, and posting the form redeems it and replaces the stored hash.
 * After that the player's other reset links, counted wrong guesses and open sessions are dropped.
 */
import { validatePassword } from '#shared/account/signup-fields';
import type { ForgotPasswordAnswer } from '#shared/api/accounts';
import { MINUTE_MS } from '#shared/lib/dates';
import { html } from '#shared/lib/markup';
import { textOf } from '#shared/lib/texts';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { outbox } from '../core/outbox';
import { page } from '../core/page';
import { bodyFields } from '../core/request-body';
import { playerTokens } from '../core/tokens';
import { accounts } from './accounts';
import { passwordGuesses } from './password-guesses';
import { hashPassword } from './passwords';
import { sessions } from './sessions';

/**
 * The mailed link, the page and its form share this path; the form has no action, so the browser
 * posts back to the page's own address.
 */
const PATH = '/reset-password';

const form = (token: string, problem = '') => html`
  ${problem && html`<p role="alert">${problem}</p>`}
  <form method="post">
    <input type="hidden" name="token" value="${token}" />
    <label>New password <input type="password" name="password" autocomplete="new-password" required /></label>
    <button>Save</button>
  </form>`;

export function passwordReset({ http, origin, use }: Ground) {
  const { now } = use(clock);
  const { byId, withEmail } = use(accounts);
  const { closeAll } = use(sessions);
  const { send } = use(outbox);
  const guesses = use(passwordGuesses);
  const links = playerTokens(now, 60 * MINUTE_MS);
  const requests = attemptLimit(now, { most: 5, withinMs: 60 * MINUTE_MS });

  http.post('/api/auth/forgot-password', async (c) => {
    const { email } = await bodyFields(c);
    const address = textOf(email).trim().toLowerCase();
    // Counted before the lookup, so unknown addresses use up the limit just as known ones do.
    requests.count(address);
    const account = withEmail(address);
    if (account) {
      send({
        to: account.email,
        subject: 'Choose a new password',
        text: `Somebody, hopefully you, forgot the password of ${account.username}. Choose a new one here:`,
        link: `${origin}${PATH}?token=${links.issue(account.player.id)}`,
      });
    }
    // The answer is the same with and without an account, so it doesn't reveal who is registered.
    return c.json<ForgotPasswordAnswer>({
      message: 'If an account exists for that email, a reset link is on its way.',
    });
  });

  http.get(PATH, (c) => c.html(page('Choose a new password', form(c.req.query('token') ?? ''))));

  http.post(PATH, async (c) => {
    const fields = await c.req.parseBody();
    const token = textOf(fields.token);
    const password = textOf(fields.password);
    const problem = validatePassword(password);
    // Checked before the token is redeemed, so a refused password doesn't use up the link.
    if (problem) return c.html(page('Choose a new password', form(token, problem)), 400);

    const account = byId(links.redeem(token));
    if (!account) {
      const content = html`<p>Ask for a new one on the sign-in page of the application.</p>`;
      return c.html(page('This link is no longer valid', content), 410);
    }
    account.password = hashPassword(password);
    // Ends the other links mailed to this player, which would otherwise still set a password.
    links.revoke(account.player.id);
    // Sign-in counts guesses under the same player id, so the new password works at once from this
    // address.
    guesses.forget(c, account.player.id);
    // This also runs the `onClosed` listeners, one of which revokes restore tokens.
    closeAll(account.player);
    return c.html(page('Your new password is set', html`<p>Go back to the application and sign in.</p>`));
  });
}
