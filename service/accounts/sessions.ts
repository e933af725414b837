import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import type { LoginResponse } from '#shared/api/accounts';
import type { PlayerRecord } from '#shared/api/players';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { randomToken } from '../core/tokens';
import { termsVersion } from '../legal/terms-version';
import { type Account, standingOf } from './account';
import { accounts } from './accounts';
import { bans } from './bans';

/** Who is signed in. Identity and rights come from here, whatever a request says about them. */
export function sessions({ use }: Ground) {
  const { now } = use(clock);
  const { byId } = use(accounts);
  const { refuseBanned } = use(bans);
  const terms = use(termsVersion);
  const playerIds = new Map<string, string>();
  const whenClosed = new Set<(player: PlayerRecord) => void>();

  function accountOf(token: unknown): Account | null {
    const playerId = typeof token === 'string' && playerIds.get(token);
    return playerId ? byId(playerId) : null;
  }

  /** Whoever sent the request; null for a visitor. */
  function senderOf(c: Context): Account | null {
    return accountOf(c.req.header('Authorization')?.replace(/^Bearer /, ''));
  }

  function requireSignedIn(c: Context): Account {
    const account = senderOf(c);
    if (!account) throw new Refusal(401, 'Sign in to continue.');
    return account;
  }

  function requireMember(c: Context): Account {
    const account = requireSignedIn(c);
    if (account.tosVersion === terms.current()) return account;
    throw new Refusal(403, 'Accept the current terms to continue.', 'TOS_REQUIRED');
  }

  /** Whoever hasn't shown that their address is theirs could be anybody, and comes again under the next one. */
  function requireVerified(account: Account): Account {
    if (account.emailVerified) return account;
    throw new Refusal(403, 'Verify your email first.', 'EMAIL_UNVERIFIED');
  }

  /** Lets a request through whose token belongs to such an account. */
  const guard = (requireAccount: (c: Context) => Account) =>
    createMiddleware<{ Variables: { account: Account } }>(async (c, next) => {
      c.set('account', requireAccount(c));
      await next();
    });

  return {
    accountOf,
    senderOf,
    requireMember,
    /** For what players do about their own account. */
    signedIn: guard(requireSignedIn),
    /** For what reaches other players. */
    verified: guard((c) => requireVerified(requireMember(c))),
    requireVerified,
    /** For everything else. */
    member: guard(requireMember),
    /** Refuses whoever is banned. */
    open(account: Account): LoginResponse {
      refuseBanned(account.player);
      const token = randomToken();
      playerIds.set(token, account.player.id);
      return { token, player: standingOf(account, now()) };
    },
    closeAll(player: PlayerRecord): void {
      for (const [token, playerId] of playerIds) if (playerId === player.id) playerIds.delete(token);
      for (const tell of whenClosed) tell(player);
    },
    /** Hears of everybody who is signed out everywhere, as by a ban: nothing that they began goes on. */
    onClosed: (tell: (player: PlayerRecord) => void) => void whenClosed.add(tell),
  };
}
