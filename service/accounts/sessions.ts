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

/** Sessions by token. Handlers take identity and rights from here, never from fields of the request. */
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

  /** The account that the request's token belongs to, or null for a guest. */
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

  /** With an unconfirmed address a banned player could come back under a new account at once. */
  function requireVerified(account: Account): Account {
    if (account.emailVerified) return account;
    throw new Refusal(403, 'Verify your email first.', 'EMAIL_UNVERIFIED');
  }

  /** Middleware that runs `requireAccount` and puts the account into `c.var.account`. */
  const guard = (requireAccount: (c: Context) => Account) =>
    createMiddleware<{ Variables: { account: Account } }>(async (c, next) => {
      c.set('account', requireAccount(c));
      await next();
    });

  return {
    accountOf,
    senderOf,
    requireMember,
    /** For calls about the player's own account; they work before the current terms are accepted. */
    signedIn: guard(requireSignedIn),
    /** For calls that reach other players. */
    verified: guard((c) => requireVerified(requireMember(c))),
    requireVerified,
    /** For all other calls. */
    member: guard(requireMember),
    /** Starts a session. Refuses banned players. */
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
    /**
     * Calls `tell` whenever all sessions of a player end, for example after a ban, so that families can stop what the
     * player started.
     */
    onClosed: (tell: (player: PlayerRecord) => void) => void whenClosed.add(tell),
  };
}
