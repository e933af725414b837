import { atOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import type { ApiResult } from '#modules/kit/frame/host-api';
import type { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { errorText } from '#shared/api/refusal';
import { updateItem } from '#shared/lib/lists';
import { mergeChanges } from '#shared/lib/merging';

/** Shared by the pages that edit announcements and releases. */

export function postErrorText({ data }: ApiResult, fallback: string): string {
  return errorText(data, fallback, { limit_reached: 'You have reached the limit. Delete one first.' });
}

interface EntryKind<Entry, Fields> {
  list: 'announcements' | 'releases';
  read(answer: ApiResult): readonly Entry[] | undefined;
  /** The form values of an existing entry. */
  fieldsOf(entry: Entry): Fields;
  /** Returns the request body for the form values, or a `Problem` if they are invalid. */
  requestOf(fields: Fields): object | Problem;
}

/** Creates an entry from a draft, or updates the entry that the draft was made from. */
export function sendEntry<Entry extends { id: string }, Fields extends object>(
  visit: StoreVisit,
  { list, read, fieldsOf, requestOf }: EntryKind<Entry, Fields>,
  draft: Fields & { id: string | null; before: Fields },
  request: object,
): Promise<ApiResult | Problem> {
  const path = shopPath(visit.shopId, list);
  const { id, before } = draft;
  if (id === null) return visit.api('POST', path, request);
  return sendEdit(visit, {
    path: `${path}/${encodeURIComponent(id)}`,
    known: before,
    async newest() {
      const answer = await atOnce(visit.api('GET', path));
      const entry = answer && read(answer)?.find((one) => one.id === id);
      return entry && fieldsOf(entry);
    },
    body: (newest) => requestOf(mergeChanges<Fields>(before, draft, newest)),
  });
}

/** Merges a saved entry into the list, or appends it if it is new. */
export function withRecord<Item extends { id: string }>(list: readonly Item[], saved: Item): Item[] {
  return list.some(({ id }) => id === saved.id) ? updateItem(list, saved.id, saved) : [...list, saved];
}
