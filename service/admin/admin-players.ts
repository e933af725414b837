/*
 * Lets staff find players, mute or ban them and lift that again, and lets administrators change
 * roles. The handlers look up the player or account, compare the viewer's role with the target's,
 * then change the shared records in place and write a log entry. A new ban reaches further than
 * the ban book: it marks the pending reports about the player as acted on, and an account ban ends
 * the player's sessions as well.
 */
import type { AdminPlayer, PlayerBan } from '#shared/api/admin-players';
import type { PlayerRecord } from '#shared/api/players';
import { epochMsOrNull } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { findByName } from '#shared/lib/search';
import { cutText, textOf } from '#shared/lib/texts';
import {
  assignablePlatformRoles,
  BAN_SCOPES,
  type BanScope,
  canPlatformBan,
  type PlatformRole,
} from '#shared/permissions/platform-roles';
import type { Account } from '../accounts/account';
import { accounts } from '../accounts/accounts';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players } from '../players/players';
import { reports } from '../reports/reports';
import { staffCalls } from './staff-calls';

const FOUND_MAX = 25;
const REASON_MAX = 500;

/** 409, because the console takes a 403 to mean that the viewer has no access to it at all. */
const notYours = () => new Refusal(409, 'Your role does not allow this.');

/** Search for players, and mutes, bans and roles. */
export function adminPlayers({ http, use }: Ground) {
  const { now } = use(clock);
  const { admin, moderator } = use(staffCalls);
  const { all, existing } = use(players);
  const { byId } = use(accounts);
  const { closeAll } = use(sessions);
  const { all: allReports } = use(reports);
  const book = use(bans);

  // A player without an account counts as an ordinary user, so the role checks work for them too.
  const roleOf = ({ id }: PlayerRecord): PlatformRole => byId(id)?.role ?? 'user';

  // A null expiry means that the ban has no end.
  const bansOf = (player: PlayerRecord): PlayerBan[] =>
    book.of(player).map(({ expiresAt, ...ban }) => ({ ...ban, expiresAt: expiresAt?.toISOString() ?? null }));

  // The first argument is the viewer, not the player shown. Moderators get null for the e-mail
  // address and the deletion date, whether or not there is one.
  function rowFor({ role }: Account, player: PlayerRecord): AdminPlayer {
    const account = byId(player.id);
    const isForAdmin = role === 'admin';
    return {
      id: player.id,
      displayName: player.displayName,
      email: isForAdmin ? (account?.email ?? null) : null,
      role: roleOf(player),
      isStaff: roleOf(player) !== 'user',
      pendingDeletionUntil: (isForAdmin && account?.deletesOn?.toISOString()) || null,
      _count: { reportsAgainst: allReports.filter(({ reported }) => reported === player).length },
      bans: bansOf(player),
    };
  }

  // Throws instead of returning a result, so it has to run before the first change.
  function requireMayBan(account: Account, player: PlayerRecord, scope: BanScope): void {
    if (!canPlatformBan(account.role, roleOf(player), scope)) throw notYours();
  }

  http.get('/api/admin/players', moderator, (c) => {
    const { account } = c.var;
    const query = c.req.query('q')?.trim() ?? '';
    // Only administrators may see e-mail addresses, so only they can search by them.
    const textOf = ({ id, displayName }: PlayerRecord) =>
      account.role === 'admin' ? `${displayName} ${byId(id)?.email ?? ''}` : displayName;
    // Without a query the answer is an empty list, not all players.
    const found = query ? findByName(all(), query, textOf) : [];
    return c.json<AdminPlayer[]>(found.slice(0, FOUND_MAX).map((player) => rowFor(account, player)));
  });

  http.post('/api/admin/players/:id/ban', moderator, async (c) => {
    const { scope, ...given } = await bodyFields(c);
    const player = existing(c.req.param('id'));
    if (!isOneOf(BAN_SCOPES, scope)) throw new Refusal(400, 'Say what the player is kept from.');
    requireMayBan(c.var.account, player, scope);
    const reason = cutText(textOf(given.reason).trim(), REASON_MAX);
    if (reason === '') throw new Refusal(400, 'Say why.');
    // Null has two meanings here: no expiry was sent, or the one sent can't be read. The next
    // check looks at the given value again to refuse only the second, so a mistyped date never
    // becomes a ban without end.
    const end = given.expiresAt === undefined ? null : epochMsOrNull(textOf(given.expiresAt));
    if (given.expiresAt !== undefined && (end === null || end <= now().getTime())) {
      throw new Refusal(400, 'That expiry date has passed already.');
    }
    // Comes before the reports are touched: if the book refuses the ban, they stay pending.
    const { expiresAt } = book.add(player, { scope, reason, expiresAt: end === null ? null : new Date(end) });
    for (const report of allReports) {
      // Reports that have left the pending state keep the outcome they were given.
      if (report.reported === player && report.status === 'PENDING') report.status = 'ACTIONED';
    }
    const span = expiresAt ? ` until ${expiresAt.toISOString()}` : '';
    c.var.log(
      scope === 'CHAT' ? 'player_muted' : 'player_banned',
      'player',
      player.id,
      `${player.displayName}${span}: ${reason}`,
    );
    // A muted player stays signed in; only an account ban ends sessions.
    if (scope === 'ACCOUNT') closeAll(player);
    return c.body(null, 204);
  });

  http.delete('/api/admin/players/:id/ban', moderator, (c) => {
    const scope = c.req.query('scope');
    const player = existing(c.req.param('id'));
    if (!isOneOf(BAN_SCOPES, scope)) throw new Refusal(400, 'Say what is lifted.');
    requireMayBan(c.var.account, player, scope);
    // Tells staff that the ban is already gone, for example when a colleague was quicker, instead
    // of logging a second lift.
    if (!book.find(player, scope)) throw new Refusal(404, 'There is nothing to lift any more.');
    book.lift(player, scope);
    c.var.log(
      scope === 'CHAT' ? 'player_unmuted' : 'player_unbanned',
      'player',
      player.id,
      player.displayName,
    );
    return c.body(null, 204);
  });

  http.patch('/api/admin/players/:id/role', admin, async (c) => {
    const { role } = await bodyFields(c);
    const account = byId(c.req.param('id'));
    if (!account) throw new Refusal(404, 'This player has no account.');
    // Two cases share one refusal: a role that the viewer may not assign, and the viewer's own
    // account.
    if (!isOneOf(assignablePlatformRoles(c.var.account.role), role) || account === c.var.account) {
      throw notYours();
    }
    const { player } = account;
    // Logged before the assignment, because the entry names the old role as well as the new one.
    c.var.log('role_changed', 'player', player.id, `${player.displayName}: ${account.role} to ${role}`);
    account.role = role;
    return c.body(null, 204);
  });
}
