/** Elements that can take the focus when the focused control inside them was removed. */
const PLACES =
  'li, article, section, form, dialog, .qlmr-panel, [role="group"], [role="dialog"], [role="tabpanel"], [data-page-root]';

/** Elements that have taken the focus this way and still have it. */
const holders = new WeakSet<Element>();

/**
 * Focuses the first possible element after a disabled button has lost the focus, unless the user has moved it
 * meanwhile.
 */
export function regainFocus(...heirs: (Element | null)[]): void {
  for (const heir of heirs) giveFocus(heir);
}

function giveFocus(heir: Element | null, options?: FocusOptions): void {
  if (heir instanceof HTMLElement && isLost(heir)) heir.focus(options);
}

function isLost(heir: Element | null = null): boolean {
  const { activeElement, body } = document;
  if (!(activeElement instanceof HTMLElement) || activeElement === body) return true;
  // A click on a disabled button focuses an ancestor instead. That counts as lost, too.
  return holders.has(activeElement) || (activeElement.tabIndex < 0 && activeElement.contains(heir));
}

/** The ancestors of the focused control that match `PLACES`, innermost first. */
function placesAround(focused: Element | null, root: HTMLElement): HTMLElement[] {
  const places: HTMLElement[] = [];
  // A heading that was only focused to be read out isn't a place to return to.
  const isUsed = focused instanceof HTMLElement && (focused.tabIndex >= 0 || holders.has(focused));
  let place = isUsed && root.contains(focused) ? focused.parentElement?.closest<HTMLElement>(PLACES) : null;
  for (; place && root.contains(place); place = place.parentElement?.closest<HTMLElement>(PLACES)) {
    places.push(place);
  }
  return places;
}

/**
 * Remembers where the focus is. If the focused control is then removed, the returned function focuses its nearest
 * remaining ancestor: keyboard users continue from there instead of from the top, and Enter doesn't trigger another
 * control.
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
 * Remembers the focus before a button's handler runs. The returned function restores it. If the button was removed, it
 * focuses the result message of the section, or else an element nearby.
 */
export function focusKeeper(root: HTMLElement, button: HTMLElement | null): () => void {
  const focused = document.activeElement;
  const keepPlace = placeKeeper(root);
  const place = button?.closest('section');
  return () => {
    // Don't scroll back to the button: the result message may be elsewhere and was just scrolled into view.
    for (const heir of [focused, button]) giveFocus(heir, { preventScroll: true });
    const said = isLost() && place?.querySelector('.qlmr-form-message');
    if (said instanceof HTMLElement) said.focus({ preventScroll: true });
    keepPlace();
  };
}
