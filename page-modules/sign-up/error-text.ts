import { isRecord } from '#shared/lib/records';

/** What to tell the player about a request that failed, whatever its host rejected it with. */
export function signupErrorText(reason: unknown): string {
  const { message, error } = isRecord(reason) ? reason : {};
  const text = [reason, message, error].find((candidate) => typeof candidate === 'string' && candidate);
  return typeof text === 'string' ? text : 'Something went wrong. Try again.';
}
