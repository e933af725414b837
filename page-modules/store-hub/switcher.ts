/*
 * Draws and operates the dialog in which a viewer with several shops changes to another one. Its
 * whole state is `hub.switcher`: null while closed, an object with the search text while open.
 * Functions that change it redraw the frame afterwards, and `drawSwitcher` derives the dialog from
 * it. The elements carry `data-sh-` attributes, by which the focus and keyboard code finds them
 * again.
 */
import { dialog } from '#modules/kit/pieces/dialog';
import { searchField } from '#modules/kit/pieces/fields';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { routeId } from '#shared/links/store-hub-routes';
import { icon } from './kit/icons';
import { btn } from './kit/pieces';
import { roleLabel } from './kit/texts';
import { switchShop } from './load-store-hub';
import { leavePage } from './moves';
import { shopLogo } from './shop-logo';
import type { StoreHubShell } from './store-hub';

/** Number of shops from which on there is a search field. */
const SEARCHED_FROM = 6;

type Row = StoreHubShell['shops'][number];

/**
 * Asked by both the button and `toggleSwitcher`, so a hub that isn't ready or has a single shop
 * gets neither the button nor the dialog.
 */
function canSwitch({ view, shops }: StoreHubShell): boolean {
  return view === 'ready' && shops.length > 1;
}

/** Opens the list of shops, if the viewer works at several. */
export function switchButton(hub: StoreHubShell): Markup | false {
  const { shops, switcher } = hub;
  return (
    canSwitch(hub) &&
    btn(html`Switch <span class="qlmr-sh-count">${shops.length}</span>`, {
      small: true,
      on: attributes({
        'data-sh-switch': true,
        'aria-haspopup': 'dialog',
        'aria-expanded': String(switcher !== null),
      }),
    })
  );
}

export function drawSwitcher({ frame, switcher, shops, shopId }: StoreHubShell): Markup | null {
  if (!switcher) return null;
  const words = switcher.search.toLowerCase();
  // The search text is matched as one phrase against name and city: "tern ber" finds Lantern in
  // Berlin, "berlin lantern" doesn't. An empty search matches every shop. The fallback "Shop" is
  // the same as in `drawRow`, so unnamed shops are found by the name they show.
  const found = shops.filter(({ name, city }) => `${name || 'Shop'} ${city}`.toLowerCase().includes(words));
  // Counts all shops, not the found ones, so the field stays while typing narrows the list. With 6
  // shops the field takes the focus; with 5 there is no field and a row takes it.
  const isSearched = shops.length >= SEARCHED_FROM;
  // While searching, no row gets the focus: the user is typing.
  const leader = isSearched ? null : (shops.find(({ id }) => id === shopId) ?? shops[0]);
  // Read from the classes of the root at each draw, so a change of layout shows only after the
  // next redraw.
  const look = frame.root.matches('.qlmr-sh--narrow, .qlmr-sh--stack') ? 'sheet' : 'panel';
  const search = searchField({
    name: 'store-hub-shops',
    label: 'Search shops',
    value: switcher.search,
    on: attributes({ 'data-sh-sw-q': true }),
    control: { placeholder: 'Search shops', autofocus: true },
  });
  return dialog(
    {
      label: 'Switch shop',
      on: attributes({ 'data-sh-sw-close': true }),
      isNarrow: true,
      className: `qlmr-sh-sw qlmr-sh-sw--${look}`,
    },
    html`
      <h2 class="qlmr-sh-sw__title">Your shops</h2>
      ${isSearched && search}
      <div class="qlmr-sh-sw__list" role="listbox" aria-label="Your shops" data-sh-sw-list>
        ${found.map((shop) => drawRow(shop, shop.id === shopId, shop === leader))}
        ${found.length === 0 && html`<p class="qlmr-sh-mut">No shops match.</p>`}
      </div>`,
  );
}

function drawRow(shop: Row, isCurrent: boolean, hasFocus: boolean): Markup {
  const { id, name, city, role, screens } = shop;
  const own = attributes({
    'data-sh-sw-pick': id,
    'data-key': id,
    'aria-selected': String(isCurrent),
    autofocus: hasFocus,
  });
  return html`
    <button type="button" role="option" class="qlmr-sh-sw__row${isCurrent && ' on'}"${own}>
      ${shopLogo(shop)}
      <span class="qlmr-sh-shop__text">
        <span class="qlmr-sh-shop__name">${name || 'Shop'}</span>
        <span class="qlmr-sh-mut">${[roleLabel(role), city].filter(Boolean).join(' · ')}</span>
        ${drawScreens(screens)}
      </span>
      ${isCurrent && icon('check')}
    </button>`;
}

/**
 * Draws nothing if a count is unknown, and nothing for a shop without screens: 0 offline of 0 must
 * not read "All screens online". With 2 offline of 5, the warning wins.
 */
function drawScreens({ total, offline }: Row['screens']): Markup | false {
  if (total === null || offline === null) return false;
  if (offline > 0) {
    return html`<span class="qlmr-sh-sw__warn">${offline} of ${countText(total, 'screen')} offline</span>`;
  }
  return total > 0 && html`<span class="qlmr-sh-mut">All screens online</span>`;
}

export function toggleSwitcher(hub: StoreHubShell): void {
  if (hub.switcher) {
    closeSwitcher(hub);
    return;
  }
  // A new object for each opening, so an earlier search text doesn't come back.
  hub.switcher = canSwitch(hub) ? { search: '' } : null;
  hub.frame.redraw();
}

/** Returns the focus to the button that opened the switcher. */
function closeSwitcher(hub: StoreHubShell): void {
  // The order matters: the redraw needs the cleared state to remove the dialog, and the button is
  // looked up only afterwards, so that the focus goes to the element now in the document.
  hub.switcher = null;
  hub.frame.redraw();
  hub.frame.root.querySelector<HTMLElement>('[data-sh-switch]')?.focus();
}

export function pickShop(hub: StoreHubShell, id: string): void {
  closeSwitcher(hub);
  // The dialog is closed by now in any case. Picking the current shop, or an id that `routeId`
  // rejects, does no more than that.
  if (!routeId(id) || id === hub.shopId) return;
  // The switch is handed over as a callback, so it waits until `leavePage` lets the viewer go.
  leavePage(hub, () => void switchShop(hub, id));
}

/** Arrow keys move between the search field and its results. Enter in the search field selects the first result. */
export function steerSwitcher(event: KeyboardEvent, list: ParentNode): void {
  const isInSearch = event.target instanceof HTMLInputElement;
  const step = event.key === 'ArrowDown' ? 1 : event.key === 'ArrowUp' ? -1 : 0;
  // Other keys return before `preventDefault`, so typing still works and Enter on a row keeps its
  // normal click.
  if (step === 0 && !(isInSearch && event.key === 'Enter')) return;
  event.preventDefault();
  // Matches come in document order, so the search field, if there is one, is stop 0 and the rows
  // follow. `list` must therefore contain both.
  const stops = [...list.querySelectorAll<HTMLElement>('[data-sh-sw-q], [data-sh-sw-pick]')];
  // This is -1 if none of them has the focus; either arrow then leads to the first stop. On the
  // last of 4 stops, ArrowDown gives 4, which is clamped to 3, so the focus stays and doesn't wrap
  // around.
  const focused = stops.findIndex((stop) => stop.contains(document.activeElement));
  if (step === 0) list.querySelector<HTMLElement>('[data-sh-sw-pick]')?.click();
  else stops[clamp(focused + step, 0, stops.length - 1)]?.focus();
}
