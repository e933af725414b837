/*
 * Lists the tournaments that take place at a shop and lets its staff approve or reject them. All
 * three routes first get the shop for the signed-in player under 'tournamentTag.review', and the
 * two decisions then look up the tournament through named. Nothing is stored here: both decisions
 * go through moveTo, and the list is read from hostedAt on each request.
 */
import type { TournamentTagsAnswer } from '#shared/api/shops';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { hasPaidEntries } from '../tournaments/paid-entries';
import { isClosed, type Tournament } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import type { Shop } from './shop';
import { shopBook } from './shop-book';

/** Requests to host a tournament at a shop, and the decision of its staff. */
export function venueRequests({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);
  const { hostedAt, existing, moveTo } = use(tournamentBook);

  /** Tournaments of the shop's own events have to be unlinked there before they can leave the shop. */
  const isOwn = ({ event, bringsEvent }: Tournament) => event !== null && !bringsEvent;

  // Archived tournaments, demos and those of the shop's own events are left out, so the list holds
  // only what staff can also reject.
  const tagged = (shop: Shop) =>
    hostedAt(shop).filter((one) => one.status !== 'archived' && !one.demo && !isOwn(one));

  http.get('/api/shops/:id/tournament-tags', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'tournamentTag.review');
    return c.json<TournamentTagsAnswer>({
      tags: tagged(shop).map((tournament) => ({
        tournamentId: tournament.id,
        name: tournament.name,
        verified: tournament.host?.isVerified ?? false,
        refundsEntries: !isClosed(tournament) && hasPaidEntries(tournament),
      })),
    });
  });

  // Compares the host shop itself, so a tournament with another host or with none gives the same
  // 404, and reviewing one shop gives no say over another.
  function named(shop: Shop, tournamentId: string): Tournament {
    const tournament = existing(tournamentId);
    if (tournament.host?.shop !== shop) throw new Refusal(404, 'This tournament takes place elsewhere.');
    return tournament;
  }

  http.post('/api/shops/:id/tournament-tags/:tournamentId/approve', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'tournamentTag.review');
    moveTo(named(shop, c.req.param('tournamentId')), { shop, isVerified: true });
    return c.body(null, 204);
  });

  http.post('/api/shops/:id/tournament-tags/:tournamentId/reject', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'tournamentTag.review');
    const tournament = named(shop, c.req.param('tournamentId'));
    // This must come before moveTo: a tournament with an event and bringsEvent false is refused
    // with 409, while one that brings its event can go.
    if (isOwn(tournament)) throw new Refusal(409, 'Unlink this tournament from its event first.');
    moveTo(tournament, null);
    return c.body(null, 204);
  });
}
