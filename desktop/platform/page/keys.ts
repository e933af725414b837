import { tell } from './link';

/** Keys with which the browser would open its own windows, tabs, help and tools over the application. */
const BROWSER_KEYS = ['Ctrl+N', 'Ctrl+Shift+N', 'Ctrl+T', 'Ctrl+U', 'Ctrl+W', 'F1', 'F12'];

function nameOf({ ctrlKey, metaKey, shiftKey, key }: KeyboardEvent): string {
  // Filling in a form by itself, the browser sends events without a key.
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
