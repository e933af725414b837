import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { HubHost } from '#modules/organizer-hub/hub-host';
import type { ShopRecord } from '#shared/api/shops';
import { textOf } from '#shared/lib/texts';
import type { ShopFormValues } from './shop-form-values';

/** The shop's public card with the form's current values, or "" if the host lacks the library. */
export function previewCard(host: HubHost, shop: ShopRecord, values: ShopFormValues): string {
  const timezone = values.timezone.trim() || null;
  // Skip incomplete times, which the user may still be typing.
  const isTyped = (time: string) => /^\d\d:\d\d$/.test(time);
  const week = Object.entries(values.hours)
    .map(
      ([day, ranges]) => [day, ranges.filter(({ open, close }) => isTyped(open) && isTyped(close))] as const,
    )
    .filter(([, ranges]) => ranges.length > 0);
  const previewShop = {
    id: shop.id,
    name: values.name.trim() || 'Your shop',
    city: values.city.trim(),
    logoUrl: host.picture(shop.logoUrl) || null,
    bannerUrl: host.picture(shop.bannerUrl) || null,
    categories: values.categories,
    hours: timezone && week.length > 0 ? Object.fromEntries(week) : null,
    timezone,
    events: [],
  };
  const look = { variant: 'wide', signedIn: false, href: '' } as const;
  return textOf(attempt(() => library('shopPage').card?.(previewShop, look)));
}
