/*
 * Sends the edited shop fields to the service and carries the answer back into the form and the
 * hub's shop. `saveProfile` first compares the draft with the shop that the form was drawn from.
 * Only a patch with something in it goes on to `save`, which reads the newest copy and builds the
 * patch again from all three.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { say } from '#modules/kit/frame/changes';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import { change } from '#modules/organizer-hub/change';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { ShopProfile, ShopRecord } from '#shared/api/shops';
import { partOf } from '#shared/lib/reading';
import { PROFILE, profile, showShop } from './profile';
import { buildShopPatch } from './profile-changes';
import type { ShopFormValues } from './shop-form-values';

const ProfilePart = partOf(ShopProfile);

const save = change<{ shop: ShopRecord; draft: ShopFormValues }>({
  place: PROFILE,
  send: ({ shop, draft }, visit) =>
    sendEdit(visit.host, {
      path: shopPath(visit.shop.id),
      known: shop,
      newest: () => broughtAtOnce(visit.host.api('GET', shopPath(visit.shop.id)), ShopRecord),
      body: (newest) => buildShopPatch(draft, shop, newest),
    }),
  failure: 'Could not save the shop',
  reloads: false,
  done(answer, visit) {
    const told = broughtBy(answer, ProfilePart);
    const { shop } = profile(visit);
    // A new form makes the draft equal to the shop again, so nothing counts as unsaved any more.
    if (shop) showShop(visit, { ...shop, ...told });
    // Changed in place, so that whoever holds this object sees the saved values, such as a new
    // name.
    Object.assign(visit.shop, told);
    return 'Shop saved.';
  },
});

/** Saves the changes in the form. */
export function saveProfile(visit: ShopVisit) {
  const { shop, draft } = profile(visit);
  if (!shop || !draft) return undefined;
  // This patch only shows whether the input is valid and whether anything has changed. `save`
  // doesn't send it.
  const patch = buildShopPatch(draft, shop);
  if (patch instanceof Problem) return say(visit, PROFILE, patch);
  if (Object.keys(patch).length > 0) return save({ shop, draft }, visit);
  return say(visit, PROFILE, { tone: 'neutral', text: 'No changes to save.' });
}
