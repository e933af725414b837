import type { ShopRecord } from '#shared/api/shops';
import { trustedMarkup } from '#shared/lib/markup';
import { hasAnyHours, WEEKDAY_KEYS } from '#shared/shops/opening-hours';
import { attempt } from '#shared/ui/page-module/host-api';
import { library } from '#shared/ui/page-module/libraries';
import type { ProfileValues } from './profile-values';

/** The shop's public card with what the form holds, or null where the pages of shops aren't installed. */
export function previewCard({ id, logoUrl, bannerUrl }: ShopRecord, values: ProfileValues) {
  const timezone = values.timezone.trim() || null;
  const hours = Object.fromEntries(
    WEEKDAY_KEYS.map((day) => [day, values.hours[day].filter(isWhole)] as const).filter(
      ([, ranges]) => ranges.length > 0,
    ),
  );
  const shop = {
    id,
    name: values.name.trim() || 'Your shop',
    city: values.city.trim(),
    logoUrl,
    bannerUrl,
    categories: values.categories,
    hours: timezone && hasAnyHours(hours) ? hours : null,
    timezone,
    events: [],
  };
  const markup = attempt(library('shopPage').card, shop, { variant: 'wide', signedIn: false, href: '' });
  return markup ? trustedMarkup(String(markup)) : null;
}

/** Somebody may be typing one of the times. */
function isWhole({ open, close }: { open: string; close: string }): boolean {
  return [open, close].every((time) => /^\d\d:\d\d$/.test(time));
}
