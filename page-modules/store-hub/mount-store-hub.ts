/*
 * Builds the hub's shared state, connects it to the host page and takes it down again.
 * `openStoreHub` creates one `hub` object that drawing, loading and moving all read and change,
 * draws the loading state, and then starts loading the shops. Clicks are handled at the root and
 * matched by attribute, so redrawn elements need no listeners of their own. Other modules can add
 * pages by id, and the host gets only functions to move and to unmount.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { isRecord, recordOf } from '#shared/lib/records';
import { routeId, storeHubParams } from '#shared/links/store-hub-routes';
import { drawStoreHub } from './draw-store-hub';
import { setAssetOrigin } from './kit/asset-urls';
import { storeHubKit } from './kit/store-hub-kit';
import { followRoom } from './layout';
import { loadStoreHub, refreshShop } from './load-store-hub';
import { changeParams, goTo } from './moves';
import { closePage, storeHubPages } from './open-page';
import { PUBLISHED_PAGES, pageFor, pageRow } from './pages/page-table';
import { StoreHubCache } from './store-cache';
import { hostServices, type StoreHubMountOptions, storeListener } from './store-host';
import type { RegisteredPage, StoreHubShell } from './store-hub';
import { pickShop, steerSwitcher, toggleSwitcher } from './switcher';
import './store-hub.css';

/** Opens the store hub in an element of the host page. */
export function openStoreHub(container: HTMLElement, options?: StoreHubMountOptions | null): StoreHubShell {
  const given = recordOf(options);
  const services = hostServices(given);
  setAssetOrigin(given.assetOrigin);
  const root = document.createElement('div');
  root.className = `qlmr-sh qlmr-sh--${services.surface}`;
  // Whatever the container held before is removed.
  container.replaceChildren(root);

  // The functions below refer to `hub` itself, which works because they are called only after it
  // has been assigned.
  const hub: StoreHubShell = {
    services,
    listener: storeListener(given),
    frame: new PageFrame(root),
    go: (page, params) => goTo(hub, page, params),
    setParams: (params) => changeParams(hub, params),
    refreshShop: () => refreshShop(hub),
    view: 'loading',
    failedStatus: 0,
    shops: [],
    pending: [],
    shopId: routeId(given.shopId),
    shop: null,
    sentShop: {},
    page: pageFor(given.page),
    askedPage: given.page,
    params: storeHubParams(recordOf(given.params)),
    cache: new StoreHubCache(services.api),
    open: null,
    switcher: null,
    toast: null,
  };
  // Runs before the first draw, so the hub is drawn with the layout class for its width already
  // set.
  followRoom(hub);
  listen(hub);
  // Paired with the release in `closeStoreHub`; each opened hub must release the fonts once.
  attempt(library('storeHubFonts').acquire);
  hub.frame.show(hub, {
    draw: () => drawStoreHub(hub),
    events: [],
    // The host hears of a draw only when a shop is shown, and gets the record as the server sent
    // it.
    afterDraw: () => hub.view === 'ready' && hub.shop && hub.listener.shopDrawn(hub.sentShop),
  });
  // Not awaited: the caller gets the hub while it is still loading.
  void loadStoreHub(hub);
  return hub;
}

export function closeStoreHub(hub: StoreHubShell): void {
  // Makes a second call harmless, which would otherwise release the fonts twice.
  if (!hub.frame.isOpen) return;
  // The page is closed first, while the hub's frame is still open and its element is in place.
  closePage(hub);
  hub.frame.close();
  attempt(library('storeHubFonts').release);
  hub.frame.root.remove();
}

/**
 * Clicks on elements with these attributes, anywhere in the hub. They have attributes of their own because
 * `data-action` belongs to the pages.
 */
const MARKED: Readonly<Record<string, (hub: StoreHubShell, value: string) => unknown>> = {
  'data-sh-nav': (hub, page) => hub.go(pageFor(page)),
  'data-sh-retry': (hub) => loadStoreHub(hub),
  'data-sh-switch': toggleSwitcher,
  'data-sh-sw-close': toggleSwitcher,
  'data-sh-sw-pick': pickShop,
};

function listen(hub: StoreHubShell): void {
  const { root, listeners } = hub.frame;
  listeners.on(root, 'click', (event) => {
    // With a modifier key the click is left to the browser, for instance to open a link in a new
    // tab.
    const hasOtherPlans = event.metaKey || event.ctrlKey || event.shiftKey || event.altKey;
    if (event.defaultPrevented || event.button !== 0 || hasOtherPlans) return;
    for (const [mark, act] of Object.entries(MARKED)) {
      // `closest` also finds the marked element when the click hits an icon or text inside it. If
      // several marks apply, the first in `MARKED` wins, and no other one acts.
      const element = event.target instanceof Element && event.target.closest(`[${mark}]`);
      if (!element) continue;
      // Comes before the check for double clicks, so that the second click doesn't follow a link
      // either.
      event.preventDefault();
      // Ignore the second click of a double click.
      if (event.detail < 2) act(hub, element.getAttribute(mark) ?? '');
      return;
    }
  });
  listeners.delegate(root, 'input', '[data-sh-sw-q]', (field) => {
    if (!hub.switcher || !(field instanceof HTMLInputElement)) return;
    // The text is kept in the hub's state, from which the redraw takes the search.
    hub.switcher.search = field.value;
    hub.frame.redraw();
  });
  listeners.delegate(root, 'keydown', '.qlmr-sh-sw', (dialog, event) => steerSwitcher(event, dialog));
  // Remove logos that fail to load, so that the initials behind them show.
  listeners.on(
    root,
    'error',
    ({ target }) => {
      // Error events of images don't bubble, so the listener has to capture them on their way
      // down, hence the `true` below.
      if (target instanceof HTMLElement && target.className === 'qlmr-sh-logo__img') target.remove();
    },
    true,
  );
}

/**
 * Registers a page of another module, replacing ours if it has the same id. Returns false if the hub has no page with
 * that id.
 */
function registerPage(page: RegisteredPage): boolean {
  // Callers may be plain scripts, so the value is checked despite its type.
  if (!isRecord(page) || !pageRow(page.id)) return false;
  storeHubPages()[page.id] = page;
  return true;
}

function mount(container: HTMLElement, options?: StoreHubMountOptions | null) {
  const hub = openStoreHub(container, options);
  return {
    /** Opens a page, like a link within the hub. */
    go: hub.go,
    unmount: () => closeStoreHub(hub),
  };
}

export const storeHub = { mount, registerPage, kit: storeHubKit, PAGES: PUBLISHED_PAGES };
