/*
 * Offers the View Screen's layouts as a group of buttons and saves the one pressed as the `layout`
 * setting. The selected button follows the tournament's stored setting, not the click itself, so
 * it moves only once the tournament holds the new value.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { VIEW_LAYOUTS, type ViewLayout } from '#shared/api/tournaments';
import { html } from '#shared/lib/markup';
import { saveViewSettings, VIEW_SCREEN_LAYOUTS } from './screen-settings';

const on = pageEvents<Desk>()({
  actions: {
    'view-layout-set': ({ value }: { value: ViewLayout }, desk) =>
      saveViewSettings({ name: 'layout', value }, desk),
  },
});

export const layouts: Section = {
  on,
  // `VIEW_LAYOUTS` decides the order, and each of its values needs a name and description in
  // `VIEW_SCREEN_LAYOUTS`, or taking the pair apart would throw. `aria-pressed` tells assistive
  // technology which one is selected.
  draw: ({ tournament }) =>
    panel(
      { title: 'View Screen Layout', className: 'qlmr-tn-section', key: 'layouts' },
      html`
        <div class="qlmr-tn-layouts">
          ${VIEW_LAYOUTS.map((value) => {
            const [name, description] = VIEW_SCREEN_LAYOUTS[value];
            const isCurrent = value === tournament.viewSettings.layout;
            return html`
              <button type="button" class="qlmr-tn-layout" data-key="${value}" aria-pressed="${isCurrent}"${on.action('view-layout-set', { value })}>
                <strong>${name}</strong>
                <span>${description}</span>
                ${isCurrent && html`<b>✓ Selected</b>`}
              </button>`;
          })}
        </div>
        <p class="qlmr-tn-hint">During the bracket and group stages the View Screen gives the whole screen to the board. Bans, format and prizes show on the sign-in, pairings and break screens.</p>`,
    ),
};
