import { isRecord } from '#shared/lib/records';

/** The error text for a failed request. Hosts reject with a string or with various objects. */
export function signupErrorText(reason: unknown): string {
  const { message, error } = isRecord(reason) ? reason : {};
  const text = [reason, message, error].find((candidate) => typeof candidate === 'string' && candidate);
  return typeof text === 'string' ? text : 'Something went wrong. Try again.';
}
