import { type Field, fieldsIn, isCheckable } from './field-values';
import { ownElements } from './page-root';

const FORMS = 'form[data-draft]';

/**
 * Keeps the input of forms with a `data-draft` name while they are not in the page. The next form with the same name is
 * filled with it.
 */
export class Drafts {
  readonly #entered = new Map<string, ReadonlyMap<string, string | boolean>>();
  #shown = new Set<HTMLFormElement>();

  /** Call before each redraw, which may remove forms. */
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

  /** Call after each redraw, which may have added forms. */
  bringBack(root: HTMLElement): void {
    const forms = new Set(ownElements<HTMLFormElement>(root, FORMS));
    for (const form of forms) {
      if (!this.#shown.has(form)) this.#fill(form);
    }
    this.#shown = forms;
  }

  /** Resets a form after it was sent, and the form that has replaced it in the page meanwhile, if any. */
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

/**
 * Whether a text field without a handler of its own holds unsaved text. Fields with `data-input` or `data-change` don't
 * count: their handlers store the value.
 */
export function holdsText(root: HTMLElement, within: Element = root): boolean {
  const forms = ownElements<HTMLFormElement>(root, 'form[data-form]').filter((form) => within.contains(form));
  return forms.some((form) => fieldsIn(form).some(isTyped));
}

function isTyped(field: Field): boolean {
  if (field instanceof HTMLSelectElement || isCheckable(field)) return false;
  const isText = !['search', 'password', 'file'].includes(field.type);
  return isText && !field.closest('[data-input], [data-change]') && field.value !== field.defaultValue;
}

/** Null for an unchanged field, and for files, which scripts can't restore. */
function enteredIn(field: Field): string | boolean | null {
  if (field instanceof HTMLSelectElement) {
    const drawn = [...field.options].find((option) => option.defaultSelected) ?? field.options[0];
    return field.value === drawn?.value ? null : field.value;
  }
  if (isCheckable(field)) return field.checked === field.defaultChecked ? null : field.checked;
  return field.type === 'file' || field.value === field.defaultValue ? null : field.value;
}

/** Radio buttons and check boxes of a group share a name, so add the value. */
function nameOf(field: Field): string {
  return isCheckable(field) ? `${field.name} ${field.value}` : field.name;
}
