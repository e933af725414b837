/*
 * Draws the House console from the state it is given and ties its buttons to the console and its
 * host. `drawConsole` chooses between the notice for a disbanded House, the form that founds one,
 * and the head with the House below it. `drawHouse` then deals with a desk that hasn't come and a
 * viewer without tabs before it draws the tab strip. The strip and the choice of the shown tab
 * both ask `houseConsoleTabs` with the same rights, so they agree.
 */
import type { HouseConsoleTab } from '#shared/houses/house-console';
import { html, type Markup } from '#shared/lib/markup';
import { leaveScreen } from '#shared/ui/dom/on-link';
import { button, type Content } from '#shared/ui/kit/button';
import { houseShield } from '#shared/ui/kit/house-shield';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { tabs } from '#shared/ui/kit/tabs';
import { outcome } from '#shared/ui/page-module/changes';
import { houseConsoleTabs } from '#shared/ui/page-module/hub-core';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { drawFounding } from './found-house';
import type { HouseConsole } from './house-console';
import { HOUSE, type HouseDesk } from './house-desk';
import { emblemColor } from './house-fields';
import { HOUSE_TABS } from './tab-table';

const on = pageEvents<HouseConsole>()({
  actions: {
    back: (_, { host, houseId }) => leaveScreen(() => host.navigate('house', null, { id: houseId ?? '' })),
    browse: (_, { host }) => host.navigate('browse', null, {}),
    retry: (_, console) => console.refresh(),

    'open-tab': ({ tab }: { tab: HouseConsoleTab['id'] }, console) => console.openTab(tab),
  },
});

export const consoleEvents = on;

/** The tab that is shown, or null for whoever has none. */
export function currentSubView({ desk, tab }: HouseConsole): HouseConsoleTab['id'] | null {
  const offered = houseConsoleTabs(desk?.house.viewerCan);
  // A remembered tab that isn't offered gives way to the first one that is. With `requests`
  // remembered but not offered, the first offered tab shows; with none offered the result is null.
  return (offered.find(({ id }) => id === tab) ?? offered[0])?.id ?? null;
}

/**
 * Disbanded is asked first, so its notice wins whatever `houseId` and the desk still hold.
 */
export function drawConsole(console: HouseConsole): Markup {
  const { host, houseId, isDisbanded } = console;
  return html`
    <div class="qlmr-oh-body qlmr-oh-house" data-surface="${host.surface}">
      ${
        isDisbanded
          ? empty('House disbanded.', { action: button('Back to Houses', { on: on.action('browse') }) })
          : houseId === null
            ? drawFounding(console)
            : html`${drawHead(console)} ${drawHouse(console)}`
      }
    </div>`;
}

/**
 * Also drawn before the desk has come: the shield is left out and the title reads "House", so the
 * way back is there while loading and after a failure.
 */
function drawHead({ host, desk }: HouseConsole): Markup {
  const house = desk?.house;
  return html`
    <header class="qlmr-oh-househead">
      ${
        house &&
        houseShield({
          house,
          color: emblemColor(house.emblemColor),
          picture: host.picture(house.imageUrl),
        })
      }
      <div class="qlmr-oh-househead__name">
        <p>House console</p>
        <h1>${house?.name || 'House'}</h1>
      </div>
      ${button(host.backLabel, { on: on.action('back') })}
    </header>`;
}

function drawHouse(console: HouseConsole): Content {
  const { desk, error, isShut } = console;
  // Without a desk, no error means it is still loading. With an error, `isShut` decides whether
  // the button leads back to the Houses or tries again.
  if (!desk) {
    if (!error) return skeleton({ height: '7rem', label: 'Loading House…' });
    return isShut ? failed(error, on.action('browse'), 'Back to Houses') : failed(error, on.action('retry'));
  }
  const tab = currentSubView(console);
  if (!tab) {
    return panel(
      { title: desk.house.name },
      'You do not manage this House. Only owners and moderators can use the console.',
    );
  }
  // Only the requests tab carries a count: three pending requests add " (3)" to its label, and
  // none leave it plain.
  return html`
    ${drawOutcome(desk)}
    ${tabs(
      {
        name: 'house',
        label: 'House console',
        tabs: houseConsoleTabs(desk.house.viewerCan).map(({ id, label }) => {
          const waiting = id === 'requests' ? desk.house.pending.length : 0;
          return { value: id, label: waiting > 0 ? `${label} (${waiting})` : label };
        }),
        value: tab,
        on: (tab) => on.action('open-tab', { tab }),
      },
      html`<div class="qlmr-oh-body" data-key="${tab}">${HOUSE_TABS[tab].draw(desk)}</div>`,
    )}`;
}

/**
 * Without a message the wrapper is left out too, so no empty box stands above the tabs.
 */
function drawOutcome(desk: HouseDesk): Markup | null {
  const said = outcome(desk, HOUSE);
  return said && html`<div class="qlmr-oh-houseoutcome" data-key="outcome">${said}</div>`;
}
