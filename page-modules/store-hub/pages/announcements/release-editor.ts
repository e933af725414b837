/*
 * Draws the form for adding or editing one release and saves what was entered. Each input event
 * writes straight into the open draft in the kept `releases` state, so a submit reads that draft
 * and not the DOM. A valid draft becomes a request for the shared `sendEntry`, and the answer is
 * merged into the loaded list before the draft is closed. Nothing here does more than draw while
 * no draft is open.
 */
import { changeHandler, outcome, say } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { failed, loading } from '#modules/kit/pieces/notices';
import { safeMediaUrl } from '#modules/store-hub/kit/asset-urls';
import { btn, card } from '#modules/store-hub/kit/pieces';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { type ReleaseRequest, ReleasesAnswer, ShopRelease } from '#shared/api/shop-content';
import { RELEASE_NAME_MAX } from '#shared/displays/screen-limits';
import { isIsoDate } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { partOf } from '#shared/lib/reading';
import { fieldsOf, loadReleases, type ReleaseDraft, type ReleaseFields, releases } from './release-state';
import { postErrorText, sendEntry, withRecord } from './shop-content';

const ReleasePart = partOf(ShopRelease);

/**
 * Built from the draft's number and not from the release's id, so a message for an earlier draft
 * doesn't appear in a later one. Opening the same release twice gives `release 1` and then
 * `release 2`.
 */
const placeOf = ({ draft }: { draft: ReleaseDraft }) => `release ${draft.number}`;

/**
 * Stops at the first problem, so a form with neither name nor date reports only the name. An empty
 * `mediaId` stands for "no image" in the form and becomes null in the request.
 */
function requestOf({ name, date, mediaId }: ReleaseFields): ReleaseRequest | Problem {
  if (name.trim() === '') return new Problem('name', 'Give the release a name.');
  if (!isIsoDate(date)) return new Problem('date', 'Pick a release date.');
  return { name: name.trim(), releaseDate: date, mediaId: mediaId || null };
}

/**
 * Tells `sendEntry` how to handle releases. For an edit, it calls `requestOf` again on the fields
 * merged with the newest stored entry, so the merged values pass the same checks as the form did.
 */
const RELEASE = {
  list: 'releases',
  read: (answer: ApiResult) => broughtBy(answer, ReleasesAnswer)?.releases,
  fieldsOf: (release: ShopRelease) => fieldsOf(release),
  requestOf,
} as const;

const save = changeHandler<{ draft: ReleaseDraft; request: ReleaseRequest }, StoreVisit>({
  place: placeOf,
  send: ({ draft, request }, visit) => sendEntry(visit, RELEASE, draft, request),
  failure: (answer) => postErrorText(answer, 'Could not save the release. Try again.'),
  reloads: false,
  done(answer, visit, { draft, request }) {
    const own = releases(visit);
    // The sent values are the base and the answer's fields win over them. Spreading undefined adds
    // nothing, so an unreadable answer still leaves a usable record for an edit.
    const saved = { ...request, ...broughtBy(answer, ReleasePart) };
    // An edited release keeps its own id; a new one can only get it from the answer.
    const id = draft.id ?? saved.id;
    // Without an id, or while the list isn't loaded, there is nothing to merge into, so the list
    // is requested instead.
    if (id && typeof own.releases !== 'string') {
      // ISO dates have fixed widths and leading zeros, so comparing them as text puts them in
      // order of time: month 02 comes before month 11.
      own.releases = withRecord(own.releases, { ...saved, id }).sort((a, b) =>
        a.releaseDate.localeCompare(b.releaseDate),
      );
    } else void loadReleases(visit);
    // The user may have closed this draft and opened another while the request was running.
    // Comparing the objects keeps the other one open.
    if (own.draft === draft) own.draft = null;
    forgetShown(visit);
    visit.toast('ok', draft.id === null ? 'Release added.' : 'Release saved.');
  },
});

const on = pageEvents<StoreVisit>()({
  actions: {
    'close-release'(_, visit) {
      releases(visit).draft = null;
    },
  },
  forms: {
    'save-release'(_, visit) {
      const { draft } = releases(visit);
      if (!draft) return undefined;
      const request = requestOf(draft);
      // Reported under the same place that the editor passes to `outcome`, so the message appears
      // in the form and no request is sent.
      if (request instanceof Problem) return say(visit, placeOf({ draft }), request);
      return save({ draft, request }, visit);
    },
  },
  inputs: {
    'write-release'({ field, value }: Entered & { field: keyof ReleaseFields }, visit) {
      const { draft } = releases(visit);
      // Changes the draft in place. Its `before` is a separate object and keeps the values from
      // the time of opening.
      if (draft) draft[field] = value;
    },
  },
});

export const releaseEditorEvents = on;

function drawPictures(visit: StoreVisit, { mediaId }: ReleaseDraft): Markup {
  const { pictures } = releases(visit);
  if (!pictures) return loading('Loading your media…');
  if (pictures === 'failed') return failed('Your media could not be loaded.');
  // Undefined if no image is selected or if the selected one is no longer in the library; no
  // thumbnail is drawn then.
  const chosen = pictures.find(({ id }) => id === mediaId);
  const options = pictures.map(({ id, title }) => ({ value: id, label: title || 'Untitled' }));
  // The picture has been removed from the library. Keep it selected until the user chooses another one.
  if (mediaId && !chosen) options.unshift({ value: mediaId, label: 'The present image' });
  return html`
    ${selectField({
      name: 'mediaId',
      label: 'Image (optional)',
      options: [{ value: '', label: 'No image' }, ...options],
      value: mediaId,
      on: on.input('write-release', { field: 'mediaId' }),
    })}
    ${chosen && releaseThumb(chosen.url)}`;
}

/**
 * The span is drawn even without a usable address, so a release without an image has the same
 * structure as one with an image.
 */
export function releaseThumb(url: string | undefined): Markup {
  const address = safeMediaUrl(url);
  return html`<span class="qlmr-sh-release__thumb">${address && html`<img src="${address}" alt="">`}</span>`;
}

/**
 * The draft's number is the key of the form and part of the card's key, so another draft gets
 * fields of its own. The counter in the name's note shows the untrimmed length, while the request
 * holds the trimmed name.
 */
export function releaseEditor(visit: StoreVisit, draft: ReleaseDraft): Markup {
  const isNew = draft.id === null;
  return card(
    html`
      <form class="qlmr-sh-news-form" data-key="${draft.number}"${on.form('save-release')}>
        <div class="qlmr-sh-news-form__row">
          ${textField({
            name: 'name',
            label: 'Name',
            note: `${draft.name.length} / ${RELEASE_NAME_MAX}`,
            value: draft.name,
            on: on.input('write-release', { field: 'name' }),
            control: { maxlength: RELEASE_NAME_MAX, autofocus: true },
          })}
          ${textField({
            name: 'date',
            label: 'Release date',
            type: 'date',
            value: draft.date,
            on: on.input('write-release', { field: 'date' }),
          })}
        </div>
        ${drawPictures(visit, draft)}
        ${outcome(visit, placeOf({ draft }))}
        ${buttonRow(
          btn('Cancel', { on: on.action('close-release') }),
          button(isNew ? 'Add Release' : 'Save Changes', { look: 'primary', submits: true }),
        )}
      </form>`,
    { title: isNew ? 'New release' : 'Edit release', key: `release-${draft.number}` },
  );
}
