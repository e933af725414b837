/*
 * Signs players in, restores accounts that await deletion and records that the terms were
 * accepted. A login finds the account, counts the attempt, checks the password and then the ban,
 * and ends in either a session or a restore token. That token is exchanged for a session by the
 * restore call, which also cancels the deletion. The remaining calls need a session but not the
 * current terms.
 */
import type { AcceptTermsAnswer, AuthMe, LoginResponse, PendingDeletionAnswer } from '#shared/api/accounts';
import { MINUTE_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { playerTokens } from '../core/tokens';
import { termsVersion } from '../legal/terms-version';
import { ownAccount } from './account';
import { accounts } from './accounts';
import { bans } from './bans';
import { passwordGuesses } from './password-guesses';
import { passwordMatches } from './passwords';
import { sessions } from './sessions';

export function signIn({ http, use }: Ground) {
  const { now } = use(clock);
  const { byId, named, withEmail } = use(accounts);
  const { open, signedIn, onClosed } = use(sessions);
  const terms = use(termsVersion);
  const { refuseBanned } = use(bans);
  const restores = playerTokens(now, 15 * MINUTE_MS);
  const guesses = use(passwordGuesses);
  // Otherwise somebody who knew only the old password could still restore the account.
  onClosed(({ id }) => restores.revoke(id));

  http.post('/api/auth/login', async (c) => {
    const { username, password } = await bodyFields(c);
    const name = textOf(username).trim().toLowerCase();
    // A name wins over an e-mail address if both should match.
    const account = named(name) ?? withEmail(name);
    // Count by account, as guesses by name and by e-mail address must share one limit.
    const target = account?.player.id ?? name;
    // Counted before the password is checked, so once the limit is reached even the right password
    // is refused. Without an account the typed name is counted instead.
    guesses.count(c, target);
    // Unknown names and wrong passwords get the same refusal, so it doesn't tell which names
    // exist.
    if (!account || !passwordMatches(textOf(password), account.password)) {
      throw new Refusal(401, 'Wrong name or password.');
    }
    guesses.forget(c, target);
    // Checked only now, so that nobody learns of a ban without the password. `open` checks again,
    // but the branch for pending deletions doesn't reach it.
    refuseBanned(account.player);
    if (!account.deletesOn) return c.json<LoginResponse>(open(account));
    return c.json<PendingDeletionAnswer>({
      code: 'ACCOUNT_PENDING_DELETION',
      restoreToken: restores.issue(account.player.id),
      deletesOn: account.deletesOn.toISOString(),
    });
  });

  http.post('/api/auth/restore-account', async (c) => {
    const { restoreToken } = await bodyFields(c);
    const account = byId(restores.redeem(textOf(restoreToken)));
    if (!account) throw new Refusal(400, 'This restore link is invalid or has expired.');
    // Without a deletion date, later logins open a session directly again.
    account.deletesOn = null;
    return c.json<LoginResponse>(open(account));
  });

  http.get('/api/auth/me', signedIn, (c) => c.json<AuthMe>(ownAccount(c.var.account, now())));

  // Guarded by `signedIn`, as `member` would demand the very terms that are to be accepted here.
  http.post('/api/auth/accept-terms', signedIn, (c) => {
    c.var.account.tosVersion = terms.current();
    return c.json<AcceptTermsAnswer>({ tosVersion: terms.current() });
  });
}
