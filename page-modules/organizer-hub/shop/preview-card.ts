import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { HubHost } from '#modules/organizer-hub/hub-host';
import type { ShopRecord } from '#shared/api/shops';
import { textOf } from '#shared/lib/texts';
import { hasAnyHours } from '#shared/shops/opening-hours';
import { eachDay, type ShopFormValues } from './shop-form-values';

/** The shop's public card, with what the form holds; "" where the page has none to show. */
export function previewCard(host: HubHost, shop: ShopRecord, values: ShopFormValues): string {
  const timezone = values.timezone.trim();
  // Somebody may be typing one of the times.
  const hours = eachDay((day) => values.hours[day].filter(({ open, close }) => open && close));
  const previewShop = {
    ...shop,
    name: values.name.trim() || 'Your shop',
    city: values.city.trim(),
    logoUrl: host.picture(shop.logoUrl) || null,
    bannerUrl: host.picture(shop.bannerUrl) || null,
    categories: values.categories,
    hours: timezone && hasAnyHours(hours) ? hours : null,
    timezone,
    events: [],
  };
  const look = { variant: 'wide', signedIn: false, href: '' } as const;
  return textOf(attempt(() => library('shopPage').card?.(previewShop, look)));
}
