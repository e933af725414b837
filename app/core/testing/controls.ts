import { act } from 'react';

/** The one element that matches, whose absence ends the test. */
function find(selector: string, accepts: (element: HTMLElement) => boolean, name: string): HTMLElement {
  const found = [...document.querySelectorAll<HTMLElement>(selector)].find(accepts);
  if (!found) throw new Error(`There is no ${name}`);
  return found;
}

/** Presses the button with this text or name, and waits for what follows. */
export async function press(label: string): Promise<void> {
  const isIt = (button: HTMLElement) =>
    button.textContent?.trim() === label || button.getAttribute('aria-label') === label;
  const button = find('button, a, [role="radio"]', isIt, `button "${label}"`);
  await act(async () => button.click());
}

/** Types into the field of this name, as far as the page can tell. */
export async function fill(name: string, value: string): Promise<void> {
  const isIt = (field: HTMLElement) =>
    field.getAttribute('name') === name || field.getAttribute('aria-label') === name;
  const field = find('input, select, textarea', isIt, name);
  await act(async () => {
    // Past React's own setter, so that it takes the value for the player's.
    Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, value);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.dispatchEvent(new Event('change', { bubbles: true }));
  });
}

/** Sends the form, whatever its button says. */
export async function submitForm(): Promise<void> {
  const button = find('form [type="submit"]', () => true, 'button that sends a form');
  await act(async () => button.click());
}

/** Presses a key where the focus is. Answers whether the page let the browser act on it as well. */
export function pressKey(key: string, modifiers?: KeyboardEventInit): boolean {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...modifiers });
  act(() => {
    (document.activeElement ?? document.body).dispatchEvent(event);
  });
  return !event.defaultPrevented;
}
