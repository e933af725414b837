/*
 * Shows who has paid for a tournament and passes refunds on to the paid entries. Reading is open
 * to organizers and to members whose shop rights include refunds; refunding needs that right in
 * the shop named in the path. Both calls look up the tournament in the same book.
 */
import type { EntriesReply, RefundAnswer } from '#shared/api/tournament-calls';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { effectiveActions } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { entriesRecord, paidEntries } from './paid-entries';
import { organizerOf } from './rights';
import { tournamentBook } from './tournament-book';

/** A tournament's paid entries, for its organizers, and refunds by the shop that charged for them. */
export function tournamentEntries({ http, use }: Ground) {
  const { member } = use(sessions);
  const { existing } = use(tournamentBook);
  const { existing: existingShop, requireRight } = use(shopBook);
  const { refund } = use(paidEntries);

  http.get('/api/tournament/tournaments/:id/entries', member, (c) => {
    const tournament = existing(c.req.param('id'));
    const { player } = c.var.account;
    const shop = tournament.host?.shop;
    // A tournament without a shop has nobody who could refund, so only its organizers get past the
    // next check.
    const canRefund = shop ? effectiveActions(shop, player.id).includes('entryFees.refund') : false;
    if (!organizerOf(tournament, player) && !canRefund) {
      throw new Refusal(403, 'Only those who run the tournament see who paid.');
    }
    return c.json<EntriesReply>(entriesRecord(tournament, canRefund));
  });

  http.post('/api/shops/:shop/tournaments/:id/entries/:entry/refund', member, (c) => {
    const shop = existingShop(c.req.param('shop'));
    requireRight(shop, c.var.account.player.id, 'entryFees.refund');
    const tournament = existing(c.req.param('id'));
    const entry = tournament.entries.find(({ id }) => id === c.req.param('entry'));
    // The shop must be the tournament's own host. Otherwise a right held in one shop would reach
    // entries charged by another.
    if (tournament.host?.shop !== shop || !entry) throw new Refusal(404, 'Not found');
    // Free entries (`comp`) count as paid but brought in no money, so they are refused like
    // entries in any other state.
    if (entry.state !== 'paid' || entry.method === 'comp') throw new Refusal(409, 'nothing_to_refund');
    refund(entry);
    return c.json<RefundAnswer>({ state: entry.state });
  });
}
