import type { ApiResult } from '#modules/kit/frame/host-api';
import type { HubVisit } from '#modules/store-hub/hub-page';
import { shopPath } from '#modules/store-hub/shop-path';
import { errorText } from '#shared/api/refusal';

/** What pages share that change what a shop tells on its screens and on its page. */

export function postErrorText({ data }: ApiResult, fallback: string): string {
  return errorText(data, fallback, { limit_reached: 'You have reached the limit. Delete one first.' });
}

/** Adds an entry to one of the shop's lists, or changes the one of this id. */
export function sendEntry(
  visit: HubVisit,
  list: 'announcements' | 'releases',
  id: string | null,
  request: object,
): Promise<ApiResult> {
  const path = shopPath(visit, list);
  return id === null
    ? visit.api('POST', path, request)
    : visit.api('PATCH', `${path}/${encodeURIComponent(id)}`, request);
}

/** Cached answers that tell of it, in counts or in previews of the screens. */
const STALE = ['summary', 'screens', 'announce-preview', 'posts-preview:', 'preview:', 'screenfeed:'];

export function forgetShown({ cache }: HubVisit): void {
  for (const key of STALE) cache.invalidate(key);
}

/** The list with a new record, or with what is known now of one laid over that. */
export function withRecord<Item extends { id: string }>(list: readonly Item[], saved: Item): Item[] {
  return list.some(({ id }) => id === saved.id)
    ? list.map((one) => (one.id === saved.id ? { ...one, ...saved } : one))
    : [...list, saved];
}
