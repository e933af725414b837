/*
 * Connects the markup of shop pages and cards to the host's callbacks. One click listener per
 * container finds the nearest marked control and decides by its `data-sp-*` attribute whether to
 * run an action, open a photo or open an event or shop. Options are looked up when an event
 * occurs, so the listeners keep working after the options or the markup inside the container have
 * been replaced. Callbacks that the host leaves out are skipped.
 */
import { library } from '#modules/kit/frame/libraries';
import { sendCode, verifyCode } from '#modules/shop-page/page/claim';
import { cancelReport, changeReason, openReport, sendReport } from '#modules/shop-page/page/report';
import type { ShopPageOptions } from './options';

/** Container → its current options. The listeners are added only once. */
const bound = new WeakMap<HTMLElement, ShopPageOptions>();

type Act = (options: ShopPageOptions, control: HTMLElement, container: HTMLElement) => void;

/**
 * The keys are the `data-sp-act` values written by the markup builders, so a new action button
 * needs an entry here. An unknown action does nothing.
 */
const ACTIONS: Readonly<Record<string, Act>> = {
  signin: (options) => options.requireSignIn?.(),
  // In a list each follow button carries its own shop id; the id from the options serves only
  // controls without one.
  follow: (options, { dataset }) => options.onFollow?.(dataset.spShopId || options.shopId),
  copy: (options) => options.onCopyLink?.(options.shopId),
  'see-all-events': (options) => options.onSeeAllEvents?.(),
  'create-event': (options) => options.onCreateEvent?.(),
  'claim-send': (options, _, container) => void sendCode(container, options),
  'claim-verify': (options, _, container) => void verifyCode(container, options),
  'report-open': (options, _, container) => openReport(container, options),
  'report-cancel': (options, _, container) => cancelReport(container, options),
  'report-send': (options, _, container) => void sendReport(container, options),
  'clear-filters': (options) => options.onClearFilters?.(),
  'submit-shop': (options) => options.onSubmitShop?.(),
};

/** Adds the behaviour of a shop page or card. Calling it again for the same container only replaces the options. */
export function bind(container: HTMLElement, options: ShopPageOptions): void {
  const isNew = !bound.has(container);
  bound.set(container, options);
  if (isNew) {
    container.addEventListener('click', (event) => press(container, event));
    container.addEventListener('change', ({ target }) => {
      const isReason = target instanceof HTMLElement && 'spReportReason' in target.dataset;
      if (isReason) changeReason(container, bound.get(container) ?? {});
    });
    // `error` events of images don't bubble, so the container can only notice them in the capture
    // phase.
    container.addEventListener('error', hideBroken, true);
  }
  // Runs at every call, not just the first, because redrawn markup contains new logo tiles without
  // a background.
  hydrate(container);
}

/** Sets the background of the shops' logos. */
export function hydrate(container: HTMLElement): void {
  // Without the host's `fallbackGradient` the inline background is emptied and the style sheet
  // decides.
  for (const tile of container.querySelectorAll<HTMLElement>('[data-sp-art]')) {
    tile.style.background = library('shops').fallbackGradient?.(tile.dataset.spArt) ?? '';
  }
}

function press(container: HTMLElement, event: MouseEvent): void {
  const options = bound.get(container) ?? {};
  const control =
    event.target instanceof Element &&
    event.target.closest<HTMLElement>('[data-sp-act], [data-sp-event], [data-sp-open], [data-sp-photo]');
  // `closest` also looks at ancestors outside the container. Without this check, a marked element
  // around the container could be taken for one of its controls.
  if (!control || control === container || !container.contains(control)) return;

  const { spAct, spEvent, spOpen, spPhoto } = control.dataset;
  // Matters only for events and shops, which are links; actions and photos respond with modifier
  // keys too.
  const isPlain = event.button === 0 && !(event.metaKey || event.ctrlKey || event.shiftKey || event.altKey);
  if (spAct !== undefined) {
    ACTIONS[spAct]?.(options, control, container);
  } else if (spPhoto !== undefined) {
    // Collects the photos of the whole container in document order, so the number in
    // `data-sp-photo` has to count in the same order. A value that isn't a number becomes 0.
    const photos = [...container.querySelectorAll<HTMLImageElement>('[data-sp-photo] img')];
    const sources = photos.map(({ src }) => src);
    options.onOpenPhoto?.(Number.parseInt(spPhoto, 10) || 0, sources);
  } else if (isPlain) {
    // With a modifier key, let the browser open the link in a new tab or window.
    if (spEvent !== undefined) options.onOpenEvent?.(spEvent, event);
    else if (spOpen !== undefined) options.onOpenShop?.(spOpen, event);
  }
}

/**
 * Hiding the broken picture uncovers the initials and the background of the tile that `artTile`
 * drew beneath it.
 */
function hideBroken({ target }: Event): void {
  if (target instanceof HTMLElement && target.matches('.sp-img')) target.hidden = true;
}
