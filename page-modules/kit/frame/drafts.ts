import { type Field, fieldsIn, isCheckable } from './field-values';
import { ownElements } from './page-root';

const FORMS = 'form[data-draft]';

/**
 * Forms with a `data-draft` keep what was entered while something else is shown in their place: the next form of that
 * name begins with it. What was emptied is forgotten.
 */
export class Drafts {
  readonly #entered = new Map<string, ReadonlyMap<string, string | boolean>>();
  #shown = new Set<HTMLFormElement>();

  /** To be called before a redraw, which may take the forms away. */
  keep(root: HTMLElement): void {
    for (const form of ownElements<HTMLFormElement>(root, FORMS)) {
      const entered = new Map<string, string | boolean>();
      for (const field of fieldsIn(form)) {
        const value = enteredIn(field);
        if (field.name && value !== null) entered.set(nameOf(field), value);
      }
      this.#entered.set(form.dataset.draft ?? '', entered);
    }
  }

  /** To be called after a redraw, which may have brought them back. */
  bringBack(root: HTMLElement): void {
    const forms = new Set(ownElements<HTMLFormElement>(root, FORMS));
    for (const form of forms) {
      if (!this.#shown.has(form)) this.#fill(form);
    }
    this.#shown = forms;
  }

  /** Empties a form that was sent, also where it was left meanwhile, and has come back. */
  empty(form: HTMLFormElement): void {
    form.reset();
    const { draft } = form.dataset;
    if (draft === undefined) return;
    this.#entered.delete(draft);
    for (const shown of this.#shown) if (shown.dataset.draft === draft) shown.reset();
  }

  #fill(form: HTMLFormElement): void {
    const entered = this.#entered.get(form.dataset.draft ?? '');
    for (const field of fieldsIn(form)) {
      const value = entered?.get(nameOf(field));
      if (typeof value === 'string') field.value = value;
      else if (value !== undefined && field instanceof HTMLInputElement) field.checked = value;
    }
  }
}

/** Whether something was typed into a form that the module hasn't heard of, and so can't keep. */
export function holdsText(root: HTMLElement, within: Element = root): boolean {
  const forms = ownElements<HTMLFormElement>(root, 'form[data-form]').filter((form) => within.contains(form));
  return forms.some((form) => fieldsIn(form).some(isTyped));
}

function isTyped(field: Field): boolean {
  if (field instanceof HTMLSelectElement || isCheckable(field)) return false;
  const isText = !['search', 'password', 'file'].includes(field.type);
  return isText && !field.closest('[data-input], [data-change]') && field.value !== field.defaultValue;
}

/** Null for a field that still holds what was drawn, and for files, which can't be put back. */
function enteredIn(field: Field): string | boolean | null {
  if (field instanceof HTMLSelectElement) {
    const drawn = [...field.options].find((option) => option.defaultSelected) ?? field.options[0];
    return field.value === drawn?.value ? null : field.value;
  }
  if (isCheckable(field)) return field.checked === field.defaultChecked ? null : field.checked;
  return field.type === 'file' || field.value === field.defaultValue ? null : field.value;
}

/** Radio buttons and lists of check boxes share a name. */
function nameOf(field: Field): string {
  return isCheckable(field) ? `${field.name} ${field.value}` : field.name;
}
