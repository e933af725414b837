import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { ShopRecord } from '#shared/api/shops';
import type { Markup } from '#shared/lib/markup';
import { type ShopFormValues, valuesOf } from './shop-form-values';

/** The place (see `changes.ts`) that shows the results of changes to the profile. */
export const PROFILE = 'profile';

export const profile = kept((_: ShopVisit) => ({
  /** The shop as it was when the form was drawn, with current pictures. Null until loaded. */
  shop: null as ShopRecord | null,
  error: '',
  /** The current values of the form. */
  draft: null as ShopFormValues | null,
  /** Number of forms so far. It makes each form a new element, so that no old values remain. */
  form: 0,
  /** The drawn fields. They are cached, because several hundred time zones are too slow to draw at every keystroke. */
  fields: null as Markup | null,
  hasRoomBeside: innerWidth >= 1100,
}));

/** Starts a new form with the values of the shop. */
export function showShop(visit: ShopVisit, shop: ShopRecord): void {
  const own = profile(visit);
  Object.assign(own, { shop, draft: valuesOf(shop), form: own.form + 1, fields: null });
}

export async function loadShop(visit: ShopVisit): Promise<void> {
  const own = profile(visit);
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit.shop.id)), PROFILE);
  if (!answer) return;
  const shop = broughtBy(answer, ShopRecord);
  if (shop) showShop(visit, shop);
  else own.error = answer.ok ? 'Shop not found.' : hubApiErrorText(answer, 'Could not load the shop');
}
