/*
 * Builds the tab where a host decides what the View Screen shows. Its one section puts the present
 * state beside the switches, the pinned announcement and the layouts, all drawn from the
 * tournament's view settings. Every control passes the name of one setting and its new value to
 * setOnScreen, and no copy of the settings is kept here.
 */
import { VIEW_LAYOUTS, type ViewLayout, type ViewSettings } from '#shared/api/tournaments';
import { isBusy, outcome } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import type { Section, Tab } from '#shared/console-ui/desk/sections';
import { consoleCan } from '#shared/console-ui/rights';
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { switchField } from '#shared/ui/kit/fields';
import { panel } from '#shared/ui/kit/panel';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { nowShowing } from './now-showing';
import { LAYOUTS, setOnScreen, VIEW_SCREEN } from './screen-settings';
import './view-tab.css';

/**
 * The settings that are simply on or off. Each name is also the key in the view settings, so the
 * same string reads the switch and names what to change.
 */
type Block = 'showMatches' | 'showStandings' | 'showTopTable' | 'showSponsors';

/**
 * The field travels with the event, so one handler serves all the switches: turning Standings off
 * passes on the name 'showStandings' with the value false. Clearing the announcement sets it to
 * null.
 */
const on = pageEvents<Desk>()({
  actions: {
    'view-layout-set': ({ value }: { value: ViewLayout }, desk) =>
      setOnScreen({ name: 'layout', value }, desk),
    'view-clear-announce': (_, desk) => setOnScreen({ name: 'pinnedAnnouncement', value: null }, desk),
  },
  changes: {
    'view-toggle': ({ field, checked }: Entered & { field: Block }, desk) =>
      setOnScreen({ name: field, value: checked }, desk),
  },
});

const screen: Section = {
  on,
  draw: (desk) => html`
    <div class="qlmr-tn-view" data-key="view">
      <div>${nowShowing(desk)}</div>
      <div>${drawContent(desk)}${drawLayouts(desk.tournament.viewSettings)}</div>
    </div>`,
};

function drawContent(desk: Desk): Markup {
  const { viewSettings } = desk.tournament;
  // The name of the field is used three times here, for the control, for its present value and for
  // the event, which keeps them from drifting apart.
  const block = (field: Block, label: string) =>
    switchField({
      name: field,
      label,
      checked: viewSettings[field],
      on: on.change('view-toggle', { field }),
    });
  // The outcome of changes is drawn in this panel only; the panel of layouts has no place for it.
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
}

/**
 * Clearing is offered only if something is pinned and the viewer may change the view settings. The
 * button waits on a key made of the screen's place and the name of this setting, so it is tied to
 * the announcement and not to the switches around it.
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
          disabled: isBusy(desk, `${VIEW_SCREEN} pinnedAnnouncement`),
          on: on.action('view-clear-announce'),
        })
      }
    </div>`;
}

/**
 * The mark follows the tournament's setting and not the press, so it moves once the tournament
 * holds the new layout. The current layout can still be pressed, and sends its value again.
 */
function drawLayouts({ layout }: ViewSettings): Markup {
  return panel(
    { title: 'View Screen Layout', className: 'qlmr-tn-section', key: 'layout' },
    html`
      <div class="qlmr-tn-layouts">
        ${VIEW_LAYOUTS.map((value) => {
          const [name, description] = LAYOUTS[value];
          const isCurrent = value === layout;
          return html`
            <button type="button" class="qlmr-tn-layout" data-key="${value}" aria-pressed="${isCurrent}"${on.action('view-layout-set', { value })}>
              <strong>${name}</strong>
              <span>${description}</span>
              ${isCurrent && html`<b>✓ Selected</b>`}
            </button>`;
        })}
      </div>
      <p class="qlmr-tn-hint">During the bracket and group stages the View Screen gives the whole screen to the board. Bans, format and prizes show on the sign-in, pairings and break screens.</p>`,
  );
}

/** What the screen in the room shows. */
export const viewTab: Tab = { label: 'View Screen', needs: ['view.settings'], sections: [screen] };
