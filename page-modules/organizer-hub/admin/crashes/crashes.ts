/*
 * Lists crash reports grouped by the server, with a status filter, pages and one expandable row at
 * a time. The shared case queue holds the filter, page and open row for each visit, and this code
 * supplies the request, the drawing and the resolve action. Controls are tied to the queue's
 * handlers by the action names in `on`, so a name used while drawing has to exist there too.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { caseQueue } from '#modules/organizer-hub/admin/case-queue';
import { decision, verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection } from '#modules/organizer-hub/admin/loading';
import { foldedRow } from '#modules/organizer-hub/admin/pieces';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { CRASHES_PAGE_SIZE, type CrashReportGroup, CrashReportsAnswer } from '#shared/api/admin-crashes';
import { html, type Markup } from '#shared/lib/markup';
import { countText, cutText } from '#shared/lib/texts';
import './crashes.css';

/**
 * `as const` keeps the values as literals, which become the queue's status type. They are also
 * sent as `status` in the request, and the queue's `filter` ignores a value that isn't listed
 * here.
 */
const CRASH_FILTERS = [
  { value: 'open', label: 'Open' },
  { value: 'resolved', label: 'Resolved' },
  { value: 'all', label: 'All' },
] as const;

const queue = caseQueue<CrashReportGroup, (typeof CRASH_FILTERS)[number]['value']>({
  statuses: CRASH_FILTERS,
  first: 'open',
  perPage: CRASHES_PAGE_SIZE,
  none: 'No crash reports here.',
  async bring(visit, { status, page }) {
    const answer = await loadSection(visit, `/admin/client-errors?status=${status}&page=${page}`, {
      schema: CrashReportsAnswer,
      failure: 'Could not load the crash reports',
    });
    // A falsy answer is passed on, and the queue's `load` then stops and keeps the cases it
    // already has. If `total` is missing, the queue counts the reports of this page instead.
    return answer && { cases: answer.reports, total: answer.total };
  },
});

const on = pageEvents<Visit>()({
  actions: {
    'ad-crash-filter': queue.filter,
    'ad-crash-page': queue.turnPage,
    'ad-crash-toggle': queue.toggle,
    'ad-crash-resolve': decision<{ id: string }>({
      // There is no `ask`, so no question is put before the request. Encoding keeps the id within
      // one path segment, for example "a/b" becomes "a%2Fb". The reload uses the filter and page
      // selected at that time, and the row isn't folded.
      send: ({ id }, { host }) => host.api('POST', `/admin/client-errors/${encodeURIComponent(id)}/resolve`),
      failure: 'Could not resolve the report',
      done: 'Marked resolved.',
      reload: queue.load,
    }),
  },
});

/** Crash reports from clients. */
export const crashes: Section<Visit> = {
  draw: (visit) =>
    panel(
      {
        title: 'Crashes',
        helper: queue.drawTotal(visit),
        padding: 'none',
        actions: queue.drawFilter(visit, (filter) => on.action('ad-crash-filter', { filter })),
      },
      html`
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${queue.draw(
          visit,
          (group) => drawGroup(group, visit),
          (dir) => on.action('ad-crash-page', { dir }),
        )}`,
    ),
  on: [on],
  load: queue.load,
};

/** Some clients send only the version number, without the name of the runtime. */
const runtimeOf = ({ electronVersion }: CrashReportGroup) =>
  /^\d/.test(electronVersion) ? `Electron ${electronVersion}` : electronVersion;

/**
 * The title holds at most a short piece of the message, and the body shows the stack, else the
 * whole message, else a fixed text. `resolvedAt` alone decides both the chip and whether "Resolve"
 * is offered.
 */
function drawGroup(group: CrashReportGroup, visit: Visit): Markup {
  const { id, name, message, appVersion, platform, osRelease, route, count, installCount } = group;
  // Missing parts are dropped before joining, so no stray space is left. If both are missing the
  // result is empty, and the line that uses it drops it in the same way.
  const system = [platform, osRelease].filter(Boolean).join(' ');
  const seen = `First ${formatHubWhen(group.firstSeenAt)} · Last ${formatHubWhen(group.lastSeenAt)}`;
  return foldedRow(
    {
      key: id,
      isOpen: queue.isOpen(visit, group),
      on: on.action('ad-crash-toggle', { id }),
      title: [name || 'Error', cutText(message, 120)].filter(Boolean).join(': '),
      about: html`
        <p class="qlmr-oh-note">${[`v${appVersion}`, system, route].filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">
          ${hubChip(countText(count, 'crash', 'crashes'), 'count')}
          ${hubChip(countText(installCount, 'install'), 'count')}
          ${group.resolvedAt ? hubChip('Resolved', 'ok') : hubChip('Open', 'warn')}
        </div>
        <p class="qlmr-oh-note">${seen}</p>`,
      words: ['Details', 'Hide'],
      action:
        !group.resolvedAt &&
        button('Resolve', { size: 'sm', accent: 'green', on: on.action('ad-crash-resolve', { id }) }),
    },
    () => html`
      ${group.electronVersion && html`<p class="qlmr-oh-note">${runtimeOf(group)}</p>`}
      <pre class="qlmr-oh-trace" tabindex="0">${group.stack || message || 'No stack recorded.'}</pre>`,
  );
}
