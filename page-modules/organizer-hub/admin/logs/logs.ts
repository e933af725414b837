/*
 * Shows the admin log page by page, on request for one action only. Typing changes just the draft;
 * submitting or clearing the filter turns it into the applied action and goes back to page 1. Each
 * load takes the page and action from the state kept for the visit, so these must be set before
 * loading starts. The drawing uses the same state for the field, the rows and the pager.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { adminPager, type Direction, stepPage } from '#modules/organizer-hub/admin/pager';
import { hubPlayerLinkHtml } from '#modules/organizer-hub/admin/pieces';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { type AdminLogEntry, AdminLogsAnswer, LOGS_PAGE_SIZE } from '#shared/api/admin-logs';
import { html, type Markup } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import './logs.css';

/**
 * Limits both the input field and the text that is sent.
 */
const ACTION_MAX = 64;

/**
 * The draft and the action are separate so that half-typed text neither filters the list nor gets
 * into the requests of the pager.
 */
const own = kept((_: Visit) => ({
  page: 1,
  total: 0,
  logs: null as AdminLogEntry[] | null,
  /** Only entries with this action are listed; "" lists all. */
  action: '',
  /** The typed text of the filter field. */
  draft: '',
}));

const on = pageEvents<Visit>()({
  inputs: {
    'ad-logs-q'({ value }, visit) {
      // Keeps the typed text for the next drawing, which fills the field from the draft. Nothing
      // is loaded yet.
      own(visit).draft = value;
    },
  },
  forms: {
    'ad-logs-filter'({ fields }, visit) {
      // Takes the text from the submitted form itself, so the filter does not depend on an earlier
      // input event.
      own(visit).draft = fields.text('action');
      // Don't return the promise: the form would be blocked until the answer arrives.
      void list(visit, own(visit).draft);
    },
  },
  actions: {
    'ad-logs-clear'(_, visit) {
      // The draft must be emptied too, or the field would still show the old filter above the full
      // list.
      own(visit).draft = '';
      return list(visit, '');
    },
    'ad-logs-page': ({ dir }: { dir: Direction }, visit) =>
      stepPage(visit, own(visit), LOGS_PAGE_SIZE, dir) ? loadLogs(visit) : undefined,
  },
});

/**
 * Applies a filter and loads its first page. The page has to be reset, because page 3 of the full
 * log may not exist in the filtered one. The text is trimmed before it is cut, so spaces in front
 * do not use up the 64 characters: " player_banned " becomes "player_banned".
 */
function list(visit: Visit, action: string): Promise<void> {
  Object.assign(own(visit), { action: cutText(action.trim(), ACTION_MAX), page: 1 });
  return loadLogs(visit);
}

async function loadLogs(visit: Visit): Promise<void> {
  const { page, action } = own(visit);
  // An empty action stays "" and adds no parameter, while "player_banned" adds
  // "&action=player_banned".
  const filter = action && `&action=${encodeURIComponent(action)}`;
  const answer = await loadSection(visit, `/admin/logs?page=${page}${filter}`, {
    schema: AdminLogsAnswer,
    failure: 'Could not load the logs',
  });
  // Without a total, the entries of this answer count as all there are. After an error or an
  // outdated answer, the old rows and total stay.
  if (answer) Object.assign(own(visit), { logs: answer.logs, total: answer.total ?? answer.logs.length });
}

/** The log of what administrators and moderators have done. */
export const logs: Section<Visit> = {
  draw(visit) {
    // This is the whole state of the visit, not just the page number; the pager gets it as well.
    // The Clear button depends on the applied action, so typing alone does not bring it up.
    const page = own(visit);
    return panel(
      { title: 'Logs', padding: 'none' },
      html`
        <form class="qlmr-oh-search"${on.form('ad-logs-filter')}>
          ${searchField({
            name: 'action',
            label: 'Filter by action',
            value: page.draft,
            on: on.input('ad-logs-q'),
            control: { maxlength: ACTION_MAX, placeholder: 'Filter by action, e.g. player_banned' },
          })}
          ${button('Filter', { look: 'primary', submits: true })}
          ${page.action && button('Clear', { on: on.action('ad-logs-clear') })}
        </form>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, page.logs, (all) => drawLogs(all, visit))}
        ${adminPager(page, LOGS_PAGE_SIZE, (dir) => on.action('ad-logs-page', { dir }))}`,
    );
  },
  on: [on],
  load: loadLogs,
};

/**
 * The host's surface decides between cards and the table. An empty list gets its text before that,
 * so both share it.
 */
function drawLogs(all: readonly AdminLogEntry[], visit: Visit): Markup | Markup[] {
  if (all.length === 0) return empty('No logs yet.');
  if (visit.host.surface === 'mobile') return all.map((entry) => drawCard(entry, visit));
  return html`
    <div class="qlmr-oh-logs">
      <table class="qlmr-table">
        <thead>
          <tr><th>Date</th><th>Admin</th><th>Action</th><th>Target</th><th>Details</th></tr>
        </thead>
        <tbody>
          ${all.map(
            (entry) => html`
              <tr data-key="${entry.id}">
                <td data-label="Date">${formatHubWhen(entry.createdAt)}</td>
                <td data-label="Admin">${hubPlayerLinkHtml(visit, entry.admin)}</td>
                <td data-label="Action">${entry.action}</td>
                <td data-label="Target">${drawTarget(entry)}</td>
                <td data-label="Details">${entry.details || '—'}</td>
              </tr>`,
          )}
        </tbody>
      </table>
    </div>`;
}

function drawTarget({ targetType, targetId }: AdminLogEntry): Content {
  // The first 8 characters are enough to recognize an id such as "0a1b2c3d...". Without an id only
  // the type is shown.
  return html`${targetType} ${targetId && html`<span class="qlmr-oh-note">${cutText(targetId, 8)}...</span>`}`;
}

/** Replaces the table row in narrow windows. */
function drawCard(entry: AdminLogEntry, visit: Visit): Markup {
  // Missing details leave out their paragraph here, while the table needs a dash to fill the cell.
  const { id, action, createdAt, admin, details } = entry;
  return html`
    <article class="qlmr-oh-log" data-key="${id}">
      <b>${action}</b>
      <p class="qlmr-oh-note">${formatHubWhen(createdAt)} · ${hubPlayerLinkHtml(visit, admin)}</p>
      <p>${drawTarget(entry)}</p>
      ${details && html`<p>${details}</p>`}
    </article>`;
}
