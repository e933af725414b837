/*
 * Lets administrators approve, reject or delete shops, and settle reports about them, up to
 * handing a contested shop to the player who reported it. Shops, tournaments and reports refer to
 * each other as objects, so a change to a shop has to be carried over to its tournaments by hand.
 * A report keeps its shop even after the shop was deleted, which the rows and the transfer both
 * allow for. Both ways of closing a report go through the same check, so it is closed once.
 */
import {
  type AdminShop,
  type AdminShopReport,
  type AdminShopReportsAnswer,
  SHOP_REPORTS_PAGE_SIZE,
  type TransferShopAnswer,
} from '#shared/api/admin-shops';
import { SHOP_STATUSES } from '#shared/api/my-shops';
import type { PlayerRecord } from '#shared/api/players';
import { isOneOf } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { pageOf } from '../core/search-query';
import { newMember } from '../shops/new-shop';
import type { Shop } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import type { ShopReport } from '../shops/shop-report';
import { shopVisitors } from '../shops/shop-visitors';
import { newOrganizer } from '../tournaments/new-tournament';
import { isClosed } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { ownership } from './ownership';
import { refOf, staffCalls } from './staff-calls';

/**
 * Longer notes are cut to this length, not refused.
 */
const NOTES_MAX = 1000;

/**
 * The owner is the staff member marked as primary; without one the result is null, and callers
 * must cope with that.
 */
const ownerOf = ({ staff }: Shop) => staff.find(({ isPrimary }) => isPrimary)?.player ?? null;

function shopRow(shop: Shop): AdminShop {
  const { id, name, address, city, state, zipCode, email, status, submittedAt, games } = shop;
  // A shop that was never submitted has no date and gets an empty string.
  const createdAt = submittedAt?.toISOString() ?? '';
  return { id, name, address, city, state, zipCode, email, status, createdAt, games };
}

/** Approval of shops for the directory, their ownership and reports about them. */
export function adminShops({ http, use }: Ground) {
  const { now } = use(clock);
  const { admin } = use(staffCalls);
  const { byId } = use(accounts);
  const { shops, existing } = use(shopBook);
  const { hostedAt, moveTo, all: allTournaments } = use(tournamentBook);
  const { reports } = use(shopVisitors);
  const { checkHeir } = use(ownership);

  const contactOf = (player: PlayerRecord) => ({
    ...refOf(player),
    email: byId(player.id)?.email ?? '',
  });

  // The owner is read from the shop at the time of the call, so after a transfer the row names the
  // new owner.
  function reportRow(report: ShopReport): AdminShopReport {
    const { id, shop, by, reason, description, at, status, notes, reviewedAt } = report;
    const owner = ownerOf(shop);
    return {
      id,
      reason,
      description,
      status,
      adminNotes: notes,
      createdAt: at.toISOString(),
      reviewedAt: reviewedAt?.toISOString() ?? null,
      // The console links only shops that have an id, and a deleted shop can't be opened.
      shop: { id: shops.includes(shop) ? shop.id : '', name: shop.name, city: shop.city, state: shop.state },
      owner: owner && contactOf(owner),
      reporter: contactOf(by),
    };
  }

  // Both calls that close a report start here, so the second of two administrators gets a 409 and
  // can't overwrite the first decision.
  function openReport(id: string): ShopReport {
    const report = reports.find((one) => one.id === id);
    if (!report) throw new Refusal(404, 'There is no such report.');
    if (report.status !== 'PENDING') throw new Refusal(409, 'Somebody has closed this report already.');
    return report;
  }

  http.get('/api/admin/shops', admin, (c) => {
    const status = c.req.query('status');
    return c.json<AdminShop[]>(shops.filter((shop) => !status || shop.status === status).map(shopRow));
  });

  http.patch('/api/admin/shops/:id', admin, async (c) => {
    const { status } = await bodyFields(c);
    const shop = existing(c.req.param('id'));
    if (!isOneOf(SHOP_STATUSES, status)) throw new Refusal(400, 'There is no such status.');
    shop.status = status;
    // A shop that isn't approved can't vouch for its tournaments, so players must see them as unverified.
    if (status !== 'APPROVED') {
      // Tournaments whose host is null have nothing to mark.
      for (const { host } of hostedAt(shop)) if (host) host.isVerified = false;
    }
    c.var.log(`shop_${status.toLowerCase()}`, 'shop', shop.id, shop.name);
    return c.body(null, 204);
  });

  http.delete('/api/admin/shops/:id', admin, (c) => {
    const shop = existing(c.req.param('id'));
    // Tournaments outlive their shop, so they are detached from it before it goes.
    for (const tournament of hostedAt(shop)) moveTo(tournament, null);
    // An event can name this shop without the shop being the host, so this pass goes through all
    // tournaments.
    for (const tournament of allTournaments()) if (tournament.event?.shop === shop) tournament.event = null;
    // Removes the shop from the shared array in place. Replacing the array would leave other users
    // of the book with the deleted shop.
    shops.splice(shops.indexOf(shop), 1);
    c.var.log('shop_deleted', 'shop', shop.id, shop.name);
    return c.body(null, 204);
  });

  http.get('/api/admin/shop-reports', admin, (c) => {
    const status = c.req.query('status');
    const found = reports.filter((report) => !status || report.status === status);
    // The total counts the matches on all pages, not just the rows sent.
    return c.json<AdminShopReportsAnswer>({
      reports: pageOf(c, found, SHOP_REPORTS_PAGE_SIZE).items.map(reportRow),
      total: found.length,
    });
  });

  http.patch('/api/admin/shop-reports/:id', admin, async (c) => {
    const { status, notes } = await bodyFields(c);
    const report = openReport(c.req.param('id'));
    if (status !== 'RESOLVED' && status !== 'DISMISSED') throw new Refusal(400, 'Resolve or dismiss it.');
    Object.assign(report, {
      status,
      notes: cutText(textOf(notes).trim(), NOTES_MAX),
      reviewedAt: now(),
    });
    c.var.log(`shop_report_${status.toLowerCase()}`, 'shop_report', report.id, report.shop.name);
    return c.body(null, 204);
  });

  http.post('/api/admin/shop-reports/:id/transfer-owner', admin, (c) => {
    const report = openReport(c.req.param('id'));
    const { shop, by: heir, reason } = report;
    if (reason !== 'ownership_contest') throw new Refusal(409, 'This report is not about who owns the shop.');
    // Called only for its refusal: the report may still hold a shop that has been deleted.
    existing(shop.id);
    // This and the next check come before the first change, so a refused transfer leaves shop,
    // tournaments and report as they were.
    checkHeir(heir);
    const owner = ownerOf(shop);
    if (owner === heir) throw new Refusal(409, 'The shop belongs to them already.');
    // The former owner leaves the staff altogether, and the heir's earlier seat is dropped so that
    // they aren't listed twice. With A as owner, B and C as staff and B as heir, the result is B
    // as primary, then C.
    shop.staff = [
      { ...newMember(heir, 'OWNER'), isPrimary: true },
      ...shop.staff.filter(({ player }) => player !== owner && player !== heir),
    ];

    // Closed tournaments keep their staff as a record of who ran them.
    const live = hostedAt(shop).filter((tournament) => !isClosed(tournament));
    // Tournaments at this shop that somebody else leads stay with that person.
    const theirs = live.filter(({ staff }) => staff.some((one) => one.isPrimary && one.player === owner));
    // Collected before the loop empties the lists, because the answer reports how many were
    // cleared: two tournaments with 2 and 1 keys give 3.
    const keys = theirs.flatMap(({ helperKeys }) => helperKeys);
    for (const tournament of theirs) {
      // Same pattern as for the shop. The heir's seat is active at once, with no invitation left
      // to accept.
      tournament.staff = [
        { ...newOrganizer(heir, 'host', now()), isPrimary: true, isPending: false },
        ...tournament.staff.filter(({ player }) => player !== owner && player !== heir),
      ];
      tournament.helperKeys = [];
    }
    // Resolving the report makes a repeated transfer fail in openReport.
    Object.assign(report, { status: 'RESOLVED', reviewedAt: now() });
    const from = owner ? ` from ${owner.displayName}` : '';
    c.var.log('shop_transferred', 'shop', shop.id, `${shop.name}${from} to ${heir.displayName}`);
    return c.json<TransferShopAnswer>({ tournamentsReassigned: theirs.length, coKeysCleared: keys.length });
  });
}
