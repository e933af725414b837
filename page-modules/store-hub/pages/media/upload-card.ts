/*
 * Draws the card for adding media to a shop's library and sends the chosen or dropped files one
 * after another. A change of the file input and a drop both lead to `uploadAll`, which checks the
 * ad terms, runs `upload` for the files in turn and puts a single outcome text at `PLACE`. The
 * selected kind and the running flag live in `uploads`, kept per visit. The library itself belongs
 * to `mediaState`, where `upload` prepends what the server has accepted. The page has to register
 * `uploadEvents` for the controls and call `followFileDrops` for drops.
 */
import { outcome, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Entered } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { selectField } from '#modules/kit/pieces/fields';
import { btn, card } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { MediaItem } from '#shared/api/shop-ads';
import { SCREEN_MEDIA_KINDS, type ScreenMediaKind } from '#shared/displays/screen-choices';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { adTermsEvents, drawAdTerms, noteTermsConflict, termsObstacle } from './ad-terms';
import { MEDIA_TYPES, precheck } from './media-checks';
import { mediaErrorText } from './media-errors';
import { forgetPreviews, listed, loadLibrary, mediaState } from './media-state';

const PLACE = 'upload';
/**
 * The id links the hidden input drawn by `uploadCard` with `chooseFiles`, which looks it up again
 * after redraws.
 */
const CHOOSER = 'media-files';
const OVER = 'is-over';

/**
 * The `Record` type demands a label for each screen media kind, so a new kind doesn't compile
 * until it is named here. The order of the select comes from `SCREEN_MEDIA_KINDS`, not from this
 * object.
 */
export const MEDIA_KINDS: Readonly<Record<ScreenMediaKind, string>> = {
  ad: 'Ad',
  release: 'New release',
  background: 'Background',
};

/**
 * The kind starts as "ad", so the terms apply until the viewer selects something else. `isRunning`
 * is the lock that keeps a second batch from starting while one is being sent.
 */
const uploads = kept((_: StoreVisit) => ({ kind: 'ad' as ScreenMediaKind, isRunning: false }));

/** The reason why files of the selected kind can't be uploaded, or null. */
function obstacle(visit: StoreVisit): string | null {
  // The terms concern ads alone: with "release" or "background" selected, `termsObstacle` isn't
  // consulted.
  return uploads(visit).kind === 'ad' ? termsObstacle(visit) : null;
}

/** Whether the file input is disabled. */
export function isUploadBlocked(visit: StoreVisit): boolean {
  return uploads(visit).isRunning || obstacle(visit) !== null;
}

/** Uploads a file. Returns the error text, "" on success, or null if the page has been closed. */
async function upload(visit: StoreVisit, file: File): Promise<string | null> {
  // `own` is the shared state object, so `own.items` can be read again after the request and then
  // shows changes made in the meantime.
  const own = mediaState(visit);
  const items = listed(own.items);
  const used = items.reduce((sum, { bytes }) => sum + bytes, 0);
  // The obstacle is checked again for each file, because the kind can be changed or the terms can
  // conflict while a batch is running. `precheck` gets the bytes and the number of items so far:
  // with two items of 3 MB and 4 MB, `used` is 7 MB and the count is 2.
  const refusal = obstacle(visit) || precheck(file, used, items.length);
  if (refusal) return refusal;
  const { kind } = uploads(visit);
  const answer = await visit.frame.ask(visit.upload(`${shopPath(visit.shopId, 'media')}?kind=${kind}`, file));
  if (!answer) return null;
  const added = broughtBy(answer, MediaItem);
  // Without an item in the answer the upload has failed. The answer is passed on first, so that a
  // conflict over the terms is noted before the error text is returned.
  if (!added) {
    noteTermsConflict(visit, answer);
    return mediaErrorText(answer, 'upload that');
  }
  // `items` is a string while there is no list to prepend to. The new item is left out then, and
  // `uploadAll` loads the library at its end.
  if (typeof own.items !== 'string') own.items = [added, ...own.items];
  return '';
}

/**
 * Three files with one refusal give "2 uploaded, 1 refused: a.gif — Too large." The final full
 * stop is added unless the last reason brings its own.
 */
function resultText(count: number, refusals: readonly { name: string; reason: string }[]): string {
  if (refusals.length === 0) return count === 1 ? 'Uploaded.' : `${count} uploaded.`;
  const reasons = refusals.map(({ name, reason }) => `${name} — ${reason}`).join('; ');
  return `${count} uploaded, ${refusals.length} refused: ${reasons}${reasons.endsWith('.') ? '' : '.'}`;
}

/** Sequential, so that each file is checked against the library including the previous ones. */
async function uploadAll(visit: StoreVisit, files: readonly File[]): Promise<void> {
  const state = uploads(visit);
  if (files.length === 0 || state.isRunning) return;
  const blocked = obstacle(visit);
  // Passing null removes the outcome of the previous batch, so that it doesn't stand beside the
  // new progress.
  say(visit, PLACE, blocked ? { tone: 'error', text: blocked } : null);
  if (blocked) return;

  // Set before the first `await`, so that a second drop or selection already finds the lock and
  // returns.
  state.isRunning = true;
  const refusals: { name: string; reason: string }[] = [];
  for (const file of files) {
    const reason = await upload(visit, file);
    // Null means that the page is closed: the remaining files aren't sent and no outcome is shown.
    // The empty string, in contrast, means success and falls through the next check.
    if (reason === null) return;
    if (reason) refusals.push({ name: file.name || 'File', reason });
  }
  state.isRunning = false;
  const count = files.length - refusals.length;
  const [refused] = refusals;
  // A single refused file is answered with its bare reason, since the counts and the file name
  // would add nothing.
  const text = refused && files.length === 1 ? refused.reason : resultText(count, refusals);
  say(visit, PLACE, { tone: refused ? 'error' : 'neutral', text });
  // If every file was refused, the library is unchanged and the previews can stay.
  if (count === 0) return;
  forgetPreviews(visit);
  // A string here means that `upload` had no list to add to, so the library is fetched, new files
  // included. Otherwise the list is already up to date.
  if (typeof mediaState(visit).items === 'string') await loadLibrary(visit);
}

const on = storeEvents()({
  actions: {
    'pick-file'(_, visit) {
      if (!uploads(visit).isRunning) chooseFiles(visit);
    },
  },
  changes: {
    file: ({ files }: Entered, visit) => uploadAll(visit, files),
    kind({ value }: Entered, visit) {
      // An unknown value falls back to "ad", the kind that requires the terms.
      uploads(visit).kind = isOneOf(SCREEN_MEDIA_KINDS, value) ? value : 'ad';
    },
  },
});

/**
 * Includes the events of the ad terms, because `uploadCard` draws their controls inside this card.
 */
export const uploadEvents = [on, adTermsEvents];

/**
 * The input is hidden, so a scripted click opens its file dialog. Nothing happens if the card
 * isn't drawn.
 */
export function chooseFiles({ frame }: StoreVisit): void {
  frame.root.querySelector<HTMLElement>(`#${CHOOSER}`)?.click();
}

/**
 * Accepts files dropped on the upload card. Elsewhere drops are ignored, because the browser would open the file
 * instead of the page.
 */
export const followFileDrops = kept((visit: StoreVisit) => {
  const { frame } = visit;
  const { root, listeners } = frame;
  // The target can be an element inside the card, so the search goes up to the nearest
  // `data-drop`.
  const cardAt = ({ target }: Event) => (target instanceof Element ? target.closest('[data-drop]') : null);
  // Updates all drop areas at once: the given one is highlighted and the others are reset, so null
  // clears the highlight.
  const mark = (at: Element | null) => {
    for (const card of root.querySelectorAll('[data-drop]')) card.classList.toggle(OVER, card === at);
  };
  // Drags of text or links don't list "Files" among their types, so they keep the browser's own
  // behaviour.
  const withFiles = (handle: (event: DragEvent, files: FileList) => void) => (event: DragEvent) => {
    const { types, files } = event.dataTransfer ?? {};
    if (files && types?.includes('Files')) handle(event, files);
  };

  listeners.on(
    root,
    'dragover',
    withFiles((event) => {
      // Browsers fire `drop` on an element only if its `dragover` has been cancelled.
      event.preventDefault();
      mark(cardAt(event));
    }),
  );
  // This also fires when the pointer moves between children of the card. The next `dragover` then
  // restores the highlight.
  listeners.on(root, 'dragleave', () => mark(null));
  listeners.on(
    root,
    'drop',
    withFiles((event, files) => {
      event.preventDefault();
      mark(null);
      if (!cardAt(event)) return;
      // `uploadAll` runs synchronously up to its first `await`, so the redraw below already shows
      // "Uploading…" or the refusal. The redraw after the promise shows the result.
      void uploadAll(visit, [...files]).then(() => frame.redraw());
      frame.redraw();
    }),
  );
  return {};
});

export function uploadCard(visit: StoreVisit): Markup {
  const { kind, isRunning } = uploads(visit);
  // The joined types fill `accept`, which merely filters the file dialog. Dropped files bypass it,
  // which is why `upload` checks them with `precheck`.
  const types = Object.keys(MEDIA_TYPES).join();
  return card(
    html`
      <div class="qlmr-sh-md-upload">
        <button type="button" class="qlmr-sh-md-drop" data-drop${on.action('pick-file')}>
          <span class="qlmr-unseen">Drop images here or choose files</span>
          <b>${isRunning ? 'Uploading…' : '+ Drop images or GIFs'}</b>
          <span class="qlmr-sh-mut">PNG, JPG, WebP up to 5 MB · GIF up to 10 MB</span>
        </button>
        <input type="file" hidden multiple${attributes({ id: CHOOSER, accept: types, 'aria-label': 'Images' })}${on.change('file')}>
        <div class="qlmr-sh-md-form">
          ${selectField({
            name: 'kind',
            label: 'Use as',
            value: kind,
            options: SCREEN_MEDIA_KINDS.map((value) => ({ value, label: MEDIA_KINDS[value] })),
            on: on.change('kind'),
          })}
          <div>${btn('Choose Files', {
            kind: 'accent',
            disabled: isUploadBlocked(visit),
            on: on.action('pick-file'),
          })}</div>
          ${kind === 'ad' && drawAdTerms(visit)}
          ${outcome(visit, PLACE)}
          <p class="qlmr-sh-mut">Upload only art you own or have permission to use. No third-party card or game art.</p>
        </div>
      </div>`,
    { title: 'Upload', key: 'upload' },
  );
}
