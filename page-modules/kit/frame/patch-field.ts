import { isCheckable } from './field-values';
import { ownElements } from './page-root';

/**
 * Decides whether a redraw may change the value of a field. It does if the drawn value has changed and either the user
 * hasn't edited the field, or the module has a handler for it and so knows the user's input. Returns a function to call
 * after the element's attributes and children were patched.
 */
export function patchField(live: Element, old: Element, next: Element): (() => void) | undefined {
  if (isCheckable(live)) {
    const [before, after] = [old.hasAttribute('checked'), next.hasAttribute('checked')];
    const takes = before !== after && (live.checked === before || isHeard(live));
    return () => {
      if (takes) live.checked = after;
    };
  }
  if (!isValueField(live) || !isValueField(old) || !isValueField(next)) return undefined;

  const [before, after, entered] = [old.value, next.value, live.value];
  const isTyping = live === document.activeElement && !(live instanceof HTMLSelectElement);
  const takes = before !== after && (entered === before || (isHeard(live) && !isTyping));
  return () => {
    const value = takes || !canShow(live, entered) ? after : entered;
    if (live.value !== value) live.value = value;
  };
}

/** False if the chosen option was removed from the list. */
function canShow(field: HTMLElement, value: string): boolean {
  return !(field instanceof HTMLSelectElement) || [...field.options].some((option) => option.value === value);
}

/** File inputs are left out: scripts can't set their files. */
function isValueField(
  element: Element,
): element is HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement {
  return (
    (element instanceof HTMLInputElement && element.type !== 'file') ||
    element instanceof HTMLTextAreaElement ||
    (element instanceof HTMLSelectElement && !element.multiple)
  );
}

function isHeard(field: Element): boolean {
  return field.matches('[data-input], [data-change], [data-action]');
}

/**
 * Resets the check boxes, radio buttons and lists with a `change` handler to what was drawn, so that a rejected choice
 * doesn't stay visible. While a handler runs, the user's choice shows.
 */
export function showDrawnChoices(root: HTMLElement): void {
  const resting = ownElements<HTMLInputElement>(root, '[type="radio"][aria-disabled="true"]');
  const settling = new Set(resting.map(({ name }) => name));
  for (const field of ownElements(root, '[data-change]:not([aria-disabled="true"])')) {
    if (field instanceof HTMLSelectElement) showDrawnOption(field);
    // Radio buttons of a group change together: skip the whole group while one of them is pending.
    else if (isCheckable(field) && !settling.has(field.name)) field.checked = field.defaultChecked;
  }
}

function showDrawnOption(select: HTMLSelectElement): void {
  const options = [...select.options];
  const index = Math.max(
    options.findIndex((option) => option.hasAttribute('selected')),
    0,
  );
  if (!select.multiple && select.selectedIndex !== index) select.selectedIndex = index;
}
