/*
 * Saves the form of a shop's profile while keeping what others have saved since it was loaded.
 * saveProfile lets one run through at a time and shows its message; save merges the draft with the
 * newest record and sends only the differences. Where save returns null, there is nothing to say.
 */
import { ShopRecord } from '#shared/api/shops';
import { hubApiErrorText } from '#shared/hub-ui/change';
import { type ShopVisit, shopPath } from '#shared/hub-ui/hub';
import type { Message } from '#shared/ui/kit/notices';
import { say } from '#shared/ui/page-module/changes';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { Problem } from '#shared/ui/page-module/problem';
import { PROFILE, profile, showShop } from './profile';
import { buildShopPatch } from './profile-changes';
import { isSameProfile, mergeProfiles, valuesOf } from './shop-form-values';

/** Sends what was changed in the form, one at a time. */
export async function saveProfile(visit: ShopVisit): Promise<void> {
  const own = profile(visit);
  if (own.isSaving) return;
  // Set before the first await, so a second call returns above instead of sending the form twice.
  own.isSaving = true;
  say(visit, PROFILE, null);
  try {
    say(visit, PROFILE, await save(visit));
  } finally {
    // Also runs when saving throws; otherwise the form could never be saved again.
    own.isSaving = false;
  }
}

const NOTHING_NEW: Message = { tone: 'neutral', text: 'No changes to save.' };

async function save(visit: ShopVisit): Promise<Message | null> {
  const { host, frame } = visit;
  const { shop, draft } = profile(visit);
  if (!shop || !draft) return null;
  // This first patch only spares the requests when the draft has a problem or changes nothing. The
  // one that is sent is built below.
  const wanted = buildShopPatch(draft, shop);
  if (wanted instanceof Problem) return wanted;
  if (Object.keys(wanted).length === 0) return NOTHING_NEW;

  // Lists and the week are sent as a whole: what others have changed in them since must be in there too.
  const newest = await frame.ask(host.api('GET', shopPath(visit)));
  if (!newest) return null;
  const now = broughtBy(newest, ShopRecord);
  if (!now) return failure(newest);
  const { values, conflicts } = mergeProfiles(valuesOf(shop), draft, valuesOf(now));
  // The form gets the newest record and the merged values before a conflict is reported, as the
  // advice to save again relies on that.
  if (!isSameProfile(valuesOf(shop), valuesOf(now))) showShop(visit, now, values);
  if (conflicts.length > 0) {
    const names = conflicts.join(', ');
    return refusal(
      `Somebody else has just changed this too: ${names}. Save again to keep yours, or discard it to see theirs.`,
    );
  }
  // Compared with the newest record, so nothing is left to send if somebody else has already made
  // the same changes.
  const patch = buildShopPatch(values, now);
  if (patch instanceof Problem) return patch;
  if (Object.keys(patch).length === 0) return NOTHING_NEW;

  const answer = await frame.ask(host.api('PATCH', shopPath(visit), patch));
  if (!answer) return null;
  if (!answer.ok) return failure(answer);
  showShop(visit, broughtBy(answer, ShopRecord) ?? now);
  void visit.refresh();
  return { tone: 'neutral', text: 'Shop saved.' };
}

function failure(answer: ApiResult): Message {
  return refusal(hubApiErrorText(answer, 'Could not save the shop'));
}

function refusal(text: string): Message {
  return { tone: 'error', text };
}
