/*
 * Draws the shop's pictures with their storage use and the upload card, and handles renaming,
 * expiry dates and removal. The cards are drawn from the media state and from editing, which says
 * whose form is open. Buttons either change editing or start one of two handlers, change and
 * remove, which update the loaded items and drop the previews once the service agrees. A removal
 * also reloads playlists and ads, since they may have used the picture.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { failed } from '#modules/kit/pieces/notices';
import { btn, card, empty, pill, skeleton } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { MediaItem } from '#shared/api/shop-ads';
import { updateItem } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { round1 } from '#shared/lib/numbers';
import { partOf } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import type { TimeZone } from '#shared/times/zones';
import { loadSlides } from './ad-slides';
import { limits, MEDIA_TYPES } from './media-checks';
import { toastedError } from './media-errors';
import { findPicture, forgetPreviews, listed, loadPlaylists, mediaState } from './media-state';
import { hasExpired, picture, titleOf } from './picture';
import { takeOutOfDraft } from './playlist-draft';
import { MEDIA_KINDS, uploadCard, uploadEvents } from './upload-card';
import { mediaZone, zoneDateOf, zoneDateToInstant, zoneDayLabel } from './zone-days';

const MediaPart = partOf(MediaItem);

const KIB = 1024;

/** Id of the picture being edited, and the field that its form shows. */
const editing = kept((_: StoreVisit) => ({ id: '', field: 'title' as 'title' | 'expiry' }));

interface OfPicture {
  mid: string;
}

/**
 * Either field but not both by design of the forms: saving a title sends no expiry, so it can't
 * overwrite one set elsewhere.
 */
type Changes = Pick<MediaItem, 'title'> | Pick<MediaItem, 'expiresAt'>;

const change = changeHandler<OfPicture & { changes: Changes; done: string }, StoreVisit>({
  // The place contains the id, so different pictures can be changed at the same time. remove uses
  // the same place, which keeps a change and a removal of one picture apart.
  place: ({ mid }) => `picture ${mid}`,
  send: ({ mid, changes }, visit) => visit.api('PATCH', shopPath(visit.shopId, 'media', mid), changes),
  ...toastedError('update that'),
  reloads: false,
  done(answer, visit, { mid, changes, done }) {
    const own = mediaState(visit);
    // The sent values come first and the service's version of them wins. If the answer can't be
    // read, spreading null adds nothing and the sent values remain.
    const saved = { ...changes, ...broughtBy(answer, MediaPart) };
    own.items = updateItem(listed(own.items), mid, saved);
    // The user may have opened the form of another picture while the request was running; that one
    // stays open.
    if (editing(visit).id === mid) editing(visit).id = '';
    forgetPreviews(visit);
    visit.toast('ok', done);
  },
});

const remove = changeHandler<OfPicture, StoreVisit>({
  place: ({ mid }) => `picture ${mid}`,
  // Falls back to neutral words if the picture has no title or is no longer found.
  ask: ({ mid }, visit) => ({
    message: `Remove ${findPicture(visit, mid)?.title || 'this media'}? It is removed from every playlist.`,
    yes: 'Remove',
    danger: true,
  }),
  send: ({ mid }, visit) => visit.api('DELETE', shopPath(visit.shopId, 'media', mid)),
  ...toastedError('remove that'),
  done(_, visit, { mid }) {
    const own = mediaState(visit);
    own.items = listed(own.items).filter(({ id }) => id !== mid);
    // The playlist being edited is separate from the saved ones that are reloaded below, so the
    // picture is taken out of it here. The result selects the message.
    const wasInDraft = takeOutOfDraft(visit, mid);
    forgetPreviews(visit);
    visit.toast(
      'ok',
      wasInDraft ? 'Media removed. It was also taken out of the playlist you are editing.' : 'Media removed.',
    );
  },
  // The removed picture may have been part of playlists and ads.
  reloads: (visit) => Promise.all([loadPlaylists(visit), loadSlides(visit)]),
});

const on = storeEvents()({
  actions: {
    // There is one id for the whole library, so opening a form closes that of any other picture,
    // and rename and expiry replace each other on the same card.
    rename({ mid }: OfPicture, visit) {
      Object.assign(editing(visit), { id: mid, field: 'title' });
    },
    expiry({ mid }: OfPicture, visit) {
      Object.assign(editing(visit), { id: mid, field: 'expiry' });
    },
    'cancel-edit'(_, visit) {
      editing(visit).id = '';
    },
    'clear-expiry': ({ mid }: OfPicture, visit) =>
      change({ mid, changes: { expiresAt: null }, done: 'Expiry cleared.' }, visit),
    'delete-media': remove,
  },
  forms: {
    'save-title'({ mid, fields }: Sent & OfPicture, visit) {
      // Trimmed before it is measured, so surrounding spaces don't count towards the limit. A
      // title of exactly titleMax characters passes, and an empty one is allowed. If it is too
      // long, editing is left alone and the form stays open.
      const title = fields.text('title').trim();
      const { titleMax } = limits();
      if (title.length <= titleMax) return change({ mid, changes: { title }, done: 'Title saved.' }, visit);
      visit.toast('error', `Titles can be up to ${titleMax} characters.`);
    },
    'save-expiry'({ mid, fields }: Sent & OfPicture, visit) {
      // The picked day is converted with 'end' and in the shop's media zone, so that the picture
      // lasts through that day there rather than in the viewer's own zone. Without a usable date
      // nothing is sent.
      const expiresAt = zoneDateToInstant(fields.text('expiry'), 'end', mediaZone(visit.shop));
      if (expiresAt) return change({ mid, changes: { expiresAt }, done: 'Expiry set.' }, visit);
      visit.toast('error', 'Pick a date first.');
    },
  },
});

/**
 * The upload card is drawn as part of the library, so its events have to be registered along with
 * these.
 */
export const libraryEvents = [on, ...uploadEvents];

/** "1.5 MB" */
export function byteText(bytes: number): string {
  // 1572864 bytes give 1.5 MB, 1536 give 2 KB and 1023 stay 1023 B. The unit is chosen before
  // rounding, so one byte less than a megabyte reads 1024 KB. Negative sizes show as 0 B.
  if (bytes >= KIB * KIB) return `${round1(bytes / KIB / KIB)} MB`;
  return bytes >= KIB ? `${Math.round(bytes / KIB)} KB` : `${Math.max(bytes, 0)} B`;
}

/**
 * The side column doesn't wait for the items: storage and upload are drawn while the list is
 * loading or has failed.
 */
export function mediaLibrary(visit: StoreVisit, reload: Markup): Markup {
  const { items } = mediaState(visit);
  return html`
    <div class="qlmr-sh-md-columns">
      <div>${drawItems(visit, items, reload)}</div>
      <div class="qlmr-sh-md-side">${storageCard(listed(items))} ${uploadCard(visit)}</div>
    </div>`;
}

function drawItems(visit: StoreVisit, items: ReturnType<typeof mediaState>['items'], reload: Markup): Markup {
  // Both string states must be handled before length is read, since a string has a length too.
  if (items === 'loading') return skeleton(4);
  if (items === 'failed') return failed('Could not load your media.', reload, 'Retry');
  if (items.length === 0) return empty('No media yet. Upload an image or GIF to get started.');
  return html`<div class="qlmr-sh-md-grid">${items.map((item) => drawItem(visit, item))}</div>`;
}

function drawItem(visit: StoreVisit, item: MediaItem): Markup {
  const { id, title, url, mime, kind, bytes, expiresAt } = item;
  const zone = mediaZone(visit.shop);
  // Null on cards that aren't being edited. It decides which form appears, and any form hides the
  // row of buttons.
  const edited = editing(visit).id === id ? editing(visit).field : null;
  // Serves as the test for an expiry as well: without a day there is no badge, and the button says
  // Set instead of Change.
  const day = zoneDayLabel(expiresAt, zone);
  // An unknown type or kind gets a general word. The usage is an empty text until the playlists
  // are loaded, and the filter below keeps it from leaving a stray separator.
  const facts = [
    ownValue(MEDIA_TYPES, mime) ?? 'Image',
    byteText(bytes),
    ownValue(MEDIA_KINDS, kind) ?? 'Media',
    usageText(visit, id),
  ];
  return html`
    <article class="qlmr-sh-md-card" data-key="${id}" aria-label="${titleOf(item)}">
      ${picture(url, title || 'Untitled media')}
      ${edited === 'title' ? drawTitleForm(item) : html`<h3>${titleOf(item)}</h3>`}
      <p class="qlmr-sh-mut">${facts.filter(Boolean).join(' · ')}</p>
      ${day && html`<p>${hasExpired(item) ? pill('off', `Expired ${day}`) : pill('warn', `Expires ${day}`)}</p>`}
      ${edited === 'expiry' && drawExpiryForm(item, zone)}
      ${
        !edited &&
        html`
          <div class="qlmr-sh-md-actions">
            ${btn('Rename', { small: true, on: on.action('rename', { mid: id }) })}
            ${btn(day ? 'Change Expiry' : 'Set Expiry', { small: true, on: on.action('expiry', { mid: id }) })}
            ${btn('Delete', { small: true, data: { accent: 'red' }, on: on.action('delete-media', { mid: id }) })}
          </div>`
      }
    </article>`;
}

/** The number of playlists that contain the picture, if they are loaded. */
function usageText(visit: StoreVisit, id: string): string {
  const { playlists } = mediaState(visit);
  // A string is a loading state, not a list. Returning a count here would wrongly claim that the
  // picture is on no playlist.
  if (typeof playlists === 'string') return '';
  // Counts playlists, not appearances: a picture that occurs three times in one playlist counts
  // once.
  const count = playlists.filter(({ items }) => items.some(({ mediaId }) => mediaId === id)).length;
  return count === 0 ? 'Not on a playlist' : `Used on ${countText(count, 'playlist')}`;
}

/**
 * The input's maxlength uses the same limit that save-title checks again after trimming.
 */
function drawTitleForm({ id, title }: MediaItem): Markup {
  return html`
    <form class="qlmr-sh-md-form"${on.form('save-title', { mid: id })}>
      ${textField({
        name: 'title',
        label: 'Title',
        value: title,
        control: {
          maxlength: limits().titleMax,
          autocomplete: 'off',
          autofocus: true,
          'data-field': 'title',
        },
      })}
      <div class="qlmr-sh-md-actions">
        ${button('Save', { size: 'sm', look: 'primary', submits: true, on: attributes({ 'data-action': 'save-title', 'data-mid': id }) })}
        ${btn('Cancel', { small: true, on: on.action('cancel-edit') })}
      </div>
    </form>`;
}

/**
 * novalidate turns off the browser's own messages, so a missing date reaches save-expiry and is
 * reported there as a toast. Clear is offered only if there is an expiry to remove.
 */
function drawExpiryForm({ id, expiresAt }: MediaItem, zone: TimeZone): Markup {
  return html`
    <form class="qlmr-sh-md-form" novalidate${on.form('save-expiry', { mid: id })}>
      ${textField({
        name: 'expiry',
        label: 'Expires on',
        type: 'date',
        value: zoneDateOf(expiresAt, zone),
        control: { autofocus: true, 'data-field': 'expiry' },
      })}
      <div class="qlmr-sh-md-actions">
        ${button('Set Expiry', {
          size: 'sm',
          look: 'primary',
          submits: true,
          on: attributes({ 'data-action': 'save-expiry', 'data-mid': id }),
        })}
        ${expiresAt && btn('Clear', { small: true, on: on.action('clear-expiry', { mid: id }) })}
        ${btn('Cancel', { small: true, on: on.action('cancel-edit') })}
      </div>
    </form>`;
}

function storageCard(items: readonly MediaItem[]): Markup {
  const used = items.reduce((sum, { bytes }) => sum + bytes, 0);
  // With a totalMax of 104857600, 26214400 bytes give 25. The cap at 100 keeps the value within
  // the range of the progress element if the library exceeds its limit.
  const share = Math.min(100, Math.round((used / limits().totalMax) * 100));
  return card(
    html`
      <div class="qlmr-sh-md-meter">
        <p>${byteText(used)} of 100 MB</p>
        <p class="qlmr-sh-mut">${countText(items.length, 'file')}</p>
        <progress max="100" value="${share}" data-pct="${share}" aria-label="Storage used"></progress>
      </div>`,
    { title: 'Storage', key: 'storage' },
  );
}
