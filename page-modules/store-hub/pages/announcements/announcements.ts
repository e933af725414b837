/*
 * Puts the announcements page together: a tab for each status, and tabs for releases and the shop
 * feed where the viewer's rights allow them. The wanted tab is kept in `news(visit).tab`, set from
 * the page's parameters or by a click, and read through `currentTab`, which checks it against the
 * tabs on offer. Drawing then hands over to the list and editor, the releases or the feed, and the
 * events of these parts are registered together on the page.
 */
import { LOSES_TEXT } from '#modules/kit/frame/ask-before-leaving';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { hubSection, leaveEmbedded } from '#modules/store-hub/embed';
import { btn, pageHead, tabs } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { fillPreviews } from '#modules/store-hub/pages/screens/previews';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { announcementEditor, editorEvents } from './announcement-editor';
import { announcementList, listEvents } from './announcement-list';
import { announcementsWith } from './announcement-times';
import { hasUnsavedAnnouncement, loadAnnouncements, loadModel, news } from './news';
import { releaseEditorEvents } from './release-editor';
import { askForReleases, hasUnsavedRelease } from './release-state';
import { releaseEvents, releasesTab } from './releases';
import { themeEvents, themeStrip } from './theme-strip';
import './announcements.css';

const STATUS_TABS = [
  { id: 'active', label: 'Active' },
  { id: 'scheduled', label: 'Scheduled' },
  { id: 'expired', label: 'Expired' },
] as const;

/**
 * Stores the wanted tab unchecked and then asks `currentTab`, so releases are not requested for a
 * viewer who has no such tab.
 */
function openTab(visit: StoreVisit, tab: string | null | undefined): void {
  news(visit).tab = tab;
  if (currentTab(visit) === 'releases') askForReleases(visit);
}

const on = pageEvents<StoreVisit>()({
  actions: {
    'open-tab'({ tab }: { tab: string }, visit) {
      // The switch is passed as a callback, so `leaveEmbedded` decides when it runs. State and
      // parameters change together in it.
      leaveEmbedded(visit, () => {
        openTab(visit, tab);
        visit.nav.setParams({ tab });
      });
    },
  },
});

function tabsFor(visit: StoreVisit) {
  const { viewerCan } = visit;
  const { announcements } = news(visit);
  // While the list is loading or has failed there is no `count`, as a zero would be wrong.
  const statuses = STATUS_TABS.map((tab) => ({
    ...tab,
    ...(typeof announcements !== 'string' && { count: announcementsWith(tab.id, announcements).length }),
  }));
  return [
    ...statuses,
    ...(can(viewerCan, 'media.manage') ? [{ id: 'releases', label: 'New releases' } as const] : []),
    ...(hostRules.feedConsoleVisible(viewerCan) ? [{ id: 'feed', label: 'Shop feed' } as const] : []),
  ];
}

function currentTab(visit: StoreVisit) {
  // An unknown tab, none at all, or one the viewer may not see gives 'active'.
  return tabsFor(visit).find(({ id }) => id === news(visit).tab)?.id ?? 'active';
}

function drawAction(tab: ReturnType<typeof currentTab>): Markup | false {
  if (tab === 'releases') {
    return btn('New Release', { kind: 'primary', icon: 'plus', on: releaseEvents.action('new-release') });
  }
  const add = listEvents.action('new-announcement');
  return tab !== 'feed' && btn('New Announcement', { kind: 'primary', icon: 'plus', on: add });
}

function drawTab(visit: StoreVisit, tab: ReturnType<typeof currentTab>): Markup {
  if (tab === 'releases') return releasesTab(visit);
  if (tab === 'feed') {
    const unavailable = { text: 'Not available here.' };
    return hubSection(visit, { tab: 'shop', view: 'feed', unavailable, navigate() {}, onLeave() {} });
  }
  const { draft } = news(visit);
  const title = STATUS_TABS.find(({ id }) => id === tab)?.label ?? '';
  // The draft does not depend on the status, so the editor stays above the list when the user
  // moves between these three tabs. On the other tabs it is kept but not drawn.
  return html`
    ${draft && html`${announcementEditor(visit, draft)} ${themeStrip(visit)}`}
    ${announcementList(visit, tab, title)}`;
}

/** Announcements and new releases, which are shown on the shop's TVs and on its page. */
export const announcementsPage: StorePage = {
  draw(visit) {
    const tab = currentTab(visit);
    return html`
      ${pageHead('Announcements', 'News for your screens and your shop page.', drawAction(tab))}
      ${tabs(tabsFor(visit), tab, { on: (tab) => on.action('open-tab', { tab }), label: 'Announcements' })}
      ${drawTab(visit, tab)}`;
  },
  on: [on, editorEvents, listEvents, releaseEditorEvents, releaseEvents, themeEvents],
  load(visit) {
    // Comes first, so that a page opened on the releases tab requests them along with the two
    // loads below.
    openTab(visit, visit.params.tab);
    return Promise.all([loadAnnouncements(visit), loadModel(visit)]);
  },
  // New parameters change the tab without loading the announcements again.
  update: (visit) => openTab(visit, visit.params.tab),
  // Both drafts are checked whichever tab is open, because one may be waiting unseen behind
  // another tab.
  unsaved: (visit) => (hasUnsavedAnnouncement(visit) || hasUnsavedRelease(visit) ? LOSES_TEXT : null),
  afterDraw: fillPreviews,
};
