/*
 * Draws the choice of a time zone as a list of countries, a list of that country's zones and a
 * summary, or as one plain list where the platform has no zone data. The element around the lists
 * carries the saved zone, its country and the blank label as attributes, from which `followZone`
 * rebuilds the zones after a change. `zonesOf` serves both the first drawing and that rebuild.
 * Drawing, following and reading find the fields by prefix, so they need the same one.
 */
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import {
  canonicalZone,
  countryOfZone,
  countryOptions,
  timeZoneSummaryText,
  UTC_COUNTRY,
  zoneOptions,
} from '#shared/times/zone-picker';
import { prefixOf, type WidgetOptions } from './widget';

export interface ZoneFieldOptions extends WidgetOptions {
  /** Of the list of zones, for its label. */
  id?: string;
  blankLabel?: string;
  /** Shown as long as no zone is saved. */
  country?: string;
  now?: Date;
}

/** What the shop has now, which a list offers even when the table of zones doesn't know it. */
interface Saved {
  zone: string;
  /** The country under which the zone is found. */
  country: string;
}

/** Offered where the platform can't tell which zones there are. */
const FALLBACK_ZONES = [
  'America/New_York',
  'America/Chicago',
  'America/Denver',
  'America/Phoenix',
  'America/Los_Angeles',
  'America/Anchorage',
  'Pacific/Honolulu',
  'America/Toronto',
  'America/Vancouver',
  'UTC',
  'Europe/London',
  'Europe/Paris',
  'Europe/Berlin',
  'Australia/Sydney',
];

/**
 * An engine without `supportedValuesOf` throws here, and one may also answer an empty list; both
 * lead to the fallback.
 */
export function timeZones(): string[] {
  try {
    const zones = Intl.supportedValuesOf('timeZone');
    return zones.length > 0 ? zones : FALLBACK_ZONES;
  } catch {
    return FALLBACK_ZONES;
  }
}

/** A zone by its country, with what the clocks there show. */
export function timezoneSelect(savedZone: string | null | undefined, given?: ZoneFieldOptions): Markup {
  const { id: wantedId, blankLabel, country: wished, now = new Date(serviceNow()) } = recordOf(given);
  const prefix = prefixOf(given);
  const zone = textOf(savedZone);
  const blank = textOf(blankLabel) || 'No time zone set';
  // An id has to start with a letter and have at most 64 characters. Any other is dropped, and the
  // list then gets an `aria-label`, because no label could point to it.
  const id = /^[a-z][\w-]{0,63}$/i.test(textOf(wantedId)) ? wantedId : null;
  const key = attributes({ [`data-${prefix}-key`]: 'timezone', id, 'aria-label': id ? null : 'Time zone' });
  if (!hasZones(now)) return html`<select${key}>${plainZones(zone, blank)}</select>`;

  // Without a saved zone the country is empty too. A zone that belongs to no country is filed
  // under `UTC_COUNTRY`, so that it can still be found.
  const saved = { zone, country: zone && (countryOfZone(zone) ?? UTC_COUNTRY) };
  const countries = countryOptions();
  const isOffered = countries.some(({ code }) => code === wished);
  // A saved zone decides the country. The wished one counts only when no zone is saved and the
  // list offers it.
  const country = zone || !isOffered ? saved.country : textOf(wished);
  const countriesOf = (wanted: string) =>
    countries
      .filter(({ group }) => group === wanted)
      .map(({ code, name }) => option(code, name, code === country));
  return html`
    <div class="${prefix}-tz"${attributes({
      [`data-${prefix}-tz`]: true,
      [`data-${prefix}-tz-saved`]: saved.zone,
      [`data-${prefix}-tz-saved-country`]: saved.country,
      [`data-${prefix}-tz-blank`]: blank,
    })}>
      <select data-${prefix}-key="tz-country" aria-label="Country">
        ${option('', blank, country === '')}
        <optgroup label="Common">${countriesOf('common')}</optgroup>
        <optgroup label="All countries">${countriesOf('all')}</optgroup>
        ${countriesOf('utc')}
      </select>
      <select${key}>${zonesOf(country, zone, saved, blank, now)}</select>
      <p class="${prefix}-tz-summary" data-${prefix}-tz-summary>${summaryOf(canonicalZone(zone) ?? zone, now)}</p>
    </div>`;
}

function option(value: string, label: string, selected: boolean): Markup {
  return html`<option${attributes({ value, selected })}>${label}</option>`;
}

/** A platform may come without the clocks of the world. */
function hasZones(now: Date): boolean {
  // One of these countries having zones is enough to draw the full picker.
  return ['US', 'GB', 'DE'].some((country) => zoneOptions(country, now).length > 0);
}

function plainZones(saved: string, blank: string): Markup[] {
  const zones = timeZones();
  // A saved zone that the platform doesn't list is added at the end, or the browser would show
  // another option as chosen.
  const all = saved === '' || zones.includes(saved) ? zones : [...zones, saved];
  return [option('', blank, saved === ''), ...all.map((zone) => option(zone, zone, zone === saved))];
}

function zonesOf(country: string, wanted: string, saved: Saved, blank: string, now: Date): Markup[] {
  if (country === '') return [option('', blank, true)];
  const choices = zoneOptions(country, now).map(({ zone, label }) => ({ value: zone, label }));
  const isKnown = (zone: string | null) => choices.some(({ value }) => value === zone);
  // Only under its own country is an unlisted saved zone added, so that saving again doesn't
  // replace it. It is compared by its canonical name first: an old alias of a listed zone isn't
  // missing.
  const isMissing =
    saved.zone !== '' && saved.country === country && !isKnown(canonicalZone(saved.zone) ?? saved.zone);
  if (isMissing) choices.push({ value: saved.zone, label: `${saved.zone} (saved)` });
  // The second try finds a zone that was added just above under its saved name. If neither name is
  // listed, the first choice is selected.
  const known = [canonicalZone(wanted), wanted].find(isKnown);
  const selected = known ?? choices[0]?.value;
  return choices.map(({ value, label }) => option(value, label, value === selected));
}

function summaryOf(zone: string, now: Date): string {
  const summary = timeZoneSummaryText(zone, now);
  // An empty summary stays empty instead of becoming " there".
  return summary && `${summary} there`;
}

export function readTimezone(root: Element, given?: WidgetOptions): string {
  return chosen(root, 'timezone', prefixOf(given));
}

export function readTimezoneCountry(root: Element, given?: WidgetOptions): string {
  return chosen(root, 'tz-country', prefixOf(given));
}

/**
 * A missing list reads as an empty string, just like the blank option.
 */
function chosen(root: Element, key: string, prefix: string): string {
  return root.querySelector<HTMLSelectElement>(`[data-${prefix}-key="${key}"]`)?.value ?? '';
}

/** Lists the zones of the country that was chosen, and tells about the one that is chosen now. */
export function followZone(changed: Element, given?: WidgetOptions): void {
  const prefix = prefixOf(given);
  const key = changed.getAttribute(`data-${prefix}-key`);
  const picker = changed.closest(`[data-${prefix}-tz]`);
  const zones = picker?.querySelector<HTMLSelectElement>(`[data-${prefix}-key="timezone"]`);
  // Changes of other fields end here, and so does the plain list, which has no picker around it.
  if (!picker || !zones || (key !== 'timezone' && key !== 'tz-country')) return;
  const told = (name: string) => picker.getAttribute(`data-${prefix}-tz-${name}`) ?? '';
  const now = new Date(serviceNow());
  if (key === 'tz-country') {
    const saved = { zone: told('saved'), country: told('saved-country') };
    const country = readTimezoneCountry(picker, given);
    zones.innerHTML = html`${zonesOf(country, '', saved, told('blank'), now)}`.toString();
  }
  // Has to come after the rebuild, because `zones.value` is then the zone newly selected.
  const summary = picker.querySelector(`[data-${prefix}-tz-summary]`);
  if (summary) summary.textContent = summaryOf(zones.value, now);
}
