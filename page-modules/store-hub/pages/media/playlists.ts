/*
 * Draws the playlists view and handles creating and opening playlists. Two drafts in
 * playlistDrafts decide what is seen: an open playlist shows its editor, otherwise the list
 * appears, with the form above it while a new one is being created. A successful creation adds the
 * playlist to the loaded list and leads straight into the editor.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button } from '#modules/kit/pieces/button';
import { failed } from '#modules/kit/pieces/notices';
import { btn, card, empty, skeleton } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { ScreensAnswer } from '#shared/api/screens';
import { AdPlaylist } from '#shared/api/shop-ads';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import { limits } from './media-checks';
import { toastedError } from './media-errors';
import { listed, mediaState } from './media-state';
import { detailFields } from './playlist-details';
import { detailsDraft, findPlaylist, openPlaylist, playlistDrafts, readDetails } from './playlist-draft';
import { playlistEditor, playlistEditorEvents } from './playlist-editor';

const create = changeHandler<{ details: Pick<AdPlaylist, 'name' | 'seconds'> }, StoreVisit>({
  place: 'new-playlist',
  // The details are sent as they are, so they must have passed readDetails first, as
  // 'create-playlist' sees to.
  send: ({ details }, visit) => visit.api('POST', shopPath(visit.shopId, 'playlists'), details),
  ...toastedError('create the playlist'),
  reloads: false,
  done(answer, visit) {
    // Cleared before the answer is read: the playlist exists by now, and a form left standing
    // would invite creating it twice.
    playlistDrafts(visit).created = null;
    visit.toast('ok', 'Playlist created.');
    const created = broughtBy(answer, AdPlaylist);
    // Without a readable playlist there is no id to open, so the page is refreshed instead.
    if (!created) return void visit.refresh();
    const own = mediaState(visit);
    // The new entry has to be in the list for the editor to appear, because playlists looks the
    // open id up there before drawing it.
    own.playlists = [...listed(own.playlists), created];
    openPlaylist(visit, created);
  },
});

const on = storeEvents()({
  actions: {
    'cancel-create'(_, visit) {
      playlistDrafts(visit).created = null;
    },
    'open-playlist'({ pid }: { pid: string }, visit) {
      const playlist = findPlaylist(visit, pid);
      if (playlist) openPlaylist(visit, playlist);
    },
  },
  forms: {
    'create-playlist'(_, visit) {
      const { created } = playlistDrafts(visit);
      // Gives null when no form is open, a message when an entry is wrong, and the values
      // otherwise. The checks below take these cases in turn.
      const details = created && readDetails(created);
      const { playlistsMax } = limits();
      if (!details) return;
      if (typeof details === 'string') return visit.toast('error', details);
      // With a limit of 5, four playlists let one more through and five do not. A refusal leaves
      // the form and its text in place.
      if (listed(mediaState(visit).playlists).length < playlistsMax) return create({ details }, visit);
      visit.toast('error', `You can have up to ${playlistsMax} playlists.`);
    },
  },
  inputs: {
    // Keeps the raw text, so a half-typed entry is not corrected under the user's hands;
    // readDetails judges it on submit.
    pname({ value }, visit) {
      const { created } = playlistDrafts(visit);
      if (created) created.name = value;
    },
    pseconds({ value }, visit) {
      const { created } = playlistDrafts(visit);
      if (created) created.seconds = value;
    },
  },
});

/**
 * The editor is drawn inside this view, so its events have to be registered along with the ones
 * here.
 */
export const playlistsEvents = [on, playlistEditorEvents];

/** Opens the form for a new playlist instead of the open one. */
export function startPlaylist(visit: StoreVisit): void {
  const created = detailsDraft({ name: '', seconds: limits().secondsDefault });
  // Both drafts are set together because an open playlist takes precedence when drawing and would
  // hide the new form. Unsaved changes in the open draft are dropped.
  Object.assign(playlistDrafts(visit), { open: null, created });
}

export function playlists(visit: StoreVisit, reload: Markup): Markup {
  const { created, open } = playlistDrafts(visit);
  const { playlists } = mediaState(visit);
  // A draft whose playlist is not in the loaded list falls through to the list, rather than
  // offering an editor for something that cannot be found.
  if (open && findPlaylist(visit, open.id)) return playlistEditor(visit, open);
  return html`
    ${
      created &&
      card(
        html`
          <form class="qlmr-sh-md-details" novalidate${on.form('create-playlist')}>
            ${detailFields(created, { name: on.input('pname'), seconds: on.input('pseconds') }, { isNew: true })}
            ${button('Create', { look: 'primary', submits: true, on: attributes({ 'data-action': 'create-playlist' }) })}
            ${btn('Cancel', { on: on.action('cancel-create') })}
          </form>`,
        { title: 'New playlist', key: 'new' },
      )
    }
    ${drawList(visit, playlists, reload)}`;
}

function drawList(
  visit: StoreVisit,
  playlists: ReturnType<typeof mediaState>['playlists'],
  reload: Markup,
): Markup {
  // The two status strings must be dealt with before the length is read, since a string has a
  // length too and would not count as empty.
  if (playlists === 'loading') return skeleton(3);
  if (playlists === 'failed') return failed('Could not load your playlists.', reload, 'Retry');
  if (playlists.length === 0) {
    return empty('No playlists yet. A playlist is the set of ads a screen rotates through.');
  }
  return html`
    <div class="qlmr-sh-md-list">
      ${playlists.map(
        ({ id, name, seconds, items }) => html`
          <button type="button" class="qlmr-sh-md-row" data-key="${id}"${on.action('open-playlist', { pid: id })}>
            <b>${name}</b>
            <span class="qlmr-sh-mut">${seconds} seconds each · ${countText(items.length, 'item')}${screensText(visit, id)}</span>
          </button>`,
      )}
    </div>`;
}

/** The number of TVs that show the playlist, if another page has already loaded them. */
function screensText({ cache }: StoreVisit, id: string): string {
  // Looks only in the cache and sends no request. If the screens are not there or cannot be read,
  // the row simply says nothing about them.
  const answer = cache.get('screens');
  const found = answer && broughtBy(answer, ScreensAnswer);
  if (!found) return '';
  // Revoked screens do not count: three screens with this playlist, one of them revoked, give 2.
  const count = found.screens.filter(({ playlistId, revokedAt }) => playlistId === id && !revokedAt).length;
  return ` · on ${countText(count, 'screen')}`;
}
