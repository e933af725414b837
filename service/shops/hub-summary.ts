/*
 * Answers a single call with all that the store hub shows about a shop: its tournaments, what
 * needs attention and how far the setup has come. The handler first makes sure that the viewer has
 * at least one right in the shop, then collects the hosted tournaments once and hands the same
 * list to the helpers. They only read, and the viewer's rights decide which needs are included.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { StoreSummary, StoreTournament } from '#shared/api/store-summary';
import { sortedBy } from '#shared/lib/sorting';
import { hasAnyHours } from '#shared/shops/opening-hours';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { seatsOf, unpaidOf } from '../tournaments/paid-entries';
import { organizerOf } from '../tournaments/rights';
import { isClosed, type Tournament, timeZoneOf } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { termsOf } from './billing/shop-billing';
import { isOnline } from './screens/screen';
import { effectiveActions, type Shop } from './shop';
import { shopBook } from './shop-book';

/** The overview of a shop in the store hub. */
export function hubSummary({ http, use }: Ground) {
  const { now } = use(clock);
  const { existing } = use(shopBook);
  const { hostedAt } = use(tournamentBook);

  // Each need is present only if the viewer has the right for it. A missing key therefore means
  // that the viewer may not see it, while 0 means that there is nothing to do. Spreading false
  // adds no key.
  function needsOf(shop: Shop, hosted: readonly Tournament[], viewer: PlayerRecord): StoreSummary['needs'] {
    const held = effectiveActions(shop, viewer.id);
    const open = hosted.filter((tournament) => !isClosed(tournament));
    // Revoked screens are left out, as they would otherwise be counted as offline for good.
    const off = shop.screens.filter((screen) => !screen.revokedAt && !isOnline(screen, now()));
    return {
      ...(held.includes('tournamentTag.review') && {
        venueRequests: open.filter(({ host }) => !host?.isVerified).length,
      }),
      ...(held.includes('entryFees.manage') && {
        playersPaying: seatsOf(open.flatMap(unpaidOf)),
      }),
      ...(held.includes('screens.manage') && { offlineScreens: off.length }),
      ...(held.includes('billing.manage') && { storeTerms: { changed: termsOf(shop).changed } }),
    };
  }

  function rowOf(tournament: Tournament, shop: Shop, viewer: PlayerRecord): StoreTournament {
    const { id, name, status, host, startsAt, entrants, rounds, roundCount, entryFeeCents } = tournament;
    // Only the latest round counts, and entries without a table are skipped. With five entries,
    // one of them without a table, and three results at the tables, the hub gets 3 of 4. Before
    // the first round the list is empty and the round fields are left out.
    const tables = rounds.at(-1)?.filter(({ table }) => table !== null) ?? [];
    return {
      id,
      name,
      status,
      tag: host?.isVerified ? 'approved' : 'pending',
      startsAt: startsAt?.toISOString() ?? null,
      timeZone: timeZoneOf(tournament) ?? undefined,
      players: entrants.filter(({ isDropped }) => !isDropped).length,
      ...(rounds.length > 0 && {
        round: rounds.length,
        tablesReported: tables.filter(({ result }) => result).length,
        tablesTotal: tables.length,
      }),
      ...(roundCount !== null && { rounds: roundCount }),
      entryType: entryFeeCents === null ? 'free' : 'paid',
      ...(entryFeeCents !== null && { entryFeeCents }),
      onScreens: shop.screens.filter(({ takeover }) => takeover?.tournamentId === id).length,
      viewerIsOrganizer: organizerOf(tournament, viewer) !== null,
    };
  }

  // Each step is derived from the shop's current data and not stored, so it becomes open again if,
  // say, the logo is removed.
  function setupOf(shop: Shop, hosted: readonly Tournament[]): StoreSummary['setup'] {
    const { description, phone, hours, logoUrl, events, screens, billing } = shop;
    return {
      profile: description !== '' && phone !== '',
      hours: hasAnyHours(hours),
      logo: logoUrl !== null,
      event: events.length > 0,
      tournament: hosted.some(({ host }) => host?.isVerified),
      payouts: billing.isOffered ? billing.payouts === 'enabled' : null,
      screen: screens.length > 0,
    };
  }

  http.get('/api/shops/:id/hub-summary', use(sessions).member, (c) => {
    const { player } = c.var.account;
    const shop = existing(c.req.param('id'));
    // An unknown shop has already been turned away by existing(); this stops members who hold no
    // right in the shop.
    if (effectiveActions(shop, player.id).length === 0) {
      throw new Refusal(403, 'Only those who work here see this.');
    }
    // Demos come last.
    const hosted = sortedBy(
      hostedAt(shop).filter(({ status }) => status !== 'archived'),
      (a, b) => Number(a.demo !== null) - Number(b.demo !== null),
    );
    return c.json<StoreSummary>({
      shop: { name: shop.name, timezone: shop.timezone },
      tournaments: hosted.map((tournament) => rowOf(tournament, shop, player)),
      needs: needsOf(shop, hosted, player),
      setup: setupOf(shop, hosted),
    });
  });
}
