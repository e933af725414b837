/*
 * Draws the card that leads a new shop through its setup, from the items that the summary yields.
 * While something is open it shows progress and a row for each item. Once all is done it becomes a
 * note that can be dismissed, which is remembered on the device for each shop.
 */
import type { HubSummary } from '#shared/api/hub-summary';
import { html, type Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { icon } from '#shared/storehub-ui/kit/icons';
import { btn, card } from '#shared/storehub-ui/kit/pieces';
import { setupItems } from '#shared/storehub-ui/kit/setup-items';
import { refusalOf } from '#shared/storehub-ui/open-page';
import { storedSwitch } from '#shared/ui/device/stored-value';
import { row } from '#shared/ui/kit/row';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { ovGo } from './ov-go';

/**
 * The stored switch is read when this state is made; after that `setupCard` looks only at
 * `isDismissed`.
 */
const dismissal = kept(({ shopId }: HubVisit) => {
  const stored = storedSwitch('device', `qlmr-sh-setup-done:${encodeURIComponent(shopId)}`, false);
  return { stored, isDismissed: stored.read() };
});

export const setupEvents = pageEvents<HubVisit>()({
  actions: {
    'ov-setup-dismiss'(_, visit) {
      // Both are set: the flag hides the card at the next drawing, the stored switch on later
      // visits.
      const state = dismissal(visit);
      state.isDismissed = true;
      state.stored.write(true);
    },
  },
});

/** What is left to do for a new shop, as far as the viewer may do it. */
export function setupCard(visit: HubVisit, { setup }: HubSummary): Markup | null {
  // Filtered before anything is counted, so the progress covers only what this viewer can open. Of
  // five items with two pages refused and one of the others done, it says "1 of 3 done".
  const rows = setupItems(setup).filter(
    ({ show, page }) => show && refusalOf(page, visit.viewerCan) === null,
  );
  const done = rows.filter((item) => item.done).length;
  const next = rows.find((item) => !item.done);
  if (rows.length === 0) return null;
  // Dismissal matters only here, when nothing is left to do. If an item becomes open again, the
  // card returns even though it was dismissed.
  if (!next) {
    const dismiss = btn('Dismiss', { small: true, on: setupEvents.action('ov-setup-dismiss') });
    if (dismissal(visit).isDismissed) return null;
    return card('You’re all set. Your shop is ready for players.', {
      title: 'You’re all set',
      actionsHtml: dismiss,
      key: 'setup',
    });
  }
  const count = `${done} of ${rows.length} done`;
  const progress = html`
    <div class="qlmr-sh-setup">
      <span class="qlmr-sh-mut">${count}</span>
      <progress max="${rows.length}" value="${done}" aria-label="${count}"></progress>
    </div>`;
  // Only the first open item gets the primary button, so that one next step stands out.
  const items = rows.map((item) =>
    row({
      key: item.label,
      icon: html`<span class="qlmr-sh-tick${item.done && ' is-done'}">${item.done && icon('check')}</span>`,
      title: item.label,
      action:
        !item.done &&
        btn('Open', {
          small: true,
          kind: item === next ? 'primary' : undefined,
          on: ovGo(item.page, { tab: item.tab }),
        }),
      className: item.done ? 'is-done' : undefined,
    }),
  );
  return card(html`${progress} ${items}`, { title: 'Finish setting up', isFlush: true, key: 'setup' });
}
