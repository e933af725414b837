/*
 * Puts the library, the playlists and the ad rotation together as tabs of one page. `load`
 * registers the drag and drop handlers and requests the three lists in parallel; the answers land
 * in state kept per visit, from which `draw` builds the heading, the counts and the open tab.
 * Events change that state or call into the tab's module. Unsaved changes are reported and
 * discarded through the playlist drafts.
 */
import { kept } from '#modules/kit/frame/kept';
import { followDragging } from '#modules/store-hub/kit/dragging';
import { btn, pageHead, tabs } from '#modules/store-hub/kit/pieces';
import { type StorePage, type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { html } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { adSlides, loadSlides, moveSlide } from './ad-slides';
import { libraryEvents, mediaLibrary } from './library';
import { type Loaded, loadLibrary, loadPlaylists, mediaState } from './media-state';
import { discardPlaylists, unsavedPlaylists } from './playlist-draft';
import { moveItem } from './playlist-editor';
import { playlists, playlistsEvents, startPlaylist } from './playlists';
import { openRotation, rotation, rotationEvents } from './rotation';
import { chooseFiles, followFileDrops, isUploadBlocked } from './upload-card';
import './media.css';

/**
 * The list checks the URL parameter at run time and also yields the type `Tab`.
 */
const TABS = ['library', 'playlists', 'rotation'] as const;
type Tab = (typeof TABS)[number];

/** The open tab, initially the one in the URL parameters. */
const opened = kept(({ params: { tab } }: StoreVisit) => ({
  tab: (isOneOf(TABS, tab) ? tab : 'library') as Tab,
}));

/**
 * Switch tabs through this function rather than by setting `tab`, because the rotation needs an
 * extra step when it is opened.
 */
function openTab(visit: StoreVisit, tab: Tab): void {
  opened(visit).tab = tab;
  if (tab === 'rotation') openRotation(visit);
}

const on = storeEvents()({
  actions: {
    tab: ({ tab }: { tab: Tab }, visit) => openTab(visit, tab),
    'pick-file'(_, visit) {
      openTab(visit, 'library');
      // Draw the library first: it contains the file input.
      visit.frame.redraw();
      chooseFiles(visit);
    },
    'new-playlist'(_, visit) {
      startPlaylist(visit);
      openTab(visit, 'playlists');
    },
    reload(_, visit) {
      // Resetting the lists before the refresh removes their counts and shows them as loading
      // instead of leaving old entries on screen.
      Object.assign(mediaState(visit), { items: 'loading', playlists: 'loading' });
      adSlides(visit).slides = 'loading';
      return visit.refresh();
    },
  },
});

/** Lets the user reorder ads and playlist items by dragging. */
const followRows = kept((visit: StoreVisit) => {
  // `kept` holds one result per visit, so repeated calls from `load` don't register the handlers
  // twice. The empty object returned below is merely that result.
  const { frame } = visit;
  followDragging(frame, {
    items: '.qlmr-sh-md-slot[data-id]',
    places: '.qlmr-sh-md-slot[data-id]',
    name: 'idx',
    drop(from, to) {
      // Not awaited, so the redraw shows the new order while the request is still running.
      void moveSlide(visit, Number(from.idx), Number(to.idx));
      frame.redraw();
    },
  });
  followDragging(frame, {
    items: '.qlmr-sh-md-item',
    places: '.qlmr-sh-md-item',
    name: 'idx',
    drop(from, to) {
      moveItem(visit, Number(from.idx), Number(to.idx));
      frame.redraw();
    },
  });
  return {};
});

/**
 * Undefined while loading or after a failure, as opposed to 0 for a list that is really empty.
 */
const countOf = (loaded: Loaded<object>) => (typeof loaded === 'string' ? undefined : loaded.length);

/**
 * There is no default case: a tab added to `TABS` needs its own case, or the pane gets undefined.
 */
function drawTab(visit: StoreVisit) {
  const reload = on.action('reload');
  switch (opened(visit).tab) {
    case 'library':
      return mediaLibrary(visit, reload);
    case 'playlists':
      return playlists(visit, reload);
    case 'rotation':
      return rotation(visit);
  }
}

/** The shop's media library, its playlists and the ad rotation. */
export const mediaPage: StorePage = {
  draw(visit) {
    // Here `playlists` is the loaded list and hides the imported function of the same name, which
    // `drawTab` calls.
    const { items, playlists } = mediaState(visit);
    const { tab } = opened(visit);
    const buttons = html`
      ${btn('+ New Playlist', { on: on.action('new-playlist') })}
      ${btn('+ Upload Media', { kind: 'accent', disabled: isUploadBlocked(visit), on: on.action('pick-file') })}`;
    return html`
      ${pageHead('Media & Ads', 'Upload once, use on any screen. Set rotation, timing and an end date.', buttons)}
      ${tabs(
        [
          { id: 'library', label: 'Library', count: countOf(items) },
          { id: 'playlists', label: 'Playlists', count: countOf(playlists) },
          { id: 'rotation', label: 'Ad rotation', count: countOf(adSlides(visit).slides) },
        ],
        tab,
        { on: (id) => on.action('tab', { tab: id }) },
      )}
      <div class="qlmr-sh-md-pane" data-key="${tab}">${drawTab(visit)}</div>`;
  },
  on: [on, ...libraryEvents, ...playlistsEvents, ...rotationEvents],
  async load(visit) {
    followFileDrops(visit);
    followRows(visit);
    // Covers a page opened directly on the rotation by its URL, where `openTab` hasn't run. `||=`
    // keeps an earlier true after the user has switched tabs.
    adSlides(visit).isAsked ||= opened(visit).tab === 'rotation';
    await Promise.all([loadLibrary(visit), loadPlaylists(visit), loadSlides(visit)]);
  },
  unsaved: unsavedPlaylists,
  discard: discardPlaylists,
};
