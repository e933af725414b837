import { settled } from '#modules/kit/frame/testing/fake-host';

type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

function fieldOf(root: Element, label: string): Field {
  const labels = [...root.querySelectorAll('label')];
  const found = labels.find((one) => one.textContent?.trim().startsWith(label));
  const field =
    found?.querySelector<Field>('input') ??
    root.querySelector<Field>(found ? `#${found.htmlFor}` : `[aria-label="${label}"]`);
  if (!field) throw new Error(`No field with the label ${label}`);
  return field;
}

/** Types into the field with this label (or selects an option by its value), and sends `input` and `change`. */
export async function enter(root: Element, label: string, value: string): Promise<void> {
  const field = fieldOf(root, label);
  field.value = value;
  for (const type of ['input', 'change']) field.dispatchEvent(new Event(type, { bubbles: true }));
  await settled();
}

/** Clicks an option of a choice, a switch or a check box. */
export async function choose(root: Element, label: string): Promise<void> {
  const options = [...root.querySelectorAll<HTMLElement>('.qlmr-tn-choice__option')];
  (options.find(({ textContent }) => textContent?.trim().startsWith(label)) ?? fieldOf(root, label)).click();
  await settled();
}
