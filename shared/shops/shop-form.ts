/*
 * Describes the fields of a shop's profile, validates a filled-in form and turns it into a request
 * body. One table of text fields drives the field list, the text checks and the payload, while
 * categories, games, hours and time zone have their own code. Both `validateShopForm` and
 * `shopFormPayload` accept any value and treat a non-object as an empty form. The payload function
 * reports no errors and drops or nulls what it can't use, so problems show up only through
 * validation.
 */
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';
import { isValidTimeZone } from '#shared/times/zones';
import { hasAnyHours, validateShopHours, type WeeklyHours } from './opening-hours';
import { SHOP_GAME_NAME_MAX, SHOP_GAMES_MAX, SHOP_SUBMIT_GAME_OPTIONS } from './shop-games';
import { SHOP_SUBMIT_CATEGORY_OPTIONS } from './shop-labels';

/**
 * `as const` keeps each key a literal, from which `TextField` and `ShopFormKey` are derived. An
 * entry added here is also validated and sent.
 */
const TEXT_FIELDS = [
  { key: 'name', label: 'Shop name', kind: 'text', required: true, maxLength: 120 },
  { key: 'address', label: 'Street address', kind: 'text', required: true, maxLength: 200 },
  { key: 'city', label: 'City', kind: 'text', required: true, maxLength: 80 },
  { key: 'state', label: 'State', kind: 'text', required: true, maxLength: 40 },
  { key: 'zipCode', label: 'Zip code', kind: 'text', required: true, maxLength: 10 },
  {
    key: 'country',
    label: 'Country',
    kind: 'text',
    required: false,
    maxLength: 2,
    hint: 'Two-letter code, e.g. US. Defaults to US.',
  },
  { key: 'email', label: 'Contact email', kind: 'email', required: true, maxLength: 254 },
  { key: 'phone', label: 'Phone', kind: 'tel', required: false, maxLength: 30 },
  { key: 'website', label: 'Website', kind: 'url', required: false, maxLength: 500 },
  { key: 'description', label: 'Description', kind: 'textarea', required: false, maxLength: 1000 },
] as const;

/** The fields of a shop's profile, in the order of the form. The kind determines the control. */
export const SHOP_FORM_FIELDS = [
  ...TEXT_FIELDS,
  {
    key: 'categories',
    label: 'Store type',
    kind: 'multi',
    required: true,
    options: SHOP_SUBMIT_CATEGORY_OPTIONS,
  },
  { key: 'games', label: 'Games', kind: 'multi', required: true, options: SHOP_SUBMIT_GAME_OPTIONS },
  { key: 'hours', label: 'Opening hours', kind: 'hours-grid', required: false },
  { key: 'timezone', label: 'Time zone', kind: 'timezone', required: false },
] as const;

type TextField = (typeof TEXT_FIELDS)[number];
export type ShopFormKey = (typeof SHOP_FORM_FIELDS)[number]['key'];
export type ShopFormErrors = Partial<Record<ShopFormKey, string>>;

export const SHOP_FORM_TEXT_KEYS = TEXT_FIELDS.map(({ key }) => key);

/** The request body. Optional texts are omitted if they are empty. */
export interface ShopFormPayload extends Partial<Record<TextField['key'], string>> {
  /** The shop's id at the map service. */
  placeId?: string;
  games: string[];
  categories: string[];
  /**
   * Null if no day has an interval, or if the hours are invalid.
   */
  hours: WeeklyHours | null;
  timezone?: string;
}

/**
 * The order of the checks decides which message is shown, since the first failure is returned.
 * Length is measured on the trimmed text, so surrounding spaces don't count.
 */
function textError(field: TextField, value: unknown): string | null {
  const { key, label, kind, required, maxLength } = field;
  if (value !== null && value !== undefined && typeof value !== 'string') return `${label} must be text`;
  const text = textOf(value).trim();
  // Ends the checks for blank optional fields, which would otherwise fail the country pattern or
  // the link check.
  if (text === '') return required ? `${label} is required` : null;
  // Comes before the length check, so "USA" gets the message about the code instead of "Country is
  // too long".
  if (key === 'country') {
    return /^[A-Z]{2}$/.test(text) ? null : 'Country must be a two-letter uppercase code';
  }
  if (text.length > maxLength) return `${label} is too long`;
  return kind === 'url' && !isHttpUrl(text) ? `${label} must be an http(s) link` : null;
}

/**
 * True for an empty list, so callers that need an entry check the length first.
 */
function isTextList(value: readonly unknown[]): value is readonly string[] {
  return value.every((entry) => typeof entry === 'string');
}

function categoriesError(value: unknown): string | null {
  if (!Array.isArray(value) || value.length === 0) return 'Pick at least one store type';
  return isTextList(value) ? null : 'Store type must be a list of ids';
}

function gamesError(value: unknown): string | null {
  if (!Array.isArray(value) || value.length === 0) return 'Pick at least one game';
  if (!isTextList(value)) return 'Games must be a list of names';
  // Too many games and a single overlong name share one message. With the limits 50 and 80, 51
  // short names fail, and so does one name of 81 characters.
  return value.length > SHOP_GAMES_MAX || value.some((name) => name.length > SHOP_GAME_NAME_MAX)
    ? 'Games list is too long'
    : null;
}

/** Errors in the opening hours and the time zone, which depend on each other. */
function timeErrors({ hours, timezone }: UnknownRecord): { hours: string | null; timezone: string | null } {
  // An empty text counts as no choice, not as an invalid zone.
  const hasZone = timezone !== null && timezone !== undefined && timezone !== '';
  const check = validateShopHours(hours);
  // Missing hours also pass `validateShopHours`, as an empty week, so they are excluded here.
  // Otherwise every form without hours would need a time zone.
  const hasHours = hours !== null && hours !== undefined && check.ok;
  let zoneError: string | null = null;
  if (hasZone && !isValidTimeZone(timezone)) {
    zoneError = 'Time zone must be a valid IANA zone, e.g. America/Chicago';
  } else if (!hasZone && hasHours) {
    zoneError = 'Pick a time zone for your opening hours';
  }
  return { hours: check.ok ? null : check.error, timezone: zoneError };
}

/** Validates the form. `errors` has one message for each invalid field. */
export function validateShopForm(values: unknown): { ok: boolean; errors: ShopFormErrors } {
  // With an empty record every field reads as undefined, so null input yields the errors for all
  // required fields.
  const form = isRecord(values) ? values : {};
  const found = {
    ...Object.fromEntries(TEXT_FIELDS.map((field) => [field.key, textError(field, form[field.key])])),
    categories: categoriesError(form.categories),
    games: gamesError(form.games),
    ...timeErrors(form),
  };
  // Valid fields are removed rather than kept as null, because `ok` is derived from the number of
  // keys left.
  const errors: ShopFormErrors = Object.fromEntries(
    Object.entries(found).filter(([, error]) => error !== null),
  );
  return { ok: Object.keys(errors).length === 0, errors };
}

function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : [];
}

/**
 * Builds the body from the same raw values that validation takes. A lower-case country is refused
 * by `validateShopForm` but upper-cased here: "us" is sent as "US".
 */
export function shopFormPayload(values: unknown): ShopFormPayload {
  const form = isRecord(values) ? values : {};
  const texts = TEXT_FIELDS.flatMap(({ key, required }) => {
    const text = textOf(form[key]).trim();
    // Required texts are kept even when empty, so their keys are always in the body. The pair is
    // wrapped in a second array because `flatMap` removes one level.
    return text !== '' || required ? [[key, key === 'country' ? text.toUpperCase() : text]] : [];
  });
  const placeId = textOf(form.placeId).trim();
  const timezone = textOf(form.timezone);
  const hours = validateShopHours(form.hours);
  // Spreading an empty text adds no keys, which is how a missing `placeId` or `timezone` is left
  // out.
  return {
    ...Object.fromEntries(texts),
    ...(placeId && { placeId }),
    games: textsOf(form.games),
    categories: textsOf(form.categories),
    hours: hours.ok && hasAnyHours(hours.value) ? hours.value : null,
    ...(timezone && { timezone }),
  };
}
