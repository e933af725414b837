/** Returns the first matching element, or fails the test. */
export function findIn<Found extends Element = HTMLElement>(root: ParentNode, selector: string): Found {
  const found = root.querySelector<Found>(selector);
  if (!found) throw new Error(`There is no ${selector}`);
  return found;
}

/** Sets the value of a field and fires "input", or "change" if that is passed. */
export function enterIn(
  root: ParentNode,
  selector: string,
  value: string,
  event: 'input' | 'change' = 'input',
): void {
  const field = findIn<HTMLInputElement>(root, selector);
  field.value = value;
  field.dispatchEvent(new Event(event, { bubbles: true }));
}

/** Chooses files in a file input. */
export function chooseFilesIn(root: ParentNode, selector: string, ...files: object[]): void {
  const field = findIn(root, selector);
  Object.defineProperty(field, 'files', { value: files, configurable: true });
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

/** Submits a form. */
export function sendIn(root: ParentNode, selector: string): void {
  findIn(root, selector).dispatchEvent(new SubmitEvent('submit', { bubbles: true, cancelable: true }));
}
