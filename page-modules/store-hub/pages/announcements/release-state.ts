/*
 * Holds the state behind the releases tab and loads what it needs. The list is requested when the
 * tab is first opened, and the pictures when a release form is opened. The list and the editor
 * work on the same kept object, so a change made by one is what the other draws next.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { MediaAnswer, type MediaItem } from '#shared/api/shop-ads';
import { ReleasesAnswer, type ShopRelease } from '#shared/api/shop-content';
import { hasChanged } from '#shared/lib/merging';

/** The values of the release form. */
export interface ReleaseFields {
  name: string;
  /**
   * The value of a `date` input: an ISO date, or "" if none is picked.
   */
  date: string;
  /** Id of a picture in the library, or "". */
  mediaId: string;
}

export interface ReleaseDraft extends ReleaseFields {
  readonly number: number;
  readonly id: string | null;
  /**
   * The values at the time of opening. They show whether something has changed, and let an edit be
   * merged with a newer version of the entry.
   */
  readonly before: ReleaseFields;
}

/**
 * `pictures` is null both before and during its request, which the editor draws as loading.
 */
export const releases = kept((_: StoreVisit) => ({
  releases: 'loading' as readonly ShopRelease[] | 'loading' | 'failed',
  isAsked: false,
  pictures: null as readonly MediaItem[] | 'failed' | null,
  draft: null as ReleaseDraft | null,
  drafts: 0,
}));

export async function loadReleases(visit: StoreVisit): Promise<void> {
  const own = releases(visit);
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'releases')), 'releases');
  if (!answer) return;
  const found = broughtBy(answer, ReleasesAnswer)?.releases;
  // A failed reload keeps a list that is already loaded. Only the states without a list turn into
  // 'failed'.
  if (found) own.releases = found;
  else if (typeof own.releases === 'string') own.releases = 'failed';
}

/** Loads the releases when their tab is first opened. */
export function askForReleases(visit: StoreVisit): void {
  const own = releases(visit);
  if (own.isAsked) return;
  // Set before the request starts, so further calls during or after it don't send another one.
  own.isAsked = true;
  void loadReleases(visit);
}

export async function loadPictures(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'media')), 'pictures');
  if (!answer) return;
  const found = broughtBy(answer, MediaAnswer)?.items;
  // Other kinds of media are left out. A library without images gives an empty list, which is
  // different from 'failed'.
  releases(visit).pictures = found?.filter(({ mime }) => mime.startsWith('image/')) ?? 'failed';
}

export function fieldsOf(release: ShopRelease | null): ReleaseFields {
  const { name = '', releaseDate = '', mediaId } = release ?? {};
  return { name, date: releaseDate, mediaId: mediaId ?? '' };
}

export function openRelease(visit: StoreVisit, release: ShopRelease | null): void {
  const own = releases(visit);
  const before = fieldsOf(release);
  own.drafts += 1;
  own.draft = { ...before, number: own.drafts, id: release?.id ?? null, before };
  // An empty list is truthy, so a library without images isn't requested again for the next draft.
  if (!own.pictures) void loadPictures(visit);
}

export function hasUnsavedRelease(visit: StoreVisit): boolean {
  const { draft } = releases(visit);
  return draft !== null && hasChanged(draft.before, draft);
}
