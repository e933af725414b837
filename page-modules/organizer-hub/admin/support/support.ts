/*
 * Shows a paged queue of support tickets, filtered by status and category, with at most one
 * unfolded to its thread, screenshot, reply form and status buttons. The list and the open ticket
 * come from separate requests but share one state per visit, and `openId` decides whether a late
 * answer still counts. Changing the filter or page, toggling a row and leaving the section go
 * through `close`, which also releases the screenshot. Replies and status changes reload the list
 * and the open ticket.
 */
import { broughtBy, bytesBroughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button, buttonRow, type Content } from '#modules/kit/pieces/button';
import { selectField, textArea } from '#modules/kit/pieces/fields';
import { empty, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { segmented } from '#modules/kit/pieces/segmented';
import { complain, decision, forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import { denySection, loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { adminPager, type Direction, stepPage } from '#modules/organizer-hub/admin/pager';
import { foldedRow } from '#modules/organizer-hub/admin/pieces';
import { isPlatformAdmin } from '#modules/organizer-hub/admin/viewer';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { type ChipKind, hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import {
  AdminSupportAnswer,
  type AdminSupportTicket,
  AdminTicketAnswer,
  SUPPORT_PAGE_SIZE,
} from '#shared/api/admin-support';
import { html, type Markup } from '#shared/lib/markup';
import { sniffImageType } from '#shared/lib/pictures';
import { isOneOf, ownValue } from '#shared/lib/records';
import { SUPPORT_CATEGORIES, SUPPORT_LIMITS } from '#shared/support/ticket-draft';
import './support.css';

/**
 * The keys are the statuses that can be set, and their order is also the order of the filter and
 * of the status buttons.
 */
const STATUS_LABELS = { open: 'Open', waiting: 'Waiting', closed: 'Closed' } as const;
type SettableStatus = keyof typeof STATUS_LABELS;
const SETTABLE = Object.keys(STATUS_LABELS) as SettableStatus[];
const SUPPORT_QUEUE_FILTERS = [...SETTABLE, 'all'] as const;

/**
 * A status that is not listed here, such as "open", gets the tone "ok".
 */
const TONES: Readonly<Record<string, ChipKind>> = { closed: 'closed', waiting: 'warn' };

/**
 * Leaves out billing for viewers who are not platform admins. Both the select field and the check
 * of its changes use this list, so they agree on what is offered.
 */
const supportCategoryOptions = (visit: Visit) =>
  SUPPORT_CATEGORIES.filter(({ id }) => id !== 'billing' || isPlatformAdmin(visit));

const own = kept((_: Visit) => ({
  status: 'open' as (typeof SUPPORT_QUEUE_FILTERS)[number],
  /** "" lists all. */
  category: '',
  page: 1,
  total: 0,
  tickets: null as AdminSupportTicket[] | null,
  /** The id of the open ticket, or "". */
  openId: '',
  /** The complete open ticket; null until loaded. */
  ticket: null as AdminSupportTicket | null,
  /** An object URL, which must be revoked. */
  screenshot: '',
  isFetching: false,
}));

/**
 * Encoding keeps the id within one path segment, even if it contains a slash or a question mark.
 * The attachment and message paths are built on this one.
 */
const ticketPath = (id: string) => `/support/tickets/${encodeURIComponent(id)}`;

/**
 * Can be called when nothing is open. The URL is revoked before the reset, because the reset drops
 * the only reference to it. Clearing `isFetching` lets the next ticket load its screenshot while
 * an earlier request is still pending.
 */
function close(visit: Visit): void {
  const queue = own(visit);
  if (queue.screenshot) URL.revokeObjectURL(queue.screenshot);
  Object.assign(queue, { openId: '', ticket: null, screenshot: '', isFetching: false });
}

function filter(visit: Visit, changes: object): Promise<void> {
  close(visit);
  forgetVerdict(visit);
  // A page number only makes sense for the old filter: on page 3 of the open tickets, choosing
  // "closed" starts at page 1 again. The changes are merged in before the load, which reads them.
  Object.assign(own(visit), { page: 1, ...changes });
  return loadSupportQueue(visit);
}

async function loadSupportQueue(visit: Visit): Promise<void> {
  const queue = own(visit);
  const { page, status, category } = queue;
  // "all" and an empty category give false or "", which are filtered out below. Status "waiting"
  // with category "bug" on page 2 becomes `page=2&status=waiting&category=bug`; "all" without a
  // category on page 1 is just `page=1`.
  const filters = [status !== 'all' && `status=${status}`, category && `category=${category}`];
  const query = [`page=${page}`, ...filters.filter(Boolean)].join('&');
  const answer = await loadSection(visit, `/admin/support?${query}`, {
    schema: AdminSupportAnswer,
    failure: 'Could not load the support queue',
  });
  // Without a usable answer, the earlier tickets and total stay as they are.
  if (!answer) return;
  queue.tickets = answer.tickets;
  // If the service sends no total, the tickets on this page are counted instead.
  queue.total = answer.total ?? answer.tickets.length;
}

async function loadTicket(visit: Visit): Promise<void> {
  const queue = own(visit);
  // Remembered before the wait, because the viewer can close the ticket or open another one
  // meanwhile.
  const { openId } = queue;
  const answer = await visit.frame.ask(visit.host.api('GET', ticketPath(openId)), 'support ticket');
  // Drops an answer for a ticket that is no longer open, along with any error in it. If t1 was
  // requested and t2 is open by now, the answer for t1 must not fill the thread of t2.
  if (!answer || queue.openId !== openId) return;
  const brought = broughtBy(answer, AdminTicketAnswer);
  if (brought) {
    queue.ticket = brought.ticket;
    return;
  }
  // Folds the row, which would otherwise keep showing the skeleton or an outdated thread below the
  // error.
  close(visit);
  if (!denySection(visit, answer)) {
    complain(visit, hubApiErrorText(answer, 'Could not open that request'));
  }
}

/**
 * Starts both requests without waiting for either. The ticket is loaded as well because the list
 * request does not update the open thread.
 */
function reload(visit: Visit): void {
  void loadSupportQueue(visit);
  if (own(visit).openId) void loadTicket(visit);
}

async function loadScreenshot(visit: Visit, id: string): Promise<void> {
  const queue = own(visit);
  // Ignores further clicks while a screenshot loads. A second result would replace the first
  // object URL without revoking it.
  if (queue.isFetching) return;
  forgetVerdict(visit);
  if (!visit.host.canDownload) return complain(visit, 'This page cannot load screenshots.');
  queue.isFetching = true;
  const answer = await visit.frame.ask(visit.host.apiBinary(`${ticketPath(id)}/attachment`), 'screenshot');
  // Returns without touching `isFetching`: `close` has already reset it, and by now it may belong
  // to another ticket's request.
  if (!answer || queue.openId !== id) return;
  queue.isFetching = false;
  const bytes = bytesBroughtBy(answer);
  // The type comes from the bytes themselves. Bytes that are not recognized as an image get no
  // object URL and lead to the error below.
  const type = bytes && sniffImageType(bytes);
  if (bytes && type) queue.screenshot = URL.createObjectURL(new Blob([bytes], { type }));
  else complain(visit, 'Could not load the screenshot.');
}

const on = pageEvents<Visit>()({
  actions: {
    'ad-sup-filter': ({ filter: status }: { filter: string }, visit) =>
      isOneOf(SUPPORT_QUEUE_FILTERS, status) ? filter(visit, { status }) : undefined,
    'ad-sup-page'({ dir }: { dir: Direction }, visit) {
      // If no step is made, the open ticket stays open and nothing is loaded.
      if (!stepPage(visit, own(visit), SUPPORT_PAGE_SIZE, dir)) return undefined;
      close(visit);
      return loadSupportQueue(visit);
    },
    'ad-sup-toggle'({ id }: { id: string }, visit) {
      // Must be read before `close`, which clears `openId`. Otherwise a click on the open row
      // would open it again instead of folding it.
      const isOpen = own(visit).openId === id;
      close(visit);
      forgetVerdict(visit);
      if (isOpen) return;
      own(visit).openId = id;
      return loadTicket(visit);
    },
    'ad-sup-shot': ({ id }: { id: string }, visit) => loadScreenshot(visit, id),
    'ad-sup-status': decision<{ id: string; status: string }>({
      send: ({ id, status }, { host }) =>
        host.api('POST', `/admin/support/${encodeURIComponent(id)}/status`, { status }),
      failure: 'Could not change the status',
      done: (_, __, { status }) => `Status set to ${status}.`,
      reload,
    }),
  },
  changes: {
    'ad-sup-cat'({ value }, visit) {
      // Accepts only what the viewer is offered, so "billing" from a moderator changes nothing.
      // The empty value stands for all categories and is not in the list, hence its own check.
      const isOffered = value === '' || supportCategoryOptions(visit).some(({ id }) => id === value);
      return isOffered ? filter(visit, { category: value }) : undefined;
    },
  },
  forms: {
    'ad-sup-reply': decision<{ id: string } & Sent>({
      // Returns a `Problem` for the reply field instead of a request if the text is blank or too
      // long. The length is checked after trimming, so spaces at the ends do not count towards the
      // limit.
      send({ id, fields }, { host }) {
        const body = fields.text('reply').trim();
        if (!body) return new Problem('reply', 'Write a reply first.');
        if (body.length > SUPPORT_LIMITS.body) {
          return new Problem('reply', `A reply is at most ${SUPPORT_LIMITS.body} characters.`);
        }
        return host.api('POST', `${ticketPath(id)}/messages`, { body });
      },
      failure: 'Could not send the reply',
      // This `empty` clears the sent form and hides the imported notice of the same name. Clearing
      // here, rather than in `send`, keeps the typed text when the request fails.
      done(_, __, { empty }) {
        empty();
        return 'Reply sent.';
      },
      reload,
    }),
  },
});

/**
 * Guests are labelled as such even if a name is present, and a player without a name is just
 * "Player".
 */
const supportRequesterLabel = ({ isGuest, playerName }: AdminSupportTicket) =>
  isGuest ? 'Guest' : playerName ? hostRules.displayPlayerName(playerName) : 'Player';

export const support: Section<Visit> = {
  draw(visit) {
    const queue = own(visit);
    return panel(
      {
        title: 'Support',
        padding: 'none',
        actions: segmented({
          label: 'Status',
          options: SUPPORT_QUEUE_FILTERS.map((value) => ({
            value,
            label: value === 'all' ? 'All' : STATUS_LABELS[value],
          })),
          value: queue.status,
          on: (status) => on.action('ad-sup-filter', { filter: status }),
        }),
      },
      html`
        <div class="qlmr-oh-filters">${selectField({
          name: 'category',
          label: 'Category',
          value: queue.category,
          options: [
            { value: '', label: 'All categories' },
            ...supportCategoryOptions(visit).map(({ id, label }) => ({ value: id, label })),
          ],
          on: on.change('ad-sup-cat'),
        })}</div>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, queue.tickets, (all) =>
          all.length === 0
            ? empty('No support requests here.')
            : all.map((ticket) => drawTicket(ticket, visit)),
        )}
        ${adminPager(queue, SUPPORT_PAGE_SIZE, (dir) => on.action('ad-sup-page', { dir }))}`,
    );
  },
  on: [on],
  load: loadSupportQueue,
  leave: close,
};

/**
 * Draws a row from the list's data alone, so it can appear before the complete ticket is loaded.
 * An unknown category is labelled "Other", and missing details are left out of the line, so no
 * stray separators remain.
 */
function drawTicket(ticket: AdminSupportTicket, visit: Visit): Markup {
  const { id, subject, category, updatedAt, surface, status, isGuest, hasAttachment } = ticket;
  const label = SUPPORT_CATEGORIES.find((one) => one.id === category)?.label ?? 'Other';
  const meta = [label, supportRequesterLabel(ticket), formatHubWhen(updatedAt), surface];
  return foldedRow(
    {
      key: id,
      title: subject,
      about: html`
        <p class="qlmr-oh-note">${meta.filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">
          ${hubChip(ownValue<string>(STATUS_LABELS, status) ?? status, ownValue(TONES, status) ?? 'ok')}
          ${isGuest && hubChip('Guest', 'cat')}
          ${hasAttachment && hubChip('Screenshot', 'cat')}
        </div>`,
      words: ['Open', 'Close'],
      isOpen: own(visit).openId === id,
      on: on.action('ad-sup-toggle', { id }),
    },
    () => {
      // The thread comes from the separately loaded ticket, not from the list's entry. One field
      // is enough for it because at most one row is open.
      const whole = own(visit).ticket;
      return whole ? drawThread(whole, visit) : skeleton();
    },
  );
}

/**
 * Other kinds of author are shown as "Player".
 */
const AUTHORS: Readonly<Record<string, string>> = { staff: 'Support', guest: 'Guest' };

/**
 * The reply form's key and draft name contain the ticket's id, so text typed for one ticket does
 * not turn up at another. Inside the message loop, `id` is the message's id and hides the
 * ticket's. The current status gets no button: an open ticket offers "Waiting" and "Closed".
 */
function drawThread(ticket: AdminSupportTicket, visit: Visit): Markup {
  const { id, contactEmail, messages, hasAttachment, status } = ticket;
  return html`
    ${isPlatformAdmin(visit) && contactEmail && html`<p>Contact: ${contactEmail}</p>`}
    ${messages.map(
      ({ id, authorKind, createdAt, body }) => html`
        <article class="qlmr-oh-letter${authorKind === 'staff' && ' is-staff'}" data-key="${id}">
          <p class="qlmr-oh-note">${[ownValue(AUTHORS, authorKind) ?? 'Player', formatHubWhen(createdAt)]
            .filter(Boolean)
            .join(' · ')}</p>
          <p class="qlmr-oh-case__text">${body}</p>
        </article>`,
    )}
    ${hasAttachment && drawScreenshot(id, visit)}
    <form class="qlmr-oh-reply" data-key="reply ${id}" data-draft="reply ${id}"${on.form('ad-sup-reply', { id })}>
      ${textArea({
        name: 'reply',
        label: 'Reply',
        control: {
          rows: 4,
          maxlength: SUPPORT_LIMITS.body,
          placeholder: `Reply to ${supportRequesterLabel(ticket)}...`,
        },
      })}
      ${buttonRow(button('Send Reply', { look: 'primary', submits: true }))}
    </form>
    <div class="qlmr-oh-chips">Set status: ${SETTABLE.filter((other) => other !== status).map((other) =>
      button(STATUS_LABELS[other], { size: 'sm', on: on.action('ad-sup-status', { id, status: other }) }),
    )}</div>`;
}

/**
 * Reads the state of the open ticket, the only one whose thread is drawn. The picture is requested
 * on a click, not when the ticket opens.
 */
function drawScreenshot(id: string, visit: Visit): Content {
  const { screenshot, isFetching } = own(visit);
  return screenshot
    ? html`<img class="qlmr-oh-shot" src="${screenshot}" alt="Screenshot attached to this ticket">`
    : button(isFetching ? 'Loading...' : 'Show screenshot', {
        size: 'sm',
        on: on.action('ad-sup-shot', { id }),
      });
}
