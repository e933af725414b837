/** Whatever players do to scroll, which no script does. */
const BY_HAND = ['wheel', 'touchmove', 'pointerdown', 'keydown'] as const;

/** Hears when somebody begins to scroll there by themselves, or does anything else there. */
export function onScrollByHand(area: HTMLElement | Window, listener: () => void): () => void {
  const options = { capture: true, passive: true };
  for (const type of BY_HAND) area.addEventListener(type, listener, options);
  return () => {
    for (const type of BY_HAND) area.removeEventListener(type, listener, options);
  };
}
