import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { can } from '#modules/store-hub/kit/rights';
import { loadDesignsNow } from '#modules/store-hub/pages/screens/design-now';
import { loadShopScreens } from '#modules/store-hub/shop-screens';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';
import type { ScreenRecord } from '#shared/api/screens';
import { MediaAnswer, type MediaItem } from '#shared/api/shop-ads';
import type { ShopAction } from '#shared/permissions/action-labels';
import { injectDraft } from './post-preview';

/** What can be posted. Events are added in the calendar. */
export const POST_TYPES = [
  { id: 'event', label: 'Event', sub: 'Add it to the calendar', needs: null },
  { id: 'news', label: 'News', sub: 'Announcement or new release', needs: 'announcements.manage' },
  { id: 'message', label: 'Message', sub: 'A strip across chosen TVs', needs: 'screens.manage' },
  { id: 'ad', label: 'Ad slide', sub: 'Full-screen image', needs: 'media.manage' },
] as const satisfies readonly { id: string; label: string; sub: string; needs: ShopAction | null }[];

export type PostType = (typeof POST_TYPES)[number]['id'];

export interface PostDraft {
  type: PostType;
  /** Where there is no room for all of it, one step is shown after the other. */
  step: 'what' | 'where';
  title: string;
  body: string;
  /** News of a product that is about to come out. */
  isRelease: boolean;
  releaseDate: string;
  onScreens: boolean;
  onPage: boolean;
  toFeed: boolean;
  message: string;
  /** How long the message stays; "" until it is removed. */
  hours: string;
  /** The TVs that show it. */
  screenIds: ReadonlySet<string>;
  mediaId: string;
}

export function emptyDraft(type: PostType): PostDraft {
  return {
    type,
    step: 'what',
    title: '',
    body: '',
    isRelease: false,
    releaseDate: '',
    onScreens: true,
    onPage: true,
    toFeed: false,
    message: '',
    hours: '4',
    screenIds: new Set(),
    mediaId: '',
  };
}

export interface PostResult {
  ok: boolean;
  label: string;
  error: string;
}

export const composer = kept((_: StoreVisit) => ({
  isOpen: false,
  draft: emptyDraft('news'),
  /** Null until they have come. */
  screens: null as readonly ScreenRecord[] | null,
  /** The same as they were loaded. */
  loaded: [] as readonly ScreenRecord[],
  haveScreensFailed: false,
  pictures: null as readonly MediaItem[] | 'failed' | null,
  /** The TV that is previewed, or "". */
  previewId: '',
  /** What it shows now. */
  model: { key: '', value: 'loading' as DisplayModel | 'loading' | 'failed' },
  /** The same with the draft, as it was when the preview was last drawn. */
  shown: null as DisplayModel | null,
  isPosting: false,
  /** What is wrong. */
  problem: '',
  results: [] as readonly PostResult[],
  /** The targets that were reached: they get nothing more of this draft. */
  done: new Set<string>(),
}));

export function mayPost({ viewerCan }: StoreVisit, type: PostType): boolean {
  const needs = POST_TYPES.find(({ id }) => id === type)?.needs;
  return !needs || can(viewerCan, needs);
}

/** Nothing of the last post counts for the next. */
function forgetResults(visit: StoreVisit): void {
  const own = composer(visit);
  own.results = [];
  own.done.clear();
  own.problem = '';
}

export function openComposer(visit: StoreVisit): void {
  const own = composer(visit);
  if (own.isPosting) return;
  const { draft } = own;
  if (!mayPost(visit, draft.type)) {
    draft.type = POST_TYPES.find(({ id }) => mayPost(visit, id))?.id ?? 'event';
  }
  draft.step = 'what';
  own.isOpen = true;
  forgetResults(visit);
  prepareType(visit);
}

export function closeComposer(visit: StoreVisit): void {
  composer(visit).isOpen = false;
}

export function chooseType(visit: StoreVisit, type: PostType): void {
  const own = composer(visit);
  if (own.isPosting || !mayPost(visit, type)) return;
  own.draft.type = type;
  forgetResults(visit);
  prepareType(visit);
}

function prepareType(visit: StoreVisit): void {
  const { draft, pictures, screens } = composer(visit);
  if (draft.type === 'ad' && !pictures) void loadPictures(visit);
  void loadDesignsNow(visit, screens ?? []);
  void loadPreview(visit);
}

export async function loadPictures(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(
    visit.api('GET', `${shopPath(visit.shopId, 'media')}?kind=ad`),
    'pictures',
  );
  if (answer) composer(visit).pictures = broughtBy(answer, MediaAnswer)?.items ?? 'failed';
}

export async function loadScreens(visit: StoreVisit): Promise<void> {
  const own = composer(visit);
  if (can(visit.viewerCan, 'screens.manage')) {
    const found = await loadShopScreens(visit);
    if (found === undefined) return;
    own.haveScreensFailed = found === null;
    own.screens = found?.screens ?? [];
    own.loaded = own.screens;
  } else {
    own.screens = [];
  }
  if (!own.screens.some(({ id }) => id === own.previewId)) own.previewId = '';
  if (!own.isOpen) return;
  void loadDesignsNow(visit, own.screens);
  void loadPreview(visit);
}

export async function loadPreview(visit: StoreVisit): Promise<void> {
  const own = composer(visit);
  if (own.draft.type !== 'news' && own.draft.type !== 'message') return;
  own.previewId ||= own.screens?.[0]?.id ?? '';
  const key = `posts-preview:${own.previewId}`;
  if (own.model.key !== key || typeof own.model.value === 'string') {
    const model: typeof own.model = { key, value: 'loading' };
    own.model = model;
    const query = own.previewId && `?screenId=${encodeURIComponent(own.previewId)}`;
    const request = visit.cache.load(key, shopPath(visit.shopId, 'display-preview') + query);
    const answer = await visit.frame.ask(request, 'preview');
    if (!answer || own.model !== model) return;
    model.value = broughtBy(answer, DisplayModel) ?? 'failed';
  }
  showDraft(visit);
}

/** Has the preview show the draft as it is now. */
export function showDraft(visit: StoreVisit): void {
  const own = composer(visit);
  const { value } = own.model;
  own.shown = typeof value === 'string' ? null : injectDraft(value, own.draft);
}
