import { useEffect, useEffectEvent } from 'react';

/** What is open above the page, the latest last. */
const layers: object[] = [];

/** Calls `dismiss` on Escape while `active`. Only what opened last answers, so a menu in a dialog closes alone. */
export function useEscape(active: boolean, dismiss: () => void): void {
  const onEscape = useEffectEvent(dismiss);
  useEffect(() => {
    if (!active) return;
    const layer = {};
    layers.push(layer);
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.defaultPrevented || layers.at(-1) !== layer) return;
      event.preventDefault();
      onEscape();
    };
    document.addEventListener('keydown', onKeyDown);
    return () => {
      layers.splice(layers.indexOf(layer), 1);
      document.removeEventListener('keydown', onKeyDown);
    };
  }, [active]);
}
