/*
 * Builds a function that counts open reports, shops, bans and players afresh on each call, so the
 * numbers are never cached.
 */
import type { AdminCounts } from '#shared/api/organizer-hub';
import { bans } from '../accounts/bans';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { reports } from '../reports/reports';
import { shopBook } from '../shops/shop-book';
import { shopVisitors } from '../shops/shop-visitors';

/** Counts what waits for an administrator, for the numbers in the console. */
export function thingsToDo({ use }: Ground): () => AdminCounts {
  // These lists are fetched once, while the service is put together. Later counts follow only
  // changes made to the same arrays, not a new array put in their place.
  const { shops } = use(shopBook);
  const { reports: shopReports } = use(shopVisitors);
  const { all: allReports } = use(reports);
  const { all: allPlayers, present } = use(players);
  const { count: countBanned } = use(bans);

  return () => ({
    pendingReports: allReports.filter(({ status }) => status === 'PENDING').length,
    pendingShops: shops.filter(({ status }) => status === 'PENDING').length,
    pendingShopReports: shopReports.filter(({ status }) => status === 'PENDING').length,
    activeBans: countBanned(allPlayers()),
    totalPlayers: present().length,
  });
}
