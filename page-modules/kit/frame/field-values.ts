export type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

/** Reads the fields of a form, or of any other element, by name. */
export interface FieldValues {
  /** "" if there is no such field. */
  text(name: string): string;
  isChecked(name: string): boolean;
  file(name: string): File | null;
}

export function fieldValues(container: Element): FieldValues {
  const fieldOf = (name: string) =>
    fieldsIn(container).find((field) => field.name === name && !isUnchosen(field));
  return {
    text: (name) => fieldOf(name)?.value ?? '',
    isChecked(name) {
      const field = fieldOf(name);
      return field instanceof HTMLInputElement && field.checked;
    },
    file(name) {
      const field = fieldOf(name);
      return (field instanceof HTMLInputElement && field.files?.[0]) || null;
    },
  };
}

export function fieldsIn(container: Element): Field[] {
  return [...container.querySelectorAll<Field>('input, select, textarea')];
}

/** The radio buttons of a group share a name, so skip those that aren't checked. */
function isUnchosen(field: Field): boolean {
  return field instanceof HTMLInputElement && field.type === 'radio' && !field.checked;
}

export function isCheckable(field: Element): field is HTMLInputElement {
  return field instanceof HTMLInputElement && (field.type === 'checkbox' || field.type === 'radio');
}
