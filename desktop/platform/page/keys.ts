import { tell } from './link';

/** Shortcuts with which the browser would open windows, tabs, its help or its own tools. */
const BROWSER_KEYS = ['Ctrl+N', 'Ctrl+Shift+N', 'Ctrl+T', 'Ctrl+U', 'Ctrl+W', 'F1', 'F12'];

function nameOf({ ctrlKey, metaKey, shiftKey, key }: KeyboardEvent): string {
  // Autofill fires `keydown` events without a `key`.
  return `${ctrlKey || metaKey ? 'Ctrl+' : ''}${shiftKey ? 'Shift+' : ''}${key?.toUpperCase()}`;
}

export function keepBrowserKeys(): void {
  const takeKey = (event: KeyboardEvent) => {
    const key = nameOf(event);
    if (!BROWSER_KEYS.includes(key)) return;
    event.preventDefault();
    tell('pressed', key);
  };
  addEventListener('keydown', takeKey, { capture: true });
}
