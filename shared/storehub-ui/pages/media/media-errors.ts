import { errorText } from '#shared/api/refusal';
import { isRecord, ownValue } from '#shared/lib/records';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import type { ApiResult } from '#shared/ui/page-module/host-api';

export const TERMS_NEEDED = 'Accept the Advertiser Terms to upload ads.';
/** Said to whoever can't accept them for the shop. */
export const OWNER_NEEDED = 'The shop owner needs to accept the Advertiser Terms before ads can be uploaded';

const TOO_LARGE = 'That file is too large. Images can be up to 5 MB and GIFs up to 10 MB.';
const UNSUPPORTED = 'Only PNG, JPG, WebP or GIF images can be uploaded.';

/** By what the service says in place of a text. */
const TEXTS: Readonly<Record<string, string>> = {
  store_terms_required: TERMS_NEEDED,
  terms_version_changed: 'The store terms were updated. Please review and accept them again.',
  terms_not_published: 'The store terms are not published yet. Try again later.',
  file_too_large: TOO_LARGE,
  unsupported_type: UNSUPPORTED,
  media_quota: 'Your media library is full (100 MB or 200 files). Remove something and try again.',
  limit_reached: 'You have reached the limit for that. Remove one first.',
};

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  0: 'Could not reach the server. Check your connection and try again.',
  403: 'You do not have permission to do that.',
  404: 'That item no longer exists. Reload the page.',
  413: TOO_LARGE,
  415: UNSUPPORTED,
  429: 'Too many requests. Wait a little and try again.',
};

const READABLE_MAX = 140;

/** Whether only the shop's owner can do something about the refusal. */
export function isForOwner({ data }: ApiResult): boolean {
  return isRecord(data) && data.ownerMustAccept === true;
}

/** Why the service didn't do what was asked: "save that". */
export function mediaErrorText(answer: ApiResult, what: string): string {
  const error = errorText(answer.data, '');
  if (error === 'store_terms_required' && isForOwner(answer)) return OWNER_NEEDED;
  const known = ownValue(TEXTS, error) ?? STATUS_TEXTS[answer.status];
  if (known) return known;
  // Others are names for programs, too.
  return /^[A-Z]/.test(error) && error.length < READABLE_MAX ? error : `Could not ${what}. Try again.`;
}

/** For changes whose failure is said at the foot of the hub. */
export function toasted(what: string) {
  return {
    failure: what,
    refused(answer: ApiResult, visit: HubVisit): true {
      visit.toast('error', mediaErrorText(answer, what));
      return true;
    },
  };
}
