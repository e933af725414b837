import { isIsoDate } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';

export const BIRTH_YEAR_MIN = 1900;
export const SIGNUP_MIN_AGE = 13;
export const WEBCAM_MIN_AGE = 18;

/** Midnight UTC of the birthday, or null for an invalid date. */
export function parseBirthDate(text: unknown, now = new Date(serviceNow())): Date | null {
  if (!isIsoDate(text)) return null;
  const birth = new Date(text);
  return birth.getUTCFullYear() >= BIRTH_YEAR_MIN && birth <= now ? birth : null;
}

/** Month and day as one comparable number. In common years, people born on 29 February age on 1 March. */
function monthAndDay(date: Date): number {
  return date.getUTCMonth() * 100 + date.getUTCDate();
}

export function ageInYears(birth: Date, on: Date): number {
  const years = on.getUTCFullYear() - birth.getUTCFullYear();
  return monthAndDay(on) < monthAndDay(birth) ? years - 1 : years;
}

/** Whether the player may use webcams on the given day. */
export function isOldEnough(birth: Date, on: Date): boolean {
  return ageInYears(birth, on) >= WEBCAM_MIN_AGE;
}

export function validateBirthDate(text: unknown, now: Date | number | string = serviceNow()): string | null {
  if (typeof text !== 'string' || !text) return 'Enter your date of birth.';
  const today = new Date(now);
  const birth = parseBirthDate(text, today);
  if (!birth) return 'Enter a valid date of birth.';
  return ageInYears(birth, today) >= SIGNUP_MIN_AGE
    ? null
    : `You must be ${SIGNUP_MIN_AGE} or older to create an account.`;
}
