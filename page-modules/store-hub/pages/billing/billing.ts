/*
 * Shows the billing page of a shop as tabs around one embedded section of the organizers' hub. The
 * kept state holds the open tab, which can be changed by a click, by the section itself or by new
 * page parameters. The first two also write the tab into the parameters, while the last only
 * follows them. Tabs for which the viewer lacks the rights are neither listed nor opened.
 */
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { connectReturnMarker } from '#modules/organizer-hub/hub-host';
import { hubSection, leaveEmbedded, retryEmbeds } from '#modules/store-hub/embed';
import { card, pageHead, tabs } from '#modules/store-hub/kit/pieces';
import { canAny } from '#modules/store-hub/kit/rights';
import { editorUnavailable } from '#modules/store-hub/pages/editor-unavailable';
import { hubTargetPage } from '#modules/store-hub/pages/hub-target';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html } from '#shared/lib/markup';
import type { ShopAction } from '#shared/permissions/action-labels';
import { cueWideTables } from './wide-table-cue';
import './billing.css';

interface BillingTab {
  id: 'payouts' | 'entry-fees' | 'statement';
  label: string;
  /** View id in the organizers' hub. */
  view: string;
  /**
   * One of these rights is enough.
   */
  needs: readonly ShopAction[];
}

/**
 * The order matters, because the first allowed tab is used when the requested one isn't available.
 * An `id` is the value of the page's `tab` parameter and can differ from the `view`, as with
 * 'entry-fees' and 'entryfees'.
 */
const BILLING_TABS: readonly BillingTab[] = [
  { id: 'payouts', label: 'Payouts', view: 'billing', needs: ['billing.manage', 'entryFees.manage'] },
  { id: 'entry-fees', label: 'Entry fees', view: 'entryfees', needs: ['entryFees.manage'] },
  { id: 'statement', label: 'Statement', view: 'statement', needs: ['entryFees.manage'] },
];

const tabsFor = ({ viewerCan }: StoreVisit) => BILLING_TABS.filter(({ needs }) => canAny(viewerCan, needs));

/**
 * Falls back to the first allowed tab for an unknown, missing or forbidden wish. With only
 * `billing.manage`, a wish for 'statement' gives 'payouts'. Undefined if no tab is allowed.
 */
function tabAt(visit: StoreVisit, wish: string | null | undefined): BillingTab | undefined {
  const shown = tabsFor(visit);
  return shown.find(({ id }) => id === wish) ?? shown[0];
}

const page = kept((visit: StoreVisit) => ({
  current: tabAt(visit, visit.params.tab),
  /** How the user returned from the payment provider. Passed only to the first tab. */
  connect: connectReturnMarker(),
}));

/** Returns false if the tab is already open. */
function openTab(visit: StoreVisit, wish: string | null | undefined): boolean {
  const own = page(visit);
  const next = tabAt(visit, wish);
  if (!next || next.id === own.current?.id) return false;
  // The marker is cleared together with the change of tab, so that a section opened later doesn't
  // start as if the user had just returned from a payment.
  Object.assign(own, { current: next, connect: '' });
  visit.frame.redraw();
  return true;
}

/**
 * The parameter is taken from the state after the change, so it names the tab that was opened even
 * if the wish was replaced. If the tab was open already, its section is tried again, which lets a
 * click restart one that failed.
 */
function moveToTab(visit: StoreVisit, wish: string | null | undefined): void {
  if (openTab(visit, wish)) visit.nav.setParams({ tab: page(visit).current?.id });
  else retryEmbeds(visit);
}

const on = pageEvents<StoreVisit>()({
  actions: {
    'billing-tab': ({ tab }: { tab: string }, visit) => leaveEmbedded(visit, () => moveToTab(visit, tab)),
  },
});

/** Payouts, entry fees and the shop's own bills. */
export const billingPage: StorePage = {
  draw(visit) {
    if (!library('organizerHub').mountSection) {
      return html`${pageHead('Billing')} ${card(editorUnavailable(visit))}`;
    }
    // Without any allowed tab, `current` is undefined and only the heading is drawn. A section
    // that leaves for another billing view changes the tab here; for other views the user goes to
    // their page.
    const { current, connect } = page(visit);
    return html`
      ${pageHead('Billing')}
      ${
        current &&
        html`
          ${tabs(tabsFor(visit), current.id, { on: (tab) => on.action('billing-tab', { tab }), label: 'Billing' })}
          ${hubSection(visit, {
            tab: 'shop',
            view: current.view,
            initial: connect ? { connect } : {},
            unavailable: { text: 'This editor is unavailable.' },
            navigate() {},
            onLeave(tab, view) {
              if (!visit.alive()) return;
              const { page, params } = hubTargetPage(tab, view);
              if (page === 'billing') moveToTab(visit, params?.tab);
              else visit.nav.go(page);
            },
          })}`
      }`;
  },
  on: [on],
  // Passed as a function because the tab can change while the page stays open. The payouts tab
  // gets no hints.
  load: (visit) => cueWideTables(visit.frame, () => page(visit).current?.id !== 'payouts'),
  // The parameters already have their new value here, so this only opens the tab and doesn't set
  // them again.
  update: (visit) => openTab(visit, visit.params.tab),
};
