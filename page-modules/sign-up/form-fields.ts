/*
 * Reads the values out of the form's inputs and writes errors back to the matching lines. Both
 * directions find their elements by data attributes, and a missing input reads as empty text.
 */
import { type FormCheck, type FormField, type FormValues, SIGNUP_FIELDS } from './form-check';
import { showMessage } from './message-line';

type InputName = FormField | 'birthYear' | 'birthMonth' | 'birthDay';

/**
 * Passwords aren't trimmed, because spaces belong to them. The date is "" until all three parts
 * are chosen; 2000, 2 and 9 then give "2000-02-09".
 */
export function readForm(form: HTMLElement): FormValues {
  const text = (name: InputName) =>
    form.querySelector<HTMLInputElement | HTMLSelectElement>(`[data-su-input="${name}"]`)?.value ?? '';
  const [year, month, day] = [text('birthYear'), text('birthMonth'), text('birthDay')];
  return {
    username: text('username').trim(),
    email: text('email').trim(),
    password: text('password'),
    confirmPassword: text('confirmPassword'),
    birthDate: year && month && day && `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`,
    postalCode: text('postalCode'),
    acceptedTos: form.querySelector('[data-su-input="acceptedTos"]:checked') !== null,
  };
}

/** The input of a field. The date of birth has three; this returns the first. */
export function inputOf(form: HTMLElement, field: FormField): HTMLElement | null {
  return form.querySelector<HTMLElement>(`[data-su-field="${field}"] [data-su-input]`);
}

export function showFieldErrors(
  form: HTMLElement,
  errors: FormCheck['errors'],
  isShown: (field: FormField) => boolean,
): void {
  // Goes through all fields, not just the failing ones, so that a corrected field loses its
  // message and its `aria-invalid` mark. For the date, only the first select is marked.
  for (const field of SIGNUP_FIELDS) {
    const message = isShown(field) ? errors[field] : null;
    showMessage(form.querySelector<HTMLElement>(`[data-su-err="${field}"]`), message);
    const input = inputOf(form, field);
    if (message) input?.setAttribute('aria-invalid', 'true');
    else input?.removeAttribute('aria-invalid');
  }
}
