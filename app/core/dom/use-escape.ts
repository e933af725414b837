import { useEffect, useEffectEvent } from 'react';

/** One object for each open menu, dialog or the like; the last one was opened last. */
const layers: object[] = [];

/**
 * Calls `dismiss` on Escape while `active`. Only the hook that became active last reacts, so that a menu in a dialog
 * closes without the dialog.
 */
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
