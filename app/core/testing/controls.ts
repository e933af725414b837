import { act } from 'react';

/** The first element that matches. Throws if there is none. */
function find(selector: string, accepts: (element: HTMLElement) => boolean, name: string): HTMLElement {
  const found = [...document.querySelectorAll<HTMLElement>(selector)].find(accepts);
  if (!found) throw new Error(`There is no ${name}`);
  return found;
}

/** Clicks the button or link with this text or accessible name. */
export async function press(label: string): Promise<void> {
  const isIt = (button: HTMLElement) =>
    button.textContent?.trim() === label || button.getAttribute('aria-label') === label;
  const button = find('button, a, [role="radio"]', isIt, `button "${label}"`);
  await act(async () => button.click());
}

/** Enters a value into the field with this name. */
export async function fill(name: string, value: string): Promise<void> {
  const isIt = (field: HTMLElement) =>
    field.getAttribute('name') === name || field.getAttribute('aria-label') === name;
  const field = find('input, select, textarea', isIt, name);
  await act(async () => {
    // React replaces the element's own setter and ignores values set through it. The setter of the prototype works.
    Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, value);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.dispatchEvent(new Event('change', { bubbles: true }));
  });
}

/** Clicks the submit button of the form. */
export async function submitForm(): Promise<void> {
  const button = find('form [type="submit"]', () => true, 'button that sends a form');
  await act(async () => button.click());
}

/** Presses a key on the focused element. Returns false if the page prevented the default action. */
export function pressKey(key: string, modifiers?: KeyboardEventInit): boolean {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...modifiers });
  act(() => {
    (document.activeElement ?? document.body).dispatchEvent(event);
  });
  return !event.defaultPrevented;
}
