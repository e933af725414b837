import type { ApiResult } from '#modules/kit/frame/host-api';
import { toasted } from '#modules/store-hub/toasted-failure';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import { isOneOf, isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

export const TERMS_NEEDED = 'Accept the Advertiser Terms to upload ads.';
/** For staff who can't accept the terms themselves. */
export const OWNER_NEEDED = 'The shop owner needs to accept the Advertiser Terms before ads can be uploaded';

const MEDIA_ERRORS = [
  'terms_version_changed',
  'terms_not_published',
  'file_too_large',
  'unsupported_type',
  'media_quota',
  'limit_reached',
] as const satisfies (keyof typeof REFUSAL_TEXTS)[];

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  0: 'Could not reach the server. Check your connection and try again.',
  403: 'You do not have permission to do that.',
  404: 'That item no longer exists. Reload the page.',
  413: REFUSAL_TEXTS.file_too_large,
  415: REFUSAL_TEXTS.unsupported_type,
  429: 'Too many requests. Wait a little and try again.',
};

const READABLE_MAX = 140;

/** Whether only the shop's owner can resolve the refusal. */
export function isForOwner({ data }: ApiResult): boolean {
  return isRecord(data) && data.ownerMustAccept === true;
}

/** The error text for a refused request. `what` completes "Could not …", e.g. "save that". */
export function mediaErrorText(answer: ApiResult, what: string): string {
  const { data, status } = answer;
  const error = isRecord(data) ? textOf(data.error) : '';
  if (error === 'store_terms_required') return isForOwner(answer) ? OWNER_NEEDED : TERMS_NEEDED;
  const known = isOneOf(MEDIA_ERRORS, error) ? REFUSAL_TEXTS[error] : STATUS_TEXTS[status];
  if (known) return known;
  return /^[A-Z]/.test(error) && error.length < READABLE_MAX ? error : `Could not ${what}. Try again.`;
}

/** For changes whose errors are shown as a toast. */
export const toastedError = (what: string) => toasted((answer) => mediaErrorText(answer, what));
