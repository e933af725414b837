import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';
import { AnnouncementsAnswer, type ShopAnnouncement } from '#shared/api/shop-content';
import { hasChanged } from '#shared/lib/merging';
import { dateTimeField } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';

/** The values of the announcement form. */
export interface AnnouncementFields {
  title: string;
  body: string;
  pinned: boolean;
  /** Values of `datetime-local` inputs, in the time zone of this device. */
  starts: string;
  ends: string;
  onScreens: boolean;
  onPage: boolean;
}

export interface AnnouncementDraft extends AnnouncementFields {
  /** Identifies the draft, so that fields of an earlier one aren't reused. */
  readonly number: number;
  /** Null for a new announcement. */
  readonly id: string | null;
  readonly before: AnnouncementFields;
}

export const news = kept(({ params }: StoreVisit) => ({
  /** The requested tab. The viewer may not have access to it. */
  tab: params.tab,
  announcements: 'loading' as readonly ShopAnnouncement[] | 'loading' | 'failed',
  draft: null as AnnouncementDraft | null,
  drafts: 0,
  /** The current content of the shop's TVs. */
  model: 'loading' as DisplayModel | 'loading' | 'failed',
  /** `model` with the draft, updated when the user pauses typing. */
  draftModel: null as DisplayModel | null,
}));

export async function loadAnnouncements(visit: StoreVisit): Promise<void> {
  const own = news(visit);
  const answer = await visit.frame.ask(
    visit.api('GET', shopPath(visit.shopId, 'announcements')),
    'announcements',
  );
  if (!answer) return;
  const found = broughtBy(answer, AnnouncementsAnswer)?.announcements;
  if (found) own.announcements = found;
  else if (typeof own.announcements === 'string') own.announcements = 'failed';
}

export async function loadModel(visit: StoreVisit): Promise<void> {
  const own = news(visit);
  own.model = 'loading';
  const request = visit.cache.load('announce-preview', shopPath(visit.shopId, 'display-preview'));
  const answer = await visit.frame.ask(request, 'model');
  if (!answer) return;
  own.model = broughtBy(answer, DisplayModel) ?? 'failed';
  showDraft(visit);
}

const NEW: AnnouncementFields = {
  title: '',
  body: '',
  pinned: false,
  starts: '',
  ends: '',
  onScreens: true,
  onPage: true,
};

export function fieldsOf({ startsAt, endsAt, ...same }: ShopAnnouncement): AnnouncementFields {
  const zone = viewerTimeZone();
  const { title, body, pinned, onScreens, onPage } = same;
  return {
    title,
    body,
    pinned,
    starts: dateTimeField(startsAt, zone),
    ends: dateTimeField(endsAt, zone),
    onScreens,
    onPage,
  };
}

export function openDraft(visit: StoreVisit, announcement: ShopAnnouncement | null): void {
  const own = news(visit);
  const before = announcement ? fieldsOf(announcement) : NEW;
  own.drafts += 1;
  own.draft = { ...before, number: own.drafts, id: announcement?.id ?? null, before };
  showDraft(visit);
}

export function hasUnsavedAnnouncement(visit: StoreVisit): boolean {
  const { draft } = news(visit);
  return draft !== null && hasChanged(draft.before, draft);
}

/** Updates the previews with the current draft. */
export function showDraft(visit: StoreVisit): void {
  const own = news(visit);
  const { model, draft } = own;
  own.draftModel = draft && typeof model !== 'string' ? draftPreviewModel(model, draft) : null;
}

/** Puts the draft first among the announcements of a TV. */
export function draftPreviewModel(model: DisplayModel, draft: AnnouncementDraft): DisplayModel {
  const { id, title, body, pinned, before } = draft;
  const others = [...(model.announcements ?? [])];
  const old = others.findIndex((one) => one.title === before.title && one.body === before.body);
  if (id !== null && old >= 0) others.splice(old, 1);
  const shown = { title: title.trim() || 'Your announcement', body: body.trim(), pinned };
  return { ...model, announcements: [shown, ...others] };
}
