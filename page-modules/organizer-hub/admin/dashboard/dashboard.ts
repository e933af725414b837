/*
 * Shows a row of count tiles for administrators. The hub's record supplies provisional numbers so
 * that something can be drawn at once, and `loadDashboard` then stores the current ones, which
 * take over on the next draw.
 */
import { kept } from '#modules/kit/frame/kept';
import { type StatOptions, stat } from '#modules/kit/pieces/stat';
import { failureOf, loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { formatCount } from '#modules/organizer-hub/hub-texts';
import { AdminCounts } from '#shared/api/organizer-hub';
import { html } from '#shared/lib/markup';

const own = kept((_: Visit) => ({ counts: null as AdminCounts | null }));

/** Until the current counts are loaded, those in the hub's record are shown. */
function shownCounts(visit: Visit): AdminCounts | null {
  const { counts } = own(visit);
  // Loaded counts win even if a later load fails. With none loaded, a failure gives null instead
  // of passing off the record's counts as current, and a record without counts gives an empty
  // object, so the tiles are still drawn.
  return counts ?? (failureOf(visit) ? null : (visit.record.admin ?? {}));
}

const DASHBOARD_TILES: readonly (Pick<StatOptions, 'accent' | 'icon'> & {
  key: keyof AdminCounts;
  label: string;
})[] = [
  { key: 'pendingReports', label: 'Pending reports', accent: 'orange', icon: 'clock' },
  { key: 'pendingShops', label: 'Pending shops', accent: 'gold', icon: 'store' },
  { key: 'pendingShopReports', label: 'Pending shop reports', accent: 'orange', icon: 'store' },
  { key: 'activeBans', label: 'Active bans', accent: 'magenta', icon: 'dot' },
  { key: 'totalPlayers', label: 'Total players', accent: 'cyan', icon: 'users' },
];

async function loadDashboard(visit: Visit): Promise<void> {
  const counts = await loadSection(visit, '/admin/dashboard', {
    schema: AdminCounts,
    failure: 'Could not load the dashboard',
  });
  // Only a usable answer replaces the counts, so a failed reload keeps the earlier ones.
  if (counts) own(visit).counts = counts;
}

export const dashboard: Section<Visit> = {
  // `key` picks the count and is kept out of the options given to `stat`.
  draw: (visit) =>
    whenLoaded(
      visit,
      shownCounts(visit),
      (counts) => html`
        <div class="qlmr-statrow">
          ${DASHBOARD_TILES.map(({ key, ...tile }) => stat({ ...tile, value: formatCount(counts[key]) }))}
        </div>`,
    ),
  load: loadDashboard,
};
