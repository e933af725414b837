/*
 * Draws the whole House console and handles its navigation buttons. The console's state selects
 * one of three modes: founding a House, managing it, or the farewell after it was disbanded. In
 * manage mode the header and notice are drawn first, then either a loading, error or no-access
 * panel or the tabs, whose content comes from the tab table. The handlers only call the console or
 * its host, so drawing itself changes no state.
 */
import { leaveScreen } from '#modules/kit/dom/on-link';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { houseShield } from '#modules/kit/pieces/house-shield';
import { tabs } from '#modules/kit/pieces/tabs';
import { richClass } from '#modules/organizer-hub/hub-host';
import { noticeLine } from '#modules/organizer-hub/notice-line';
import type { HouseConsoleTab } from '#shared/houses/house-console';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isHexColor } from '#shared/tokens/hex-color';
import { drawFounding } from './found-house';
import type { HouseConsole } from './house-console';
import { HOUSE } from './house-desk';
import { emblemColor } from './house-fields';
import { emptyLine, housePanel, loadingBox } from './house-pieces';
import { HOUSE_TABS } from './tab-table';

const on = pageEvents<HouseConsole>()({
  actions: {
    'ha-back': (_, { host, houseId }) =>
      leaveScreen(() => host.navigate('house', null, { id: houseId ?? '' })),
    'ha-browse': (_, { host }) => host.navigate('browse', null, {}),
    'ha-sub': ({ view }: { view: HouseConsoleTab['id'] }, console) => console.openTab(view),
    'h-retry': (_: { key: '' }, console) => console.refresh(),
  },
});

export const consoleEvents = on;

/** The open tab, or null if the viewer may not open any. */
export function currentSubView({ desk, tab }: HouseConsole): HouseConsoleTab['id'] | null {
  // The permissions decide, not the requested tab: an officer who asks for "settings" isn't
  // offered it and gets the first offered tab, "requests". With no tab offered, the result is
  // null. The tab is looked up anew on each call, so a revoked permission takes effect at the next
  // drawing.
  const offered = hostRules.houseConsoleTabs(desk?.house.viewerCan);
  return (offered.find(({ id }) => id === tab) ?? offered[0])?.id ?? null;
}

export function drawConsole(console: HouseConsole): Markup {
  const { host, houseId, isDisbanded } = console;
  // A disbanded House also has no `houseId`, so `isDisbanded` must be tested first, or the form to
  // found a House would appear instead of the farewell.
  const mode = isDisbanded ? 'done' : houseId === null ? 'create' : 'manage';
  return html`
    <div class="qlmr-oh qlmr-ha${richClass(host)}" data-surface="${host.surface}" data-mode="${mode}">
      <div class="qlmr-oh-body qlmr-oh-house" data-tab="houses">${DRAWN[mode](console)}</div>
    </div>`;
}

const DRAWN = {
  create: (console: HouseConsole) => html`${noticeLine(console, HOUSE)} ${drawFounding(console)}`,
  done: (console: HouseConsole) => html`
    ${noticeLine(console, HOUSE)}
    ${housePanel({}, button('Back to Houses', { accent: 'cyan', on: on.action('ha-browse') }))}`,
  manage: (console: HouseConsole) => html`
    ${drawHead(console)}
    ${drawNotice(console)}
    ${drawHouse(console)}`,
};

function drawHead({ host, desk }: HouseConsole): Markup {
  const house = desk?.house;
  // Only a valid hex colour gets into the style attribute. For anything else this is a falsy
  // value, and no `--house-emblem` is written.
  const color = isHexColor(house?.emblemColor) && house.emblemColor;
  return html`
    <header class="qlmr-oh-subnav qlmr-oh-househead"${attributes({ 'data-emblem-var': color, style: color && `--house-emblem: ${color}` })}>
      ${button(host.backLabel, { accent: 'cyan', on: on.action('ha-back') })}
      ${
        house &&
        houseShield({ house, color: emblemColor(house.emblemColor), picture: host.picture(house.imageUrl) })
      }
      <div class="qlmr-oh-househead__name">
        <p>House console</p>
        <h1>${house?.name || 'House'}</h1>
      </div>
    </header>`;
}

/** The notice sticks to the top of the page, because the control that caused it may be far below. */
function drawNotice(console: HouseConsole): Markup | null {
  // While no House is loaded there is no desk, so the console itself is used. That way "House
  // created." can be shown even if loading the new House then fails.
  const notice = noticeLine(console.desk ?? console, HOUSE);
  return notice && html`<div class="qlmr-oh-houseoutcome" data-key="notices">${notice}</div>`;
}

/**
 * An error replaces the content only while there is no desk. If a later reload fails, the House
 * that was loaded before stays on screen and usable.
 */
function drawHouse(console: HouseConsole): Content {
  const { desk, error } = console;
  if (!desk) {
    if (!error) return loadingBox('Loading House…');
    return housePanel(
      { title: 'Could not load the House', className: 'qlmr-oh-error' },
      html`${emptyLine(error)} ${button('Try again', { accent: 'cyan', on: on.action('h-retry', { key: '' }) })}`,
    );
  }
  const tab = currentSubView(console);
  if (!tab) {
    return housePanel(
      { title: desk.house.name },
      'You do not manage this House. Only owners and moderators can use the console.',
    );
  }
  return tabs(
    {
      name: 'house',
      label: 'House console',
      className: 'seg-slab qlmr-oh-subtabs',
      partClasses: { tab: 't', count: '' },
      tabs: hostRules.houseConsoleTabs(desk.house.viewerCan).map(({ id, label }) => {
        // Only the requests tab has a count, and zero is left out: one pending request gives
        // "Requests (1)", none gives "Requests".
        const waiting = id === 'requests' ? desk.house.pending.length : 0;
        return { value: id, label: waiting > 0 ? `${label} (${waiting})` : label };
      }),
      value: tab,
      on: (view) => on.action('ha-sub', { view }),
    },
    html`<div class="qlmr-oh-body" data-key="${tab}">${HOUSE_TABS[tab].draw(desk)}</div>`,
  );
}
