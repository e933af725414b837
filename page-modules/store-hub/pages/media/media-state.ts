import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import {
  type AdPlaylist,
  type AdTerms,
  MediaAnswer,
  type MediaItem,
  PlaylistsAnswer,
} from '#shared/api/shop-ads';

export type Loaded<Item> = readonly Item[] | 'loading' | 'failed';

/** State shared by all tabs of the page. */
export const mediaState = kept((_: StoreVisit) => ({
  /** Newest first. */
  items: 'loading' as Loaded<MediaItem>,
  playlists: 'loading' as Loaded<AdPlaylist>,
  /** As last received from the service, without local changes. */
  loadedPlaylists: [] as readonly AdPlaylist[],
  /** Null if the service doesn't mention any. */
  adTerms: null as AdTerms | null,
}));

/** The items of a list; empty while it is loading or has failed. */
export function listed<Item>(loaded: Loaded<Item>): readonly Item[] {
  return typeof loaded === 'string' ? [] : loaded;
}

export function findPicture(visit: StoreVisit, id: string): MediaItem | undefined {
  return listed(mediaState(visit).items).find((item) => item.id === id);
}

export async function loadLibrary(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'media')), 'media');
  if (!answer) return;
  const found = broughtBy(answer, MediaAnswer);
  const own = mediaState(visit);
  own.items = found?.items ?? 'failed';
  if (found) own.adTerms = found.adTerms ?? null;
}

export async function loadPlaylists(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'playlists')), 'playlists');
  if (!answer) return;
  const own = mediaState(visit);
  own.playlists = broughtBy(answer, PlaylistsAnswer)?.playlists ?? 'failed';
  own.loadedPlaylists = listed(own.playlists);
}

/** Drops cached previews of TVs, which may contain the changed media. */
export function forgetPreviews({ cache }: StoreVisit): void {
  for (const stale of ['screenfeed:', 'preview:']) cache.invalidate(stale);
}
