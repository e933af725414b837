/*
 * Shows the billing sections of the organizers' hub as tabs, limited to those the viewer may use.
 * Choosing a tab changes the page's parameters, and the next drawing derives the current tab from
 * them. When the embedded section asks to leave, its target becomes either another tab here or
 * another page of the store hub.
 */
import { html } from '#shared/lib/markup';
import type { ShopAction } from '#shared/permissions/action-labels';
import { hubSection } from '#shared/storehub-ui/embed';
import type { HubPage, HubVisit } from '#shared/storehub-ui/hub-page';
import { pageHead, tabs } from '#shared/storehub-ui/kit/pieces';
import { canAny } from '#shared/storehub-ui/kit/rights';
import { hubTargetPage } from '#shared/storehub-ui/pages/hub-target';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';

interface BillingTab {
  /**
   * Matched against the `tab` parameter of the page, unlike `view`, which names the section to
   * embed.
   */
  id: 'payouts' | 'entry-fees' | 'statement';
  label: string;
  /** Of the organizers' hub. */
  view: string;
  needs: readonly ShopAction[];
}

/**
 * The first tab that the viewer may use is the default, so the order matters.
 */
const TABS: readonly BillingTab[] = [
  { id: 'payouts', label: 'Payouts', view: 'billing', needs: ['billing.manage', 'entryFees.manage'] },
  { id: 'entry-fees', label: 'Entry fees', view: 'entryfees', needs: ['entryFees.manage'] },
  { id: 'statement', label: 'Statement', view: 'statement', needs: ['entryFees.manage'] },
];

/**
 * Kept per visit, because it has to outlast single drawings.
 */
const page = kept((_: HubVisit) => ({ hasMoved: false }));

const on = pageEvents<HubVisit>()({
  actions: { open: ({ tab }: { tab: BillingTab['id'] }, visit) => visit.nav.setParams({ tab }) },
});

/**
 * One of the listed permissions is enough: with `billing.manage` alone, only Payouts is shown.
 */
const tabsFor = ({ viewerCan }: HubVisit) => TABS.filter(({ needs }) => canAny(viewerCan, needs));

/** What players pay the shop, and what the shop pays for it. */
export const billingPage: HubPage = {
  draw(visit) {
    const shown = tabsFor(visit);
    // An unknown or forbidden tab falls back to the first permitted one. With no permitted tab,
    // only the heading is drawn.
    const current = shown.find(({ id }) => id === visit.params.tab) ?? shown[0];
    return html`
      ${pageHead('Billing')}
      ${
        current &&
        html`
          ${tabs(shown, current.id, { on: (tab) => on.action('open', { tab }), label: 'Billing' })}
          ${hubSection(visit, {
            tab: 'shop',
            view: current.view,
            // The address may tell how the payment provider sent the player back. It is told to the first tab alone.
            initial: page(visit).hasMoved ? { connect: '' } : {},
            unavailable: { text: 'This editor is unavailable.' },
            navigate() {},
            onLeave(tab, view) {
              if (!visit.alive()) return;
              const { page, params } = hubTargetPage(tab, view);
              if (page === 'billing') visit.nav.setParams(params ?? {});
              else visit.nav.go(page, params);
            },
          })}`
      }`;
  },
  on: [on],
  // The flag is set before the redraw because `draw` reads it.
  follow(visit) {
    page(visit).hasMoved = true;
    visit.frame.redraw();
  },
};
