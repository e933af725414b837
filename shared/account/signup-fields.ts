/*
 * Validates the fields of the sign-up form. Each field has a function that returns an error
 * message or null, so it can be checked alone; `validateSignup` runs them together and collects
 * the messages by field. User names and e-mail addresses are judged after trimming, passwords
 * exactly as typed.
 */
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

export const USERNAME_RE = /^[A-Za-z0-9_-]{3,30}$/;
/**
 * Also becomes part of the error message. It repeats the limits of `USERNAME_RE` in words, so both
 * must change together.
 */
export const USERNAME_HELP = '3–30 letters, numbers, _ or -';

export const PASSWORD_MIN = 6;
export const PASSWORD_MAX = 128;
/**
 * The number is written out here, so it doesn't follow a change of `PASSWORD_MIN`.
 */
export const PASSWORD_HELP = '6+ characters';

export const EMAIL_MAX = 254;
/**
 * Requires exactly one @, no whitespace, and a dot in the domain with at least one character on
 * either side.
 */
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export type SignupField = 'username' | 'email' | 'password' | 'confirmPassword' | 'acceptedTos';

/** The form values. `confirmPassword` is omitted by forms without that field. */
export type SignupInput = Readonly<Partial<Record<SignupField, unknown>>>;

export interface SignupCheck {
  ok: boolean;
  /** One message for each invalid field. */
  errors: Partial<Record<SignupField, string>>;
}

export function validateUsername(value: unknown): string | null {
  const username = textOf(value).trim();
  if (!username) return 'Enter a username.';
  return USERNAME_RE.test(username) ? null : `Username must be ${USERNAME_HELP}.`;
}

export function validateEmail(value: unknown): string | null {
  const email = textOf(value).trim();
  if (!email) return 'Enter your email address.';
  return email.length <= EMAIL_MAX && EMAIL.test(email) ? null : 'Enter a valid email address.';
}

export function validatePassword(value: unknown): string | null {
  // Not trimmed, so spaces count. The length is in UTF-16 units: most emoji count as two or more.
  const { length } = textOf(value);
  if (length < PASSWORD_MIN) return `Password must be at least ${PASSWORD_MIN} characters.`;
  return length <= PASSWORD_MAX ? null : `Password must be at most ${PASSWORD_MAX} characters.`;
}

export function validatePasswordConfirm(password: unknown, confirm: unknown): string | null {
  if (!textOf(confirm)) return 'Re-enter your password.';
  return confirm === password ? null : "Passwords don't match.";
}

/**
 * Goes through the fields without stopping at the first error, so that the form can mark all
 * invalid ones at once.
 */
export function validateSignup(input: SignupInput): SignupCheck {
  const { username, email, password, confirmPassword, acceptedTos } = recordOf(input);
  const errors: SignupCheck['errors'] = {};
  const report = (field: SignupField, message: string | null) => {
    // Valid fields get no key at all; the result below depends on it, because it counts the keys.
    if (message) errors[field] = message;
  };

  report('username', validateUsername(username));
  report('email', validateEmail(email));
  report('password', validatePassword(password));
  // A missing confirmation is skipped, whereas an empty string is checked and reported.
  if (typeof confirmPassword === 'string') {
    report('confirmPassword', validatePasswordConfirm(password, confirmPassword));
  }
  // Strict comparison: a truthy value such as the text "true" isn't accepted as consent.
  if (acceptedTos !== true) {
    report('acceptedTos', 'Agree to the Terms of Service and Privacy Policy to continue.');
  }
  return { ok: Object.keys(errors).length === 0, errors };
}
