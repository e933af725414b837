import {
  date,
  given,
  givenList,
  givenNumber,
  id,
  list,
  number,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { AdminPlayerRef } from './admin-players';

/** Requests and answers of `/api/admin/shops` and `/api/admin/shop-reports`, for administrators. */

/** GET `/api/admin/shops?status=` returns a list of these. PATCH sets the `status` of one. */
export const AdminShop = record({
  id,
  name: text,
  address: text,
  city: text,
  state: text,
  zipCode: text,
  email: text,
  /** One of `SHOP_STATUSES`. */
  status: text,
  /** ISO time of the submission. */
  createdAt: date,
  games: list(id),
});
export type AdminShop = Read<typeof AdminShop>;

const AdminContact = record({ ...AdminPlayerRef.fields, email: text });

export const AdminShopReport = record({
  id,
  /** A key of `SHOP_REPORT_REASON_LABELS`. */
  reason: text,
  description: text,
  /** One of `ADMIN_REPORT_STATUSES`. */
  status: text,
  adminNotes: text,
  /** ISO times. */
  createdAt: date,
  reviewedAt: orNull(date),
  /** `id` is "" if the shop no longer exists. */
  shop: given(record({ id: text, name: text, city: text, state: text })),
  owner: orNull(AdminContact),
  reporter: AdminContact,
});
export type AdminShopReport = Read<typeof AdminShopReport>;

export const SHOP_REPORTS_PAGE_SIZE = 25;

/** GET `/api/admin/shop-reports?status=&page=` */
export const AdminShopReportsAnswer = record({
  reports: givenList(AdminShopReport),
  total: orNull(givenNumber),
});
export type AdminShopReportsAnswer = Read<typeof AdminShopReportsAnswer>;

/** PATCH `/api/admin/shop-reports/:id` */
export interface CloseShopReportRequest {
  status: 'RESOLVED' | 'DISMISSED';
  notes?: string;
}

/** POST `/api/admin/shop-reports/:id/transfer-owner`: what was handed to the new owner along with the shop. */
export const TransferShopAnswer = record({ tournamentsReassigned: number, coKeysCleared: number });
export type TransferShopAnswer = Read<typeof TransferShopAnswer>;
