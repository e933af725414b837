/*
 * Builds the overview card that leads a shop through its setup. The summary's steps are narrowed
 * to those the viewer may act on, and the card then lists them with a progress bar, or
 * congratulates once all are done. Dismissing that final card is remembered twice: on the visit's
 * own state for the next draw, and in device storage for later visits.
 */
import { storedSwitch } from '#modules/kit/device/stored-value';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { row } from '#modules/kit/pieces/row';
import { icon } from '#modules/store-hub/kit/icons';
import { btn, card } from '#modules/store-hub/kit/pieces';
import { setupItems } from '#modules/store-hub/kit/setup-items';
import { refusalOf } from '#modules/store-hub/open-page';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreSummary } from '#shared/api/store-summary';
import { html, type Markup } from '#shared/lib/markup';
import { ovGo } from './ov-go';

/**
 * The stored switch is read once, when this state is created. The shop id is part of the key, so
 * dismissing the card for one shop leaves it in place for others.
 */
const dismissal = kept(({ shopId }: StoreVisit) => {
  const stored = storedSwitch('device', `qlmr-sh-setup-done:${encodeURIComponent(shopId)}`, false);
  return { stored, isDismissed: stored.read() };
});

export const setupEvents = pageEvents<StoreVisit>()({
  actions: {
    'ov-setup-dismiss'(_, visit) {
      const state = dismissal(visit);
      // The card checks this flag and doesn't read the storage again, so writing only the stored
      // value would leave the card visible during this visit.
      state.isDismissed = true;
      state.stored.write(true);
    },
  },
});

/** The setup steps of a new shop that the viewer may do. */
export function setupCard(visit: StoreVisit, { setup }: StoreSummary): Markup | null {
  // Steps whose page would refuse the viewer are dropped before counting, so "2 of 3 done" refers
  // to this viewer's steps and can differ between staff members.
  const rows = setupItems(setup).filter(
    ({ show, page }) => show && refusalOf(page, visit.viewerCan) === null,
  );
  const done = rows.filter((item) => item.done).length;
  const next = rows.find((item) => !item.done);
  if (rows.length === 0) return null;
  if (!next) {
    const dismiss = btn('Dismiss', { small: true, on: setupEvents.action('ov-setup-dismiss') });
    // Dismissal counts only while everything is done. If a step becomes unfinished again, the list
    // returns in spite of it.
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
