import { act } from 'react';

/** Presses a key where the focus is. Answers whether the page let the browser act on it as well. */
export function pressKey(key: string, modifiers?: KeyboardEventInit): boolean {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...modifiers });
  act(() => {
    (document.activeElement ?? document.body).dispatchEvent(event);
  });
  return !event.defaultPrevented;
}
