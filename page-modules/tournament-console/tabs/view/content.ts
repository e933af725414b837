/*
 * Lets organizers choose which blocks the View Screen shows and clear its pinned announcement.
 * Every control saves one setting through `saveViewSettings`, and the outcome for that place is
 * shown at the end of the panel.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { toggle } from '#modules/tournament-console/toggle';
import type { ViewSettings } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { saveViewSettings, VIEW_SCREEN } from './screen-settings';

/**
 * Admits only settings whose name starts with `show`, so `layout` and `pinnedAnnouncement` can't
 * be passed to the toggle action, which negates the value.
 */
type Block = Extract<keyof ViewSettings, `show${string}`>;

/**
 * The toggle carries only the field's name; its value is read from the tournament at the click. If
 * `showSponsors` is true then, false is sent.
 */
const on = pageEvents<Desk>()({
  actions: {
    'view-clear-announce': (_, desk) => saveViewSettings({ name: 'pinnedAnnouncement', value: null }, desk),
    'view-toggle': ({ field }: { field: Block }, desk) =>
      saveViewSettings({ name: field, value: !desk.tournament.viewSettings[field] }, desk),
  },
});

export const content: Section = {
  on,
  draw(desk) {
    const { viewSettings } = desk.tournament;
    const block = (field: Block, label: string) =>
      toggle({
        name: field,
        label,
        isOn: viewSettings[field],
        on: on.action('view-toggle', { field }),
      });
    return panel(
      { title: 'Display Content', className: 'qlmr-tn-section', key: 'content' },
      html`
        ${block('showMatches', 'Pairings')}
        ${block('showStandings', 'Standings')}
        ${block('showTopTable', 'Top Table')}
        ${drawAnnouncement(desk)}
        ${block('showSponsors', 'Sponsors')}
        ${outcome(desk, VIEW_SCREEN)}`,
    );
  },
};

/**
 * Null and an empty text both count as nothing pinned: the hint appears and “Clear” is left out.
 * The button also needs the `view.settings` right and is disabled while a View Screen change is
 * running.
 */
function drawAnnouncement(desk: Desk): Markup {
  const { tournament } = desk;
  const { pinnedAnnouncement: pinned } = tournament.viewSettings;
  return html`
    <div class="qlmr-tn-pinned" data-key="pinned">
      <div>
        <p class="qlmr-field__label">Announcements</p>
        <p class="qlmr-field__hint">${pinned || 'None. Send one from Run with “Show on the View Screen”.'}</p>
      </div>
      ${
        pinned &&
        consoleCan(tournament, 'view.settings') &&
        button('Clear', {
          size: 'sm',
          disabled: isBusy(desk, VIEW_SCREEN),
          on: on.action('view-clear-announce'),
        })
      }
    </div>`;
}
