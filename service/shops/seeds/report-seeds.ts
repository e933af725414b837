/*
 * Turns a short table of complaints into shop reports, each dated back from `now` by its
 * `hoursAgo`. It needs the planted shops and the cast, because a report refers to the records
 * themselves.
 */
import { HOUR_MS } from '#shared/lib/dates';
import type { Cast } from '../../players/players';
import type { Shop } from '../shop';
import { newShopReport, type ShopReport } from '../shop-report';

interface ReportSeed extends Pick<ShopReport, 'reason' | 'description'> {
  shop: string;
  by: keyof Cast;
  hoursAgo: number;
}

const SEEDS: readonly ReportSeed[] = [
  {
    shop: 'third-draw',
    by: 'thistle',
    reason: 'ownership_contest',
    description: 'This is my shop. I have the keys, the cat and the unpaid electricity bills to prove it.',
    hoursAgo: 50,
  },
  {
    shop: 'badger-and-bishop',
    by: 'basil',
    reason: 'wrong_info',
    description: 'They moved across the street in spring. The badger did not.',
    hoursAgo: 7,
  },
];

export function seedShopReports(cast: Cast, shops: readonly Shop[], now: Date): ShopReport[] {
  return SEEDS.flatMap(({ shop: shopId, by, hoursAgo, ...given }) => {
    const shop = shops.find(({ id }) => id === shopId);
    const at = new Date(now.getTime() - hoursAgo * HOUR_MS);
    // An empty array makes `flatMap` drop the seed, so a report about an unknown shop is skipped
    // without an error.
    return shop ? [newShopReport({ ...given, shop, by: cast[by], at })] : [];
  });
}
