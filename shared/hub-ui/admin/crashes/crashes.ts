/*
 * Shows crash reports in groups, a page at a time, with a filter by status and a button that marks
 * a group as resolved. Entering, filtering, turning a page and resolving all run through
 * `loadCrashes`, which fetches the list for the present status and page and stores it in the
 * visit's state for `draw`. Null `reports` mean that the list is still awaited: `show` sets that
 * before it loads another list, while the reload after resolving leaves the old rows in place
 * until new ones come.
 */
import { CRASHES_PER_PAGE, type CrashReportGroup, CrashReportsAnswer } from '#shared/api/admin-crashes';
import { decision, forgetVerdict, verdict } from '#shared/hub-ui/admin/decision';
import { load, whenLoaded } from '#shared/hub-ui/admin/loading';
import { caseRow, pager } from '#shared/hub-ui/admin/pieces';
import type { Section, Visit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatHubWhen } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { cutText, pluralWord } from '#shared/lib/texts';
import { button, buttonRow } from '#shared/ui/kit/button';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { segmented } from '#shared/ui/kit/segmented';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import './crashes.css';

const FILTERS = [
  { value: 'open', label: 'Open' },
  { value: 'resolved', label: 'Resolved' },
  { value: 'all', label: 'All' },
] as const;
const FILTER_IDS = FILTERS.map(({ value }) => value);

const own = kept((_: Visit) => ({
  status: 'open' as (typeof FILTER_IDS)[number],
  page: 1,
  total: 0,
  reports: null as CrashReportGroup[] | null,
  openId: '',
}));

async function loadCrashes(visit: Visit): Promise<void> {
  const { status, page } = own(visit);
  const answer = await load(visit, `/admin/client-errors?status=${status}&page=${page}`, {
    schema: CrashReportsAnswer,
    failure: 'Could not load the crash reports',
  });
  // Nothing usable came, so what is listed stays as it was.
  if (!answer) return;
  // Without a total the rows themselves are counted: 3 reports and no total give 3.
  Object.assign(own(visit), { reports: answer.reports, total: answer.total ?? answer.reports.length });
}

function show(visit: Visit, changes: object): Promise<void> {
  // The order matters: a new status starts at page 1, `{ page: 3 }` overrides that, and no change
  // can bring back old rows or an open one. `total` stays, but the heading hides it while
  // `reports` is null.
  Object.assign(own(visit), { page: 1, ...changes, reports: null, openId: '' });
  forgetVerdict(visit);
  return loadCrashes(visit);
}

const on = pageEvents<Visit>()({
  actions: {
    filter({ status }: { status: string }, visit) {
      // The status arrives as plain text, so one that is not among the filters is ignored.
      return isOneOf(FILTER_IDS, status) ? show(visit, { status }) : undefined;
    },
    page: ({ page }: { page: string }, visit) => show(visit, { page: Number(page) }),
    open({ id }: { id: string }, visit) {
      // One id is held, so opening a group closes the other, and pressing the open one leaves
      // none.
      own(visit).openId = own(visit).openId === id ? '' : id;
    },
    resolve: decision<{ id: string }>({
      send: ({ id }, { host }) => host.api('POST', `/admin/client-errors/${encodeURIComponent(id)}/resolve`),
      failure: 'Could not resolve the report',
      async done(_, visit) {
        // Awaited first, so that success is not told before the list was asked for again. `openId`
        // is left alone: under All, the group stays open if it is still listed.
        await loadCrashes(visit);
        return 'Marked resolved.';
      },
    }),
  },
});

/** How clients have failed. */
export const crashes: Section<Visit> = {
  draw(visit) {
    const page = own(visit);
    return panel(
      {
        title: 'Crashes',
        helper: page.reports && `${page.total} total`,
        padding: 'none',
        actions: segmented({
          label: 'Status',
          options: FILTERS,
          value: page.status,
          on: (status) => on.action('filter', { status }),
        }),
      },
      html`
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, page.reports, (all) =>
          all.length === 0 ? empty('No crash reports here.') : all.map((group) => drawGroup(group, visit)),
        )}
        ${pager(page, CRASHES_PER_PAGE, (number) => on.action('page', { page: number }))}`,
    );
  },
  on: [on],
  enter: loadCrashes,
};

function drawGroup(group: CrashReportGroup, visit: Visit): Markup {
  const { id, name, message, appVersion, platform, osRelease, route, count, installCount } = group;
  const system = [platform, osRelease].filter(Boolean).join(' ');
  const seen = `First ${formatHubWhen(group.firstSeenAt)} · Last ${formatHubWhen(group.lastSeenAt)}`;
  // The body is a function that `caseRow` calls for an open row alone, so the traces of closed
  // ones are not drawn. The title cuts a long message to 120 characters; the body has it whole
  // where there is no stack.
  return caseRow(
    {
      key: id,
      title: [name || 'Error', cutText(message, 120)].filter(Boolean).join(': '),
      meta: [`v${appVersion}`, system, route].filter(Boolean).join(' · '),
      facts: [
        hubChip(`${count} ${pluralWord(count, 'crash', 'crashes')}`, 'count'),
        hubChip(`${installCount} ${pluralWord(installCount, 'install', 'installs')}`, 'count'),
        html`<span>${seen}</span>`,
      ],
      status: group.resolvedAt ? hubChip('Resolved', 'ok') : hubChip('Open', 'warn'),
      isOpen: own(visit).openId === id,
      on: on.action('open', { id }),
    },
    () => html`
      ${group.electronVersion && html`<p class="qlmr-oh-note">Browser ${group.electronVersion}</p>`}
      <pre class="qlmr-oh-trace" tabindex="0">${group.stack || message || 'No stack recorded.'}</pre>
      ${
        !group.resolvedAt &&
        buttonRow(button('Resolve', { accent: 'green', on: on.action('resolve', { id }) }))
      }`,
  );
}
