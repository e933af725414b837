/*
 * Draws the announcements of one status as a card of rows and handles their buttons.
 * `news(visit).announcements` holds either the loaded array or one of the strings 'loading' and
 * 'failed', so code that needs the array checks for a string first. New and edit hand over to
 * `openDraft`. Delete asks, sends the request and then takes the row out of the array, without
 * loading the list again.
 */
import { changeHandler, isBusy } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { buttonRow } from '#modules/kit/pieces/button';
import { icon } from '#modules/kit/pieces/icon';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, card, empty, pill, skeleton } from '#modules/store-hub/kit/pieces';
import { fmtWhen } from '#modules/store-hub/kit/texts';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import type { ShopAnnouncement } from '#shared/api/shop-content';
import { html, type Markup } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import { viewerTimeZone } from '#shared/times/zones';
import { type AnnouncementStatus, announcementsWith } from './announcement-times';
import { loadAnnouncements, loadModel, news, openDraft } from './news';

const EXCERPT_MAX = 140;

const NONE: Readonly<Record<AnnouncementStatus, string>> = {
  active: 'Nothing is live right now. Add an announcement to show it on your screens and shop page.',
  scheduled: 'No announcements are scheduled for later.',
  expired: 'No announcements have ended yet.',
};

/**
 * One place for each id, so a running deletion disables the Delete button of its own row and
 * leaves the others usable.
 */
const placeOf = ({ id }: { id: string }) => `delete ${id}`;

const on = pageEvents<StoreVisit>()({
  actions: {
    'new-announcement': (_, visit) => openDraft(visit, null),

    'edit-announcement'({ id }: { id: string }, visit) {
      const { announcements } = news(visit);
      // The list may be loading again, or the announcement gone from it, by the time of the click.
      // Then no draft is opened.
      const found = typeof announcements !== 'string' && announcements.find((one) => one.id === id);
      return found && openDraft(visit, found);
    },

    'delete-announcement': changeHandler<{ id: string; title: string }, StoreVisit>({
      place: placeOf,
      ask: ({ title }) => ({
        message: `Delete the announcement "${title}"? It disappears from your screens and shop page.`,
        yes: 'Delete',
        danger: true,
      }),
      // An announcement that the service no longer has also ends in `done`, since the result is
      // what the user wanted.
      send: ({ id }, visit) => sendDelete(visit, shopPath(visit.shopId, 'announcements', id)),
      ...toastedFailure('Could not delete the announcement.'),
      reloads: false,
      done(_, visit, { id }) {
        const own = news(visit);
        // The list may have been reset while the request was running; a string is left as it is.
        if (typeof own.announcements !== 'string') {
          own.announcements = own.announcements.filter((one) => one.id !== id);
        }
        // Closes the editor if it shows the deleted announcement, as saving that draft would
        // address an id that is gone. A draft of another announcement stays open.
        if (own.draft?.id === id) own.draft = null;
        forgetShown(visit);
        void loadModel(visit);
        visit.toast('ok', 'Announcement deleted.');
      },
    }),

    'reload-announcements'(_, visit) {
      // Set before the request, so that the skeleton takes the place of the failure notice while
      // the list loads.
      news(visit).announcements = 'loading';
      return loadAnnouncements(visit);
    },
  },
});

export const listEvents = on;

/**
 * Line breaks and runs of spaces become single spaces before the length is measured. Exactly 140
 * characters stay whole; from 141 on, the text is cut to 140 - 3 = 137 to leave room for the dots.
 */
function excerptOf(body: string): string {
  const text = body.replace(/\s+/g, ' ').trim();
  return text.length > EXCERPT_MAX ? `${cutText(text, EXCERPT_MAX - 3)}...` : text;
}

function timesText({ startsAt, endsAt }: ShopAnnouncement): string {
  // A missing time passes through as a falsy value and is filtered out below, so an announcement
  // with just an end reads "Ends ..." without a separator.
  const when = (verb: string, time: string | null) => time && `${verb} ${fmtWhen(time, viewerTimeZone())}`;
  return (
    [when('Starts', startsAt), when('Ends', endsAt)].filter(Boolean).join(' · ') || 'No start or end date'
  );
}

function drawRow(visit: StoreVisit, announcement: ShopAnnouncement): Markup {
  const { id, title, body, pinned, onScreens, onPage } = announcement;
  return row({
    key: id,
    title,
    meta: html`
      ${body !== '' && html`<span class="qlmr-sh-news__text">${excerptOf(body)}</span>`}
      <span class="qlmr-sh-mut">${timesText(announcement)}</span>`,
    badges: html`
      ${pinned && pill('warn', html`${icon('bolt')} Pinned`)}
      ${onScreens && pill('online', 'On screens')}
      ${onPage && pill('', 'On shop page')}`,
    action: buttonRow(
      btn('Edit', { small: true, icon: 'edit', on: on.action('edit-announcement', { id }) }),
      btn('Delete', {
        small: true,
        icon: 'trash',
        disabled: isBusy(visit, placeOf({ id })),
        on: on.action('delete-announcement', { id, title }),
      }),
    ),
    className: 'qlmr-sh-news',
  });
}

export function announcementList(visit: StoreVisit, status: AnnouncementStatus, title: string): Markup {
  return card(drawList(visit, status), { title, key: 'list', isFlush: true });
}

function drawList(visit: StoreVisit, status: AnnouncementStatus): Markup | Markup[] {
  const { announcements } = news(visit);
  if (announcements === 'loading') return skeleton(4);
  if (announcements === 'failed') {
    return failed('We could not load your announcements.', on.action('reload-announcements'), 'Try Again');
  }
  const shown = announcementsWith(status, announcements);
  // The empty text depends on the status, and appears even if other tabs have announcements.
  return shown.length > 0 ? shown.map((one) => drawRow(visit, one)) : empty(NONE[status]);
}
