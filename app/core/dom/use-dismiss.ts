import { type RefObject, useEffect, useRef } from 'react';

/**
 * Calls `dismiss` on Escape and on a press outside the element while `active`. Only the layer opened last
 * answers Escape, so that a menu inside a dialog closes alone.
 */
export function useDismiss(
  element: RefObject<HTMLElement | null>,
  active: boolean,
  dismiss: () => void,
): void {
  const latest = useRef(dismiss);
  latest.current = dismiss;

  useEffect(() => {
    if (!active) return;
    const layer = { dismiss: () => latest.current() };
    layers.push(layer);
    const onPress = (event: PointerEvent) => {
      const inside = event.target instanceof Node && element.current?.contains(event.target);
      if (!inside && layers.at(-1) === layer) layer.dismiss();
    };
    document.addEventListener('pointerdown', onPress, true);
    return () => {
      layers.splice(layers.indexOf(layer), 1);
      document.removeEventListener('pointerdown', onPress, true);
    };
  }, [active, element]);
}

const layers: { dismiss(): void }[] = [];

document.addEventListener('keydown', (event) => {
  const top = layers.at(-1);
  if (event.key !== 'Escape' || event.defaultPrevented || !top) return;
  event.preventDefault();
  top.dismiss();
});
