import { library } from '#modules/kit/frame/libraries';

/** In the order in which a failed form asks for them. */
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
  errors: Partial<Record<FormField, string | null>>;
  firstFailing: FormField | undefined;
  /** In the form that the service takes; "" when none was given. */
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
  // Without the account rules the service is left to judge everything else.
  return {
    birthDate: values.birthDate ? null : 'Enter your date of birth.',
    acceptedTos: values.acceptedTos ? null : 'Agree to the Terms of Service and Privacy Policy to continue.',
  };
}

function checkPostalCode(text: string) {
  const { normalizePostalCode } = library('postalCode');
  return normalizePostalCode?.(text) ?? { ok: true as const, value: text.trim() };
}
