import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { type ShopVisit, shopPath } from '#modules/organizer-hub/hub';
import { ShopRecord } from '#shared/api/shops';
import type { Markup } from '#shared/lib/markup';
import { type ShopFormValues, valuesOf } from './shop-form-values';

/** Where it is said what came of changes of the profile. */
export const PROFILE = 'profile';

export const profile = kept((_: ShopVisit) => ({
  /** As it was when the form was drawn, but for the pictures, which are always the newest. Null until it has come. */
  shop: null as ShopRecord | null,
  error: '',
  /** What the form holds now. */
  draft: null as ShopFormValues | null,
  /** Counts the forms: each begins with other values. */
  form: 0,
  /** How the form began. It has a few hundred time zones, too many to draw again at every key. */
  fields: null as Markup | null,
  hasRoomBeside: innerWidth >= 1100,
}));

/** Begins the form anew with what the shop tells about itself. */
export function showShop(visit: ShopVisit, shop: ShopRecord): void {
  const own = profile(visit);
  Object.assign(own, { shop, draft: valuesOf(shop), form: own.form + 1, fields: null });
}

export async function loadShop(visit: ShopVisit): Promise<void> {
  const own = profile(visit);
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit)), PROFILE);
  if (!answer) return;
  const shop = broughtBy(answer, ShopRecord);
  if (shop) showShop(visit, shop);
  else own.error = answer.ok ? 'Shop not found.' : hubApiErrorText(answer, 'Could not load the shop');
}
