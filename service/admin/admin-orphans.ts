/*
 * Finds things left without a usable owner and lets administrators hand them to another player. A
 * single function decides whether something is orphaned, and both the list and the assignment use
 * it, so they can't disagree. Nothing is stored here: each request goes through everything owned
 * again.
 */
import type { OrphanRecord, OrphansAnswer } from '#shared/api/admin-orphans';
import { textOf } from '#shared/lib/texts';
import { accounts } from '../accounts/accounts';
import { bans } from '../accounts/bans';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { isErased } from '../players/erased-players';
import { type Owned, ownership } from './ownership';
import { staffCalls } from './staff-calls';

/** Houses, shops and tournaments whose owner was banned or has deleted their account. */
export function adminOrphans({ http, use }: Ground) {
  const { admin } = use(staffCalls);
  const { byId } = use(accounts);
  const { find: findBan } = use(bans);
  const { all, checkHeir } = use(ownership);

  function orphanOf({ kind, id, name, owner }: Owned): OrphanRecord | null {
    // Only a ban of the whole account counts, not a mute. If the owner is both banned and erased,
    // the cause given is the ban.
    const ban = owner && findBan(owner, 'ACCOUNT');
    const isGone = !owner || isErased(owner);
    if (!ban && !isGone) return null;
    return {
      kind,
      id,
      name,
      primaryId: owner?.id ?? '',
      primaryName: owner?.displayName ?? '',
      cause: ban ? 'banned' : 'missing',
      banReason: ban?.reason ?? '',
    };
  }

  http.get('/api/admin/orphans', admin, (c) =>
    c.json<OrphansAnswer>({ orphans: all().flatMap((owned) => orphanOf(owned) ?? []) }),
  );

  http.post('/api/admin/ownership/:kind/:id', admin, async (c) => {
    const { kind, id } = c.req.param();
    const owned = all().find((one) => one.kind === kind && one.id === id);
    if (!owned) throw new Refusal(404, 'There is no such thing any more.');
    // Checked again because the administrator's list may be out of date, for instance after a ban
    // has ended or a colleague has assigned it.
    if (!orphanOf(owned)) throw new Refusal(409, 'It has an owner again.');
    const heir = byId(textOf((await bodyFields(c)).playerId))?.player;
    if (!heir) throw new Refusal(404, 'There is no such player.');
    // Its result isn't used, so it can stop the transfer only by throwing and has to come before
    // `give`.
    checkHeir(heir);
    owned.give(heir);
    c.var.log('ownership_assigned', owned.kind, owned.id, `${owned.name}: ${heir.displayName}`);
    return c.body(null, 204);
  });
}
