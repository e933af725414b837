import { say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { change } from '#modules/organizer-hub/change';
import { type ShopVisit, shopPath } from '#modules/organizer-hub/hub';
import { type ShopChanges, ShopProfile } from '#shared/api/shops';
import { partOf } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';
import { PROFILE, profile, showShop } from './profile';
import { buildShopPatch } from './profile-changes';

const ProfilePart = partOf(ShopProfile);

const save = change<{ patch: ShopChanges }>({
  place: PROFILE,
  send: ({ patch }, visit) => visit.host.api('PATCH', shopPath(visit), patch),
  failure: 'Could not save the shop',
  reloads: false,
  done(answer, visit, { patch }) {
    const data = isRecord(answer.data) ? { ...patch, ...answer.data } : patch;
    const told = broughtBy({ ...answer, data }, ProfilePart);
    const { shop } = profile(visit);
    if (shop) showShop(visit, { ...shop, ...told });
    Object.assign(visit.shop, told);
    return 'Shop saved.';
  },
});

/** Sends what was changed in the form. */
export function saveProfile(visit: ShopVisit) {
  const { shop, draft } = profile(visit);
  if (!shop || !draft) return undefined;
  const patch = buildShopPatch(draft, shop);
  if (patch instanceof Problem) return say(visit, PROFILE, patch);
  if (Object.keys(patch).length > 0) return save({ patch }, visit);
  return say(visit, PROFILE, { tone: 'neutral', text: 'No changes to save.' });
}
