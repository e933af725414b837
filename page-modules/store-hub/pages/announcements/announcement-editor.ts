/*
 * Draws the form for one announcement draft, keeps the draft in step with what is typed, and saves
 * it. The input handlers write straight into the draft held by `news(visit)`, and some of them
 * also schedule a new preview. Submitting turns the draft into a request or a `Problem`, and only
 * a request is sent. A successful save is merged into the loaded list, and the form closes if the
 * same draft is still open.
 */
import { changeHandler, outcome, say } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { switchField, textArea, textField } from '#modules/kit/pieces/fields';
import { btn, card } from '#modules/store-hub/kit/pieces';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { type AnnouncementRequest, AnnouncementsAnswer, ShopAnnouncement } from '#shared/api/shop-content';
import { ANNOUNCEMENT_BODY_MAX, ANNOUNCEMENT_TITLE_MAX } from '#shared/displays/screen-limits';
import { html, type Markup } from '#shared/lib/markup';
import { partOf } from '#shared/lib/reading';
import { enteredDateTime } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { announcementStatus } from './announcement-times';
import {
  type AnnouncementDraft,
  type AnnouncementFields,
  fieldsOf,
  loadAnnouncements,
  loadModel,
  news,
  showDraft,
} from './news';
import { postErrorText, sendEntry, withRecord } from './shop-content';

const PREVIEW_DELAY_MS = 250;

const AnnouncementPart = partOf(ShopAnnouncement);

/**
 * Uses the draft's number because a new announcement has no id yet. The form shows its outcome
 * under the same place, so a message about one draft does not turn up in the form of another.
 */
const placeOf = ({ draft }: { draft: AnnouncementDraft }) => `announcement ${draft.number}`;

/** The request body for a draft, or a `Problem` if it is invalid. */
function requestOf(draft: AnnouncementFields): AnnouncementRequest | Problem {
  const { pinned, onScreens, onPage } = draft;
  const [title, body] = [draft.title.trim(), draft.body.trim()];
  const zone = viewerTimeZone();
  // Null stands for a date that cannot be read and is refused below. An empty field gives another
  // falsy value, which passes the checks and is sent as null, meaning no limit.
  const [startsAt, endsAt] = [enteredDateTime(draft.starts, zone), enteredDateTime(draft.ends, zone)];
  if (title === '') return new Problem('title', 'Give the announcement a title.');
  if (startsAt === null) return new Problem('starts', 'That date is not valid.');
  if (endsAt === null) return new Problem('ends', 'That date is not valid.');
  // Equal times are refused too: 05:00 to 05:00 on the same day fails. With either field empty
  // there is nothing to compare.
  if (startsAt && endsAt && endsAt <= startsAt)
    return new Problem('ends', 'The end must be after the start.');
  return { title, body, pinned, startsAt: startsAt || null, endsAt: endsAt || null, onScreens, onPage };
}

/**
 * What `sendEntry` needs to know about announcements: where their list is, how to read it, and how
 * to turn a record into fields and fields into a request.
 */
const ANNOUNCEMENT = {
  list: 'announcements',
  read: (answer: ApiResult) => broughtBy(answer, AnnouncementsAnswer)?.announcements,
  fieldsOf,
  requestOf,
} as const;

const save = changeHandler<{ draft: AnnouncementDraft; request: AnnouncementRequest }, StoreVisit>({
  place: placeOf,
  send: ({ draft, request }, visit) => sendEntry(visit, ANNOUNCEMENT, draft, request),
  failure: (answer) => postErrorText(answer, 'Could not save the announcement. Try again.'),
  reloads: false,
  done(answer, visit, { draft, request }) {
    const own = news(visit);
    // The order matters: fields the service returns win over those sent. An answer without a body
    // leaves just the request, which is enough to update the row.
    const saved = { ...request, ...broughtBy(answer, AnnouncementPart) };
    // An edited draft has its id, a new one takes it from the answer. Without an id, or while the
    // list is not loaded, there is nothing to merge into, so the list is fetched instead.
    const id = draft.id ?? saved.id;
    if (id && typeof own.announcements !== 'string') {
      // The request has no `createdAt` and the answer may lack it, but the active list sorts by it
      // as a string. The listed record's value is therefore kept, with an empty string for an
      // announcement not listed so far.
      const { createdAt = '' } = own.announcements.find((one) => one.id === id) ?? {};
      own.announcements = withRecord(own.announcements, { createdAt, ...saved, id });
    } else void loadAnnouncements(visit);
    forgetShown(visit);
    void loadModel(visit);
    visit.toast('ok', draft.id === null ? 'Announcement added.' : 'Announcement saved.');
    // The user may already be editing another announcement: leave that open.
    if (own.draft !== draft) return;
    own.draft = null;
    // Opens the tab where the announcement now belongs: with a start next month it is the
    // scheduled one, whichever tab was open before.
    own.tab = announcementStatus(saved);
    visit.nav.setParams({ tab: own.tab });
  },
});

const on = pageEvents<StoreVisit>()({
  actions: {
    'close-announcement'(_, visit) {
      news(visit).draft = null;
    },
  },
  forms: {
    'save-announcement'(_, visit) {
      const { draft } = news(visit);
      if (!draft) return undefined;
      const request = requestOf(draft);
      // The problem is shown in the form and nothing is sent, so the draft stays open as typed.
      if (request instanceof Problem) return say(visit, placeOf({ draft }), request);
      return save({ draft, request }, visit);
    },
  },
  inputs: {
    'write-announcement'({ field, value }: Entered & { field: 'title' | 'body' | 'starts' | 'ends' }, visit) {
      const { draft } = news(visit);
      if (!draft) return;
      draft[field] = value;
      // Title and body, like `pinned` further down, schedule a new preview. Times and the other
      // two switches do not.
      if (field === 'title' || field === 'body') showSoon(visit);
    },
  },
  changes: {
    'switch-announcement'({ field, checked }: Entered & { field: 'pinned' | 'onScreens' | 'onPage' }, visit) {
      const { draft } = news(visit);
      if (!draft) return;
      draft[field] = checked;
      if (field === 'pinned') showSoon(visit);
    },
  },
});

export const editorEvents = on;

function showSoon(visit: StoreVisit): void {
  const show = () => {
    showDraft(visit);
    visit.frame.redraw();
  };
  // The draft itself has changed at once; just the costlier preview waits for the delay.
  visit.frame.whenQuiet('strip', show, PREVIEW_DELAY_MS);
}

/**
 * The counters show the untrimmed length, while `requestOf` trims: " Soup " counts as 6 but is
 * sent with 4 characters. The draft's number is the key of both the card and the form, which sets
 * a newly opened draft apart from the one before it.
 */
export function announcementEditor(visit: StoreVisit, draft: AnnouncementDraft): Markup {
  const isNew = draft.id === null;
  const timeField = (field: 'starts' | 'ends', label: string) =>
    textField({
      name: field,
      label,
      type: 'datetime-local',
      value: draft[field],
      on: on.input('write-announcement', { field }),
    });
  const toggle = (field: 'pinned' | 'onScreens' | 'onPage', label: string, hint?: string) =>
    switchField({
      name: field,
      label,
      hint,
      checked: draft[field],
      on: on.change('switch-announcement', { field }),
    });
  return card(
    html`
      <form class="qlmr-sh-news-form" data-key="${draft.number}"${on.form('save-announcement')}>
        ${textField({
          name: 'title',
          label: 'Title',
          note: `${draft.title.length} / ${ANNOUNCEMENT_TITLE_MAX}`,
          value: draft.title,
          on: on.input('write-announcement', { field: 'title' }),
          control: { maxlength: ANNOUNCEMENT_TITLE_MAX, autofocus: true },
        })}
        ${textArea({
          name: 'body',
          label: 'Message',
          note: `${draft.body.length} / ${ANNOUNCEMENT_BODY_MAX}`,
          value: draft.body,
          on: on.input('write-announcement', { field: 'body' }),
          control: { maxlength: ANNOUNCEMENT_BODY_MAX, rows: 3 },
        })}
        <div class="qlmr-sh-news-form__row">
          ${timeField('starts', 'Starts (empty = now)')}
          ${timeField('ends', 'Ends (empty = never)')}
        </div>
        <div class="qlmr-sh-news-form__switches">
          ${toggle('pinned', 'Pinned', 'Pinned announcements show first.')}
          ${toggle('onScreens', 'On screens')}
          ${toggle('onPage', 'On shop page')}
        </div>
        ${outcome(visit, placeOf({ draft }))}
        ${buttonRow(
          btn('Cancel', { on: on.action('close-announcement') }),
          button(isNew ? 'Add Announcement' : 'Save Changes', { look: 'primary', submits: true }),
        )}
      </form>`,
    { title: isNew ? 'New announcement' : 'Edit announcement', key: `draft-${draft.number}` },
  );
}
