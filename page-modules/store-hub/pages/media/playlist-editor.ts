/*
 * Draws the editor for the open playlist and handles its events. Item changes pass through arrange
 * into the draft that playlistDrafts holds and mark it dirty, while typed details go straight into
 * open.details. The two parts are saved by separate requests, and each one can combine the local
 * values with the newest playlist from the server. What comes back is written to the loaded
 * playlists by keepPlaylist, then the draft is renewed if it is still open.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { btn, card, chip, pill } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { AdPlaylist, type PlaylistItem, PlaylistsAnswer } from '#shared/api/shop-ads';
import { EVERY_DAY, hasWeekday, toggleWeekday } from '#shared/displays/weekday-mask';
import { shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isSame, mergeChanges, mergeLists } from '#shared/lib/merging';
import { partOf } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { limits } from './media-checks';
import { mediaErrorText, toastedError } from './media-errors';
import { findPicture, forgetPreviews, listed, mediaState } from './media-state';
import { hasExpired, picture, titleOf } from './picture';
import { detailFields } from './playlist-details';
import {
  closePlaylist,
  type DraftItem,
  detailsDraft,
  findPlaylist,
  type ItemDays,
  itemOf,
  keepPlaylist,
  newItem,
  openPlaylist,
  type PlaylistDraft,
  playlistDrafts,
  readDetails,
  SAVING,
} from './playlist-draft';
import { MEDIA_KINDS } from './upload-card';
import { leadToWayBack } from './way-back';

/**
 * The position arrives as text from the drawn row, so the handlers turn it into a number before
 * using it as an index.
 */
interface At {
  idx: string;
}

/** Changes the items of the open playlist, unless they are being saved. */
function arrange(visit: StoreVisit, change: (items: readonly DraftItem[]) => readonly DraftItem[]): void {
  const { open } = playlistDrafts(visit);
  // After a save, done builds the items from open.items a second time. A change let in between
  // would then be kept as saved although it was not part of the request.
  if (!open || isBusy(visit, SAVING)) return;
  open.items = change(open.items);
  // Set after every change that gets this far, even one that leaves the items equal. It enables
  // Save Playlist and shows the discard button.
  open.isDirty = true;
}

/**
 * Both positions must hold an item, so moving the first item up (to -1) or the last one down does
 * nothing and leaves the draft unmarked. The target is the final position: with A, B, C, moving 0
 * to 2 first leaves B, C and then inserts at 2, giving B, C, A.
 */
export function moveItem(visit: StoreVisit, from: number, to: number): void {
  const items = playlistDrafts(visit).open?.items ?? [];
  const moved = items[from];
  if (moved && items[to] && from !== to) {
    arrange(visit, () => items.toSpliced(from, 1).toSpliced(to, 0, moved));
  }
}

/**
 * Replaces the item with a changed copy and leaves the others as they are. An index that matches
 * no item changes nothing, but the draft still becomes dirty.
 */
function changeItem(visit: StoreVisit, idx: string, changes: Partial<DraftItem>): void {
  arrange(visit, (items) =>
    items.map((item, index) => (index === Number(idx) ? { ...item, ...changes } : item)),
  );
}

/**
 * Reads the answers to both saves. Their fields are spread over the values held locally, so a
 * field absent from the answer keeps the local value.
 */
const PlaylistPart = partOf(AdPlaylist);

/**
 * Asks for the whole list and picks the playlist by id. The result is undefined when the answer
 * gives no list or the playlist is no longer in it, and callers must cope with that.
 */
async function newestPlaylist(visit: StoreVisit, id: string): Promise<AdPlaylist | undefined> {
  const answer = await broughtAtOnce(visit.api('GET', shopPath(visit.shopId, 'playlists')), PlaylistsAnswer);
  return answer?.playlists.find((one) => one.id === id);
}

/** The local order of the items, merged with what other members have added or removed since the list was loaded. */
function withThoseOfOthers(visit: StoreVisit, mine: PlaylistItem[], newest?: AdPlaylist): PlaylistItem[] {
  const { playlists, loadedPlaylists } = mediaState(visit);
  const itemsIn = (all: readonly AdPlaylist[]) => all.find((one) => one.id === newest?.id)?.items ?? [];
  // When the server's items still equal those first loaded, nobody else has changed them and the
  // local list can go out untouched. The same happens when there is no newest playlist to compare
  // with.
  if (!newest || isSame(newest.items, itemsIn(loadedPlaylists))) return mine;
  // The arguments are the common starting point, the local list and the server's list, in that
  // order. Items are matched across the three by mediaId.
  return mergeLists(itemsIn(listed(playlists)), mine, newest.items, ({ mediaId }) => mediaId);
}

const saveItems = changeHandler<{ open: PlaylistDraft }, StoreVisit>({
  place: SAVING,
  send({ open }, visit) {
    // Dates from date fields are year-month-day text, which sorts in calendar order, so comparing
    // strings is enough. An item with an empty start or end passes, and so does one that starts
    // and ends on the same day. Returning the message here means no request is made.
    if (open.items.some(({ start, end }) => start && end && end < start)) {
      return 'An item ends before it starts. Check its dates.';
    }
    const items = open.items.map((item) => itemOf(item, visit));
    return sendEdit(visit, {
      method: 'PUT',
      path: shopPath(visit.shopId, 'playlists', open.id, 'items'),
      known: undefined,
      newest: () => newestPlaylist(visit, open.id),
      // The merge happens while the body is built, so it works on the playlist that was just
      // fetched. Called without one, it sends the local items as they are.
      body: (newest?: AdPlaylist) => ({ items: withThoseOfOthers(visit, items, newest) }),
    });
  },
  failure: (answer) => `${mediaErrorText(answer, 'save the playlist')} Your changes are kept here.`,
  reloads: false,
  done(answer, visit, { open }) {
    const items = open.items.map((item) => itemOf(item, visit));
    // The items that were sent come first and the answer's fields second, so the server's version
    // wins wherever it gives one.
    const saved = keepPlaylist(visit, open.id, { items, ...broughtBy(answer, PlaylistPart) });
    // The user may have opened another playlist meanwhile.
    if (saved && playlistDrafts(visit).open === open) openPlaylist(visit, saved);
    forgetPreviews(visit);
    visit.toast('ok', 'Playlist saved.');
  },
});

/**
 * Saves the name and seconds only. The caller passes values that readDetails has already accepted,
 * not the raw text of the form.
 */
const saveDetails = changeHandler<
  { open: PlaylistDraft; mine: PlaylistDraft['details']['before'] },
  StoreVisit
>({
  place: 'playlist-details',
  send({ open, mine }, visit) {
    const { before } = open.details;
    return sendEdit(visit, {
      path: shopPath(visit.shopId, 'playlists', open.id),
      known: before,
      newest: () => newestPlaylist(visit, open.id),
      // Three versions meet here: the values the form started from, the ones entered and the
      // newest ones. Picking out name and seconds keeps the items and other fields out of this
      // request.
      body: ({ name, seconds }) => mergeChanges(before, mine, { name, seconds }),
    });
  },
  ...toastedError('update the playlist'),
  reloads: false,
  done(answer, visit, { open, mine }) {
    const { name, seconds } = { ...mine, ...broughtBy(answer, PlaylistPart) };
    keepPlaylist(visit, open.id, { name, seconds });
    const now = playlistDrafts(visit).open;
    // Only the details are renewed, so unsaved item changes and their dirty mark survive this
    // save. The test is by id, so it also reaches a draft of the same playlist that was opened
    // meanwhile.
    if (now?.id === open.id) now.details = detailsDraft({ name, seconds });
    forgetPreviews(visit);
    visit.toast('ok', 'Playlist updated.');
  },
});

const on = storeEvents()({
  actions: {
    'close-playlist': (_, visit) => closePlaylist(visit),
    'delete-playlist': changeHandler<{ pid: string }, StoreVisit>({
      place: 'delete-playlist',
      ask: ({ pid }, visit) => ({
        message: `Delete the playlist ${findPlaylist(visit, pid)?.name ?? ''}? Screens using it will show no ads.`,
        yes: 'Delete',
        danger: true,
      }),
      send: ({ pid }, visit) => visit.api('DELETE', shopPath(visit.shopId, 'playlists', pid)),
      ...toastedError('delete the playlist'),
      reloads: false,
      done(_, visit, { pid }) {
        const own = mediaState(visit);
        own.playlists = listed(own.playlists).filter(({ id }) => id !== pid);
        // The draft is dropped only if it belongs to the deleted playlist. Another one opened
        // while the request ran stays open.
        if (playlistDrafts(visit).open?.id === pid) playlistDrafts(visit).open = null;
        forgetPreviews(visit);
        visit.toast('ok', 'Playlist deleted.');
      },
    }),
    'item-up'({ idx }: At, visit, control) {
      moveItem(visit, Number(idx), Number(idx) - 1);
      // The next sibling of Up is the Down button, which undoes the move. This relies on the two
      // standing side by side in drawItem, as does the reverse case below.
      leadToWayBack(visit, control, control.nextElementSibling);
    },
    'item-down'({ idx }: At, visit, control) {
      moveItem(visit, Number(idx), Number(idx) + 1);
      leadToWayBack(visit, control, control.previousElementSibling);
    },
    'item-remove': ({ idx }: At, visit) => arrange(visit, (items) => items.toSpliced(Number(idx), 1)),
    'toggle-day'({ idx, bit }: At & { bit: string }, visit) {
      // The bit is the weekday's index as drawItem counts it, not a mask value. If the item is
      // gone, the full week stands in and changeItem finds nothing to change.
      const item = playlistDrafts(visit).open?.items[Number(idx)];
      const days = toggleWeekday(item?.days ?? EVERY_DAY, Number(bit));
      // An empty mask would leave the item without a day to be shown on. Switching off the last
      // chosen day gives 0, so it is refused and the old mask stays.
      if (days === 0) return visit.toast('error', 'Pick at least one day.');
      changeItem(visit, idx, { days });
    },
    'save-items'(_, visit) {
      const { open } = playlistDrafts(visit);
      return open && saveItems({ open }, visit);
    },
    // Opens the playlist again from the loaded list, so the draft starts over from the last kept
    // version without a request.
    discard({ pid }: { pid: string }, visit) {
      const playlist = findPlaylist(visit, pid);
      if (playlist) openPlaylist(visit, playlist);
    },
  },
  forms: {
    'save-details'(_, visit) {
      const { open } = playlistDrafts(visit);
      if (!open) return;
      // A string is a message about a wrong entry; anything else is the set of values to save.
      const mine = readDetails(open.details);
      return typeof mine === 'string' ? visit.toast('error', mine) : saveDetails({ open, mine }, visit);
    },
    'item-add'({ fields }: Sent, visit) {
      const mediaId = fields.text('pick');
      const { playlistItemsMax } = limits();
      if (!findPicture(visit, mediaId)) return;
      // Counts the draft's items, including unsaved ones. With a limit of 3 and 3 items in the
      // draft, 3 >= 3 refuses a fourth.
      if ((playlistDrafts(visit).open?.items.length ?? 0) >= playlistItemsMax) {
        return visit.toast('error', `A playlist holds at most ${playlistItemsMax} items.`);
      }
      // A new item has no start or end date and is shown on every weekday until the user narrows
      // it.
      const given = { mediaId, startsAt: null, endsAt: null, days: EVERY_DAY };
      arrange(visit, (items) => [...items, newItem(visit, given)]);
    },
  },
  changes: {
    istart: ({ idx, value }: Entered & At, visit) => changeItem(visit, idx, { start: value }),
    iend: ({ idx, value }: Entered & At, visit) => changeItem(visit, idx, { end: value }),
  },
  inputs: {
    // The text is stored as typed and checked only on saving. It does not touch isDirty, so the
    // unsaved mark and the Save Playlist button concern the items alone.
    dname({ value }, visit) {
      const { open } = playlistDrafts(visit);
      if (open) open.details.name = value;
    },
    dseconds({ value }, visit) {
      const { open } = playlistDrafts(visit);
      if (open) open.details.seconds = value;
    },
  },
});

export const playlistEditorEvents = on;

export function playlistEditor(visit: StoreVisit, open: PlaylistDraft): Markup {
  const { id, items, isDirty } = open;
  // A disabled fieldset disables the controls inside it, so the whole editor is locked during an
  // item save, matching the check in arrange.
  const isSaving = isBusy(visit, SAVING);
  const { playlistItemsMax } = limits();
  return html`
    <fieldset class="qlmr-sh-md-editor" data-key="editor-${id}"${attributes({ disabled: isSaving })}>
      <div class="qlmr-sh-md-actions">
        ${btn('Back to Playlists', { icon: 'back', on: on.action('close-playlist') })}
        ${isDirty && pill('warn', 'Unsaved changes')}
      </div>
      ${card(
        html`
          <form class="qlmr-sh-md-details" novalidate${on.form('save-details')}>
            ${detailFields(open.details, { name: on.input('dname'), seconds: on.input('dseconds') })}
            ${button('Save Details', { look: 'primary', submits: true, on: attributes({ 'data-action': 'save-details' }) })}
            ${btn('Delete Playlist', { data: { accent: 'red' }, on: on.action('delete-playlist', { pid: id }) })}
          </form>`,
        { title: 'Playlist', key: 'details' },
      )}
      ${card(
        html`
          <div class="qlmr-sh-md-form">
            ${
              items.length === 0
                ? html`<p>This playlist is empty. Add media below.</p>`
                : html`<ol class="qlmr-sh-md-items">${items.map((item, index) => drawItem(visit, item, index, items.length))}</ol>`
            }
            ${drawPicker(visit)}
            ${outcome(visit, SAVING)}
            <div class="qlmr-sh-md-actions">
              ${btn('Save Playlist', { kind: 'primary', disabled: isSaving || !isDirty, on: on.action('save-items') })}
              ${isDirty && btn('Discard Changes', { on: on.action('discard', { pid: id }) })}
            </div>
          </div>`,
        { title: 'Items', sub: `Shown in this order, ${items.length} of ${playlistItemsMax}.`, key: 'items' },
      )}
    </fieldset>`;
}

/**
 * The item's own key identifies the row and its date fields, so they stay with the item when it
 * moves. The actions carry the index instead, because the handlers work by position.
 */
function drawItem(visit: StoreVisit, item: DraftItem, index: number, count: number): Markup {
  const { key, given, days } = item;
  const shown = findPicture(visit, given.mediaId);
  // The media list is a string until it has loaded. Until then an unfound picture is shown as "…",
  // since calling it missing would be premature.
  const isKnown = typeof mediaState(visit).items !== 'string';
  const title = shown ? titleOf(shown) : isKnown ? 'Missing media' : '…';
  const dayField = (edge: keyof ItemDays, label: string, on: Markup) =>
    textField({ name: `${edge}-${key}`, label, type: 'date', value: item[edge], on });
  return html`
    <li class="qlmr-sh-md-item" data-key="${key}" data-idx="${index}" draggable="true" aria-label="${title}">
      <span class="qlmr-sh-md-grip" aria-hidden="true">⠇</span>
      ${picture(shown?.url, title, shown ? undefined : isKnown ? 'Missing' : '')}
      <div class="qlmr-sh-md-item__when">
        <h3>${title} ${shown && hasExpired(shown) && pill('off', 'Expired')}</h3>
        <div class="qlmr-sh-md-details">
          ${dayField('start', 'Start', on.change('istart', { idx: index }))}
          ${dayField('end', 'End', on.change('iend', { idx: index }))}
        </div>
        <div class="qlmr-sh-md-actions" role="group" aria-label="Days shown">
          ${WEEKDAY_NAMES.map((_, day) =>
            chip(shortName(WEEKDAY_NAMES, day), hasWeekday(days, day), {
              on: on.action('toggle-day', { idx: index, bit: day }),
            }),
          )}
        </div>
      </div>
      <div class="qlmr-sh-md-actions">
        ${btn('Up', { small: true, title: 'Move up', disabled: index === 0, on: on.action('item-up', { idx: index }) })}
        ${btn('Down', {
          small: true,
          title: 'Move down',
          disabled: index === count - 1,
          on: on.action('item-down', { idx: index }),
        })}
        ${btn('Remove', { small: true, on: on.action('item-remove', { idx: index }) })}
      </div>
    </li>`;
}

function drawPicker(visit: StoreVisit): Markup {
  // Media of the kind 'release' cannot be picked for a playlist. The first remaining entry is
  // preselected, and without one a hint replaces the form.
  const choice = listed(mediaState(visit).items).filter(({ kind }) => kind !== 'release');
  const [first] = choice;
  if (!first) return html`<p class="qlmr-sh-mut">Upload an ad or background in the Library tab first.</p>`;
  return html`
    <form class="qlmr-sh-md-details"${on.form('item-add')}>
      ${selectField({
        name: 'pick',
        label: 'Add from library',
        value: first.id,
        options: choice.map((item) => ({
          value: item.id,
          label: `${titleOf(item)} (${ownValue(MEDIA_KINDS, item.kind) ?? 'Media'})`,
        })),
        control: { 'data-field': 'pick' },
      })}
      ${button('Add', { look: 'primary', submits: true, on: attributes({ 'data-action': 'item-add' }) })}
    </form>`;
}
