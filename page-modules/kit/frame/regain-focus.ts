/** Parts of a page that can hold the focus themselves when what had it there has gone. */
const PLACES =
  'li, article, section, form, dialog, .qlmr-panel, [role="group"], [role="dialog"], [role="tabpanel"], [data-page-root]';

/** Those that hold it, until somebody goes on from there. */
const holders = new WeakSet<Element>();

/** Gives the focus, lost while a button was disabled, to the first that can have it, unless the user has moved on. */
export function regainFocus(...heirs: (Element | null)[]): void {
  for (const heir of heirs) giveFocus(heir);
}

function giveFocus(heir: Element | null, options?: FocusOptions): void {
  if (heir instanceof HTMLElement && isLost(heir)) heir.focus(options);
}

function isLost(heir: Element | null = null): boolean {
  const { activeElement, body } = document;
  if (!(activeElement instanceof HTMLElement) || activeElement === body) return true;
  // The second click on a button that is disabled by then gives it to whatever both stand in.
  return holders.has(activeElement) || (activeElement.tabIndex < 0 && activeElement.contains(heir));
}

/** The parts of a module around a control that has the focus, the innermost first. */
function placesAround(focused: Element | null, root: HTMLElement): HTMLElement[] {
  const places: HTMLElement[] = [];
  // What has it only to be read out, as a heading, isn't where somebody is at work.
  const isUsed = focused instanceof HTMLElement && (focused.tabIndex >= 0 || holders.has(focused));
  let place = isUsed && root.contains(focused) ? focused.parentElement?.closest<HTMLElement>(PLACES) : null;
  for (; place && root.contains(place); place = place.parentElement?.closest<HTMLElement>(PLACES)) {
    places.push(place);
  }
  return places;
}

/**
 * Remembers where the focus is. When that has gone, the part of the page where it was takes the focus: whoever uses keys
 * goes on there instead of at the beginning, and Enter does nothing that nobody meant.
 */
export function placeKeeper(root: HTMLElement): () => void {
  const places = placesAround(document.activeElement, root);
  return () => {
    const place = places.find(({ isConnected }) => isConnected);
    if (!place || document.activeElement !== document.body) return;
    const isFocusable = place.hasAttribute('tabindex');
    if (!isFocusable) place.tabIndex = -1;
    holders.add(place);
    const release = () => {
      holders.delete(place);
      if (!isFocusable) place.removeAttribute('tabindex');
    };
    place.addEventListener('blur', release, { once: true });
    place.focus({ preventScroll: true });
  };
}

/**
 * Remembers where the focus is before a button does something. Afterwards it returns there, or, when the button has gone
 * with what it did, goes on to what is said of that, or else stays near.
 */
export function focusKeeper(root: HTMLElement, button: HTMLElement | null): () => void {
  const focused = document.activeElement;
  const keepPlace = placeKeeper(root);
  const place = button?.closest('section');
  return () => {
    // What came of it has been brought into view, and may be far from the button.
    for (const heir of [focused, button]) giveFocus(heir, { preventScroll: true });
    const said = isLost() && place?.querySelector('.qlmr-form-message');
    if (said instanceof HTMLElement) said.focus({ preventScroll: true });
    keepPlace();
  };
}
