/** The events that start scrolling by the user. A `scroll` event is also fired when a script scrolls. */
const BY_HAND = ['wheel', 'touchmove', 'pointerdown', 'keydown'] as const;

/**
 * Calls the listener when the user scrolls, clicks or presses a key in the area. Returns the function that removes it.
 */
export function onScrollByHand(area: HTMLElement | Window, listener: () => void): () => void {
  const options = { capture: true, passive: true };
  for (const type of BY_HAND) area.addEventListener(type, listener, options);
  return () => {
    for (const type of BY_HAND) area.removeEventListener(type, listener, options);
  };
}
