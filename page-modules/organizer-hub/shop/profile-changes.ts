/*
 * Compares the shop form with the record it was loaded from and builds the patch to send, or a
 * `Problem` with the first fault found. Each group of fields has a function that returns nothing
 * if the user left the group alone and otherwise checks it. Faults are thrown from within these
 * functions and turned into a return value in one place. For games, categories and hours, a third
 * version, the newest record, supplies what the user didn't change.
 */
import { Problem } from '#modules/kit/frame/problem';
import type { ShopChanges, ShopRecord } from '#shared/api/shops';
import { clockMinutes } from '#shared/lib/clock-times';
import { mergeLists } from '#shared/lib/merging';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import {
  hasAnyHours,
  type OpeningInterval,
  WEEKDAY_KEYS,
  type WeekdayKey,
  type WeeklyHours,
  weekdayName,
} from '#shared/shops/opening-hours';
import { SHOP_GAME_NAME_MAX, SHOP_GAMES_MAX } from '#shared/shops/shop-games';
import { isValidTimeZone } from '#shared/times/zones';
import {
  hubCanonicalZone,
  isSameDay,
  isSameList,
  PROFILE_TEXTS,
  type ProfileText,
  SHOP_FIELD_LIMITS,
  type ShopFormValues,
  valuesOf,
} from './shop-form-values';

/** A validation error. The message is shown to the user. */
class Fault extends Error {
  /** Name of the invalid field. */
  readonly field: string;

  /**
   * The field stays "" for faults in games, hours and the time zone, which are thrown without a
   * name.
   */
  constructor(text: string, field = '') {
    super(text);
    this.field = field;
  }
}

/**
 * The changes between the loaded shop and the form, or a `Problem`. Lists and hours are sent completely, so the user's
 * changes are merged into those of the newest record.
 */
export function buildShopPatch(
  form: ShopFormValues,
  shop: ShopRecord,
  newestShop = shop,
): ShopChanges | Problem {
  // Records are turned into form values first, so all three versions have the same shape and can
  // be compared directly.
  const [saved, newest] = [valuesOf(shop), valuesOf(newestShop)];
  try {
    // The order decides which fault is reported: texts come before games, and games before hours.
    // Spreading `false` or `{}` adds no key, so untouched groups are missing from the patch.
    return {
      ...textChanges(form, saved, shop.viewerRole === 'OWNER'),
      ...(form.showContactEmail !== saved.showContactEmail && { showContactEmail: form.showContactEmail }),
      ...gameChanges(form, saved, newest),
      ...(!isSameList(form.categories, saved.categories) && {
        categories: mergeLists(saved.categories, form.categories, newest.categories),
      }),
      ...hoursChanges(form, saved, newest),
    };
  } catch (error) {
    // Only validation faults become a `Problem`; any other error is a programming error and is
    // passed on.
    if (error instanceof Fault) return new Problem(error.field, error.message);
    throw error;
  }
}

function textChanges(form: ShopFormValues, saved: ShopFormValues, isOwner: boolean): ShopChanges {
  // Only changed texts get checked, so an old value that breaks a limit doesn't block other edits.
  // Both sides are trimmed, which keeps added spaces from counting as a change.
  const changed = PROFILE_TEXTS.filter(
    (name) => form[name].trim() !== saved[name].trim() && (name !== 'email' || isOwner),
  );
  return Object.fromEntries(
    changed.map((name) => {
      const text = form[name].trim();
      const fault = textFault(name, text);
      if (fault) throw new Fault(fault, name);
      return [name, text];
    }),
  );
}

function textFault(name: ProfileText, text: string): string | null {
  const { label, max, isRequired } = SHOP_FIELD_LIMITS[name];
  // Empty texts are settled here, so an optional one can be cleared without meeting the format
  // checks below. The e-mail address is the exception, as it can be replaced but not removed.
  if (text === '') {
    if (isRequired) return `${label} is required.`;
    return name === 'email' ? 'Email can not be cleared once set.' : null;
  }
  if (text.length > max) return `${label} is too long (max ${max} characters).`;
  if (name === 'website' && !/^https?:\/\//i.test(text))
    return 'Website must start with http:// or https://.';
  return name === 'email' && !/^\S+@\S+$/.test(text) ? 'Enter a valid email address.' : null;
}

function gameChanges(form: ShopFormValues, saved: ShopFormValues, newest: ShopFormValues): ShopChanges {
  const chosen = form.games.map((name) => name.trim()).filter(Boolean);
  // Names are trimmed and blank ones dropped before this comparison, so an empty entry alone sends
  // nothing.
  if (isSameList(chosen, saved.games)) return {};
  const games = mergeLists(saved.games, chosen, newest.games);
  // The limits apply to the merged list, since that is what gets sent, and not just to the user's
  // own choice.
  if (games.length > SHOP_GAMES_MAX) throw new Fault(`Too many games (max ${SHOP_GAMES_MAX}).`);
  if (games.some(({ length }) => length > SHOP_GAME_NAME_MAX)) {
    throw new Fault(`Each game name must be ${SHOP_GAME_NAME_MAX} characters or fewer.`);
  }
  return { games };
}

/** Hours are meaningless without a time zone, so both are sent together. */
function hoursChanges(form: ShopFormValues, saved: ShopFormValues, newest: ShopFormValues): ShopChanges {
  // Moves the first weekday key to the end. If several days are wrong, this order decides which
  // one is reported.
  const fromMonday = [...WEEKDAY_KEYS.slice(1), ...WEEKDAY_KEYS.slice(0, 1)];
  const changed = fromMonday.filter((day) => !isSameDay(form.hours[day], saved.hours[day]));
  const hasNewZone = hubCanonicalZone(form.timezone) !== hubCanonicalZone(saved.timezone);
  if (changed.length === 0 && !hasNewZone) return {};

  // Changed days come from the form and are checked; the others come from the newest record. If
  // the user edits Monday while somebody else changes Tuesday, the patch holds both edits. Days
  // without ranges are left out.
  const week: WeeklyHours = Object.fromEntries(
    fromMonday
      .map(
        (day) => [day, changed.includes(day) ? soundDay(day, form.hours[day]) : newest.hours[day]] as const,
      )
      .filter(([, ranges]) => ranges.length > 0),
  );
  const hours = hasAnyHours(week) ? week : null;
  // The form's zone counts only if the user changed it, so another person's newer zone isn't
  // overwritten by the one loaded earlier.
  const timezone = (hasNewZone ? form : newest).timezone.trim() || null;
  // A zone the user didn't change isn't checked, so an older name in the record can't block an
  // edit of the hours.
  if (hasNewZone && timezone && !isValidTimeZone(timezone)) {
    throw new Fault('Time zone must be a valid IANA zone, for example America/Chicago.');
  }
  // This also catches clearing just the zone, because `hours` then still holds the week of the
  // newest record.
  if (hours && !timezone) {
    throw new Fault('Add a time zone (for example America/Chicago) so your hours make sense.');
  }
  // A new zone alone is sent without `hours`. Removing the last range sends `hours: null`, which
  // differs from leaving the key out.
  return { ...(changed.length > 0 && { hours }), timezone };
}

function soundDay(day: WeekdayKey, ranges: readonly OpeningInterval[]): OpeningInterval[] {
  const name = weekdayName(day);
  const times = ranges.map(({ open, close }) => {
    if (!open && !close) throw new Fault(`${name}: fill in both times or remove the range.`);
    // A range with one empty time ends up here. The pattern checks only the shape: "25:00" passes
    // and is rejected by `clockMinutes` below.
    if (![open, close].every((time) => /^\d{1,2}:\d\d$/.test(time))) {
      throw new Fault(`${name}: enter both an open and a close time.`);
    }
    // Padding turns "9:00" into "09:00". Without it, the sort by characters would put "9:00" after
    // "10:00", and "9:00" to "09:00" wouldn't be seen as equal times.
    const range = { open: open.padStart(5, '0'), close: close.padStart(5, '0') };
    if (clockMinutes(range.open) === null || clockMinutes(range.close) === null) {
      throw new Fault(`${name}: that is not a valid time.`);
    }
    // Only equal times are refused. A close before the open, such as 18:00 to 02:00, is kept as it
    // is.
    if (range.open === range.close) throw new Fault(`${name}: open and close can not be the same time.`);
    return range;
  });
  return sortedBy(times, (a, b) => compareCodeUnits(a.open, b.open));
}
