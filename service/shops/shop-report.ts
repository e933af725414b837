import { randomUUID } from 'node:crypto';
import type { ReportStatus } from '#shared/api/admin-reports';
import type { PlayerRecord } from '#shared/api/players';
import type { ShopReportReason } from '#shared/shops/shop-labels';
import type { Shop } from './shop';

/** A player's report about a wrong entry in the shop directory. */
export interface ShopReport {
  readonly id: string;
  readonly shop: Shop;
  readonly by: PlayerRecord;
  readonly reason: ShopReportReason;
  readonly description: string;
  readonly at: Date;
  status: ReportStatus;
  /** Notes of the administrator who decided. */
  notes: string;
  reviewedAt: Date | null;
}

type Given = Pick<ShopReport, 'shop' | 'by' | 'reason' | 'description' | 'at'>;

export function newShopReport(given: Given): ShopReport {
  return { id: randomUUID(), status: 'PENDING', notes: '', reviewedAt: null, ...given };
}
