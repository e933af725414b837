/*
 * Holds the state of the post composer and the functions that open it, switch its type and load
 * its data. Opening or choosing a type clears old results and then prepares designs, preview and,
 * for an ad, pictures. Screens arrive separately through `loadScreens`, which refreshes the
 * preview if the composer is open. `loadPreview` keeps a TV's plain content in `model`, and
 * `showDraft` derives `shown` from it, so typing needs no new request.
 */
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

/** The types of posts. Events are created in the calendar instead. */
export const POST_TYPES = [
  { id: 'event', label: 'Event', sub: 'Add it to the calendar', needs: null },
  { id: 'news', label: 'News', sub: 'Announcement or new release', needs: 'announcements.manage' },
  { id: 'message', label: 'Message', sub: 'A strip across chosen TVs', needs: 'screens.manage' },
  { id: 'ad', label: 'Ad slide', sub: 'Full-screen image', needs: 'media.manage' },
] as const satisfies readonly { id: string; label: string; sub: string; needs: ShopAction | null }[];

/**
 * Derived from the table, so a new row there extends this union as well.
 */
export type PostType = (typeof POST_TYPES)[number]['id'];

export interface PostDraft {
  type: PostType;
  /** The visible part of the form in narrow layouts. */
  step: 'what' | 'where';
  title: string;
  body: string;
  /** Whether this announces a new product. */
  isRelease: boolean;
  releaseDate: string;
  onScreens: boolean;
  onPage: boolean;
  toFeed: boolean;
  message: string;
  /** Duration of the message; "" for no end. */
  hours: string;
  /** The TVs to send the message to. */
  screenIds: ReadonlySet<string>;
  mediaId: string;
}

/**
 * Each call creates its own object and set, because handlers change the draft in place.
 */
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

/**
 * Callers change this record directly and rely on getting the same one for the same visit.
 */
export const composer = kept((_: StoreVisit) => ({
  isOpen: false,
  draft: emptyDraft('news'),
  /** Null until loaded. */
  screens: null as readonly ScreenRecord[] | null,
  /** As last received from the service, without local changes. */
  loaded: [] as readonly ScreenRecord[],
  haveScreensFailed: false,
  pictures: null as readonly MediaItem[] | 'failed' | null,
  /** Id of the TV in the preview, or "". */
  previewId: '',
  /** The current content of that TV. */
  model: { key: '', value: 'loading' as DisplayModel | 'loading' | 'failed' },
  /** `model` with the draft, updated when the user pauses typing. */
  shown: null as DisplayModel | null,
  isPosting: false,
  /** The error text of the form. */
  problem: '',
  results: [] as readonly PostResult[],
  /** Keys of the steps that have succeeded. They are skipped when the post is sent again. */
  done: new Set<string>(),
}));

/**
 * A type whose `needs` is null is open to everyone who gets here, which is the case for 'event'.
 */
export function mayPost({ viewerCan }: StoreVisit, type: PostType): boolean {
  const needs = POST_TYPES.find(({ id }) => id === type)?.needs;
  return !needs || can(viewerCan, needs);
}

/** Clears the results of the previous post. */
function forgetResults(visit: StoreVisit): void {
  const own = composer(visit);
  own.results = [];
  own.done.clear();
  own.problem = '';
}

/**
 * Keeps the text of an earlier draft and resets only the step and the results. It does nothing
 * during posting, since clearing `done` then would lose track of the steps that succeeded.
 */
export function openComposer(visit: StoreVisit): void {
  const own = composer(visit);
  if (own.isPosting) return;
  const { draft } = own;
  if (!mayPost(visit, draft.type)) {
    // 'event' is first in the table and needs no right, so it is the type that a viewer without
    // the right for the current one gets.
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
  // The right is checked here too, so an action for a type that is not allowed changes nothing.
  if (own.isPosting || !mayPost(visit, type)) return;
  own.draft.type = type;
  forgetResults(visit);
  prepareType(visit);
}

function prepareType(visit: StoreVisit): void {
  const { draft, pictures, screens } = composer(visit);
  // 'failed' counts as present, so switching back to ads doesn't repeat a failed request. That
  // takes the 'load-pictures' action.
  if (draft.type === 'ad' && !pictures) void loadPictures(visit);
  void loadDesignsNow(visit, screens ?? []);
  void loadPreview(visit);
}

export async function loadPictures(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(
    visit.api('GET', `${shopPath(visit.shopId, 'media')}?kind=ad`),
    'pictures',
  );
  // Without an answer the pictures stay as they are. An answer that can't be read as `MediaAnswer`
  // becomes 'failed'.
  if (answer) composer(visit).pictures = broughtBy(answer, MediaAnswer)?.items ?? 'failed';
}

export async function loadScreens(visit: StoreVisit): Promise<void> {
  const own = composer(visit);
  if (can(visit.viewerCan, 'screens.manage')) {
    const found = await loadShopScreens(visit);
    // Undefined leaves the state untouched, whereas null marks a failure and empties the list.
    if (found === undefined) return;
    own.haveScreensFailed = found === null;
    own.screens = found?.screens ?? [];
    own.loaded = own.screens;
  } else {
    // An empty list instead of null: for this viewer there is nothing left to load.
    own.screens = [];
  }
  // The TV in the preview may be gone from the new list. `loadPreview` then picks the first one.
  if (!own.screens.some(({ id }) => id === own.previewId)) own.previewId = '';
  if (!own.isOpen) return;
  void loadDesignsNow(visit, own.screens);
  void loadPreview(visit);
}

export async function loadPreview(visit: StoreVisit): Promise<void> {
  const own = composer(visit);
  if (own.draft.type !== 'news' && own.draft.type !== 'message') return;
  // Keeps a chosen TV, otherwise takes the first. Without TVs the id stays "", and the request
  // below has no `screenId`.
  own.previewId ||= own.screens?.[0]?.id ?? '';
  const key = `posts-preview:${own.previewId}`;
  // A string value means 'loading' or 'failed', so calling this again also retries a failed
  // preview.
  if (own.model.key !== key || typeof own.model.value === 'string') {
    const model: typeof own.model = { key, value: 'loading' };
    own.model = model;
    const query = own.previewId && `?screenId=${encodeURIComponent(own.previewId)}`;
    const request = visit.cache.load(key, shopPath(visit.shopId, 'display-preview') + query);
    const answer = await visit.frame.ask(request, 'preview');
    // Each request has its own model object. If another TV was chosen meanwhile, `own.model` is a
    // different object and this late answer is dropped.
    if (!answer || own.model !== model) return;
    model.value = broughtBy(answer, DisplayModel) ?? 'failed';
  }
  showDraft(visit);
}

/** Updates the preview with the current draft. */
export function showDraft(visit: StoreVisit): void {
  const own = composer(visit);
  const { value } = own.model;
  // While the content is loading or has failed there is nothing to add the draft to, so no preview
  // is shown.
  own.shown = typeof value === 'string' ? null : injectDraft(value, own.draft);
}
