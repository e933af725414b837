import type { ShopRecord } from '#shared/api/shops';
import { isSame } from '#shared/lib/merging';
import {
  intervalsOn,
  type OpeningInterval,
  WEEKDAY_KEYS,
  type WeekdayKey,
} from '#shared/shops/opening-hours';
import { canonicalZone } from '#shared/times/zone-picker';

interface TextLimits {
  label: string;
  /** Maximum length in characters. */
  max: number;
  isRequired: boolean;
}

/** The text fields of the profile, in the order of the form. */
export const SHOP_FIELD_LIMITS = {
  name: { label: 'Name', max: 120, isRequired: true },
  address: { label: 'Address', max: 200, isRequired: true },
  city: { label: 'City', max: 80, isRequired: true },
  state: { label: 'State', max: 40, isRequired: true },
  zipCode: { label: 'ZIP code', max: 10, isRequired: true },
  phone: { label: 'Phone', max: 30, isRequired: false },
  email: { label: 'Email', max: 254, isRequired: false },
  website: { label: 'Website', max: 500, isRequired: false },
  description: { label: 'Description', max: 1000, isRequired: false },
} as const satisfies Record<string, TextLimits>;

export type ProfileText = keyof typeof SHOP_FIELD_LIMITS;
export const PROFILE_TEXTS = Object.keys(SHOP_FIELD_LIMITS) as ProfileText[];

/** The values of the profile form. */
export interface ShopFormValues extends Record<ProfileText, string> {
  showContactEmail: boolean;
  games: string[];
  categories: string[];
  hours: Record<WeekdayKey, OpeningInterval[]>;
  timezone: string;
  /** The country selected to find the time zone. It isn't saved. */
  tzCountry?: string;
}

export function eachText(textFor: (name: ProfileText) => string): Record<ProfileText, string> {
  return Object.fromEntries(PROFILE_TEXTS.map((name) => [name, textFor(name)])) as Record<
    ProfileText,
    string
  >;
}

export function eachDay(rangesOn: (day: WeekdayKey) => OpeningInterval[]): ShopFormValues['hours'] {
  return Object.fromEntries(WEEKDAY_KEYS.map((day) => [day, rangesOn(day)])) as ShopFormValues['hours'];
}

export function valuesOf(shop: ShopRecord): ShopFormValues {
  return {
    // `<textarea>` converts line breaks to "\n". Do the same here, or the text would count as changed.
    ...eachText((name) => shop[name].replace(/\r\n?/g, '\n')),
    showContactEmail: shop.showContactEmail,
    games: shop.games,
    categories: shop.categories,
    hours: eachDay((day) => intervalsOn(shop.hours, day)),
    timezone: shop.timezone,
  };
}

/** The canonical name of a time zone, or the input if it is unknown. */
export function hubCanonicalZone(zone: string): string {
  return canonicalZone(zone.trim()) ?? zone.trim();
}

export function isSameList(a: readonly string[], b: readonly string[]): boolean {
  return isSame(a.toSorted(), b.toSorted());
}

export function isSameDay(a: readonly OpeningInterval[], b: readonly OpeningInterval[]): boolean {
  const timesOf = (ranges: readonly OpeningInterval[]) => ranges.map(({ open, close }) => [open, close]);
  return isSame(timesOf(a), timesOf(b));
}

/** Whether there is nothing to save. */
export function isSameProfile(a: ShopFormValues, b: ShopFormValues): boolean {
  return (
    PROFILE_TEXTS.every((name) => a[name].trim() === b[name].trim()) &&
    a.showContactEmail === b.showContactEmail &&
    isSameList(a.games, b.games) &&
    isSameList(a.categories, b.categories) &&
    hubCanonicalZone(a.timezone) === hubCanonicalZone(b.timezone) &&
    WEEKDAY_KEYS.every((day) => isSameDay(a.hours[day], b.hours[day]))
  );
}
