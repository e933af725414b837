import { isCheckable } from './field-values';
import { ownElements } from './page-root';

/**
 * What a field shows belongs to whoever entered it. A drawing changes it when it draws another value than before and
 * nothing was entered since, or when the module hears of what is entered and so knows better. Answers what is left
 * to do once the element itself has been patched.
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

/** The chosen option may be gone from the list. */
function canShow(field: HTMLElement, value: string): boolean {
  return !(field instanceof HTMLSelectElement) || [...field.options].some((option) => option.value === value);
}

/** Files can be chosen by the user alone, and nothing that is drawn changes them. */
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
 * A choice that the module hears of is its to make: one that it refused, or that the service didn't take, goes back.
 * While that is being settled, the user's own shows.
 */
export function showDrawnChoices(root: HTMLElement): void {
  const resting = ownElements<HTMLInputElement>(root, '[type="radio"][aria-disabled="true"]');
  const settling = new Set(resting.map(({ name }) => name));
  for (const field of ownElements(root, '[data-change]:not([aria-disabled="true"])')) {
    if (field instanceof HTMLSelectElement) showDrawnOption(field);
    // To check one radio button is to take back another.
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
