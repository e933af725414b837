/*
 * Checks the entered values without touching the DOM, and returns the error texts, the first
 * failing field and the postal code to send. The rules come from the host's libraries, which are
 * looked up at each check; a few built-in ones apply if they are missing.
 */
import { library } from '#modules/kit/frame/libraries';

/** The order in which the first invalid field is focused. */
export const SIGNUP_FIELDS = [
  'username',
  'email',
  'password',
  'confirmPassword',
  'birthDate',
  'postalCode',
  'acceptedTos',
] as const;

export type FormField = (typeof SIGNUP_FIELDS)[number];

export interface FormValues extends Record<Exclude<FormField, 'acceptedTos'>, string> {
  acceptedTos: boolean;
}

export interface FormCheck {
  /**
   * A missing key and null both mean that the field has no error.
   */
  errors: Partial<Record<FormField, string | null>>;
  firstFailing: FormField | undefined;
  /** Normalized for the service; "" if omitted. */
  postalCode: string;
}

export function checkForm(values: FormValues): FormCheck {
  const postal = checkPostalCode(values.postalCode);
  const errors = { ...accountErrors(values), postalCode: postal.ok ? null : postal.error };
  return {
    errors,
    firstFailing: SIGNUP_FIELDS.find((field) => errors[field]),
    postalCode: (postal.ok && postal.value) || '',
  };
}

/**
 * `validateSignup` isn't given the repeated password or the date of birth, so these have checks of
 * their own; each counts as valid if the library lacks its function.
 */
function accountErrors(values: FormValues): FormCheck['errors'] {
  const { validateSignup, validatePasswordConfirm, validateBirthDate } = library('signupCore');
  if (validateSignup) {
    const { confirmPassword, birthDate, username, email, password, acceptedTos } = values;
    return {
      ...validateSignup({ username, email, password, acceptedTos }).errors,
      confirmPassword: validatePasswordConfirm?.(password, confirmPassword) ?? null,
      birthDate: validateBirthDate?.(birthDate) ?? null,
    };
  }
  // If the host lacks the validation library, the service validates everything else.
  return {
    birthDate: values.birthDate ? null : 'Enter your date of birth.',
    acceptedTos: values.acceptedTos ? null : 'Agree to the Terms of Service and Privacy Policy to continue.',
  };
}

/**
 * Without the library any text is accepted and only trimmed, so " K1A " becomes "K1A".
 */
function checkPostalCode(text: string) {
  const { normalizePostalCode } = library('postalCode');
  return normalizePostalCode?.(text) ?? { ok: true as const, value: text.trim() };
}
