/*
 * Draws a time zone field as markup and keeps it current after changes. With the host's time zone
 * library, `timezoneSelect` draws a country list, a zone list and a summary; without it, one plain
 * list of zone names. What a later redraw needs (the saved zone, its country and the blank label)
 * is kept in data attributes on the surrounding element, where `followZone` finds it. Both build
 * the zone list with `zonesOf`. The `read…` functions take the values from the lists, by the same
 * prefix.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { timezonesModule } from '#shared/times/page-module';
import { UTC_COUNTRY } from '#shared/times/zone-picker';
import { prefixOf, type WidgetOptions } from './widget';

export interface ZoneFieldOptions extends WidgetOptions {
  /** Id of the list of time zones, for its label. */
  id?: string;
  blankLabel?: string;
  /** Preselected if no time zone is saved. */
  country?: string;
  now?: Date;
}

/** The shop's saved time zone. It is listed even if the table of zones doesn't have it. */
interface Saved {
  zone: string;
  /** The country whose list has the zone. */
  country: string;
}

/** Used if the browser can't list its time zones. */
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

export function timeZones(): string[] {
  // `Intl.supportedValuesOf` doesn't exist in older browsers; the call then throws and the fixed
  // list is used.
  try {
    const zones = Intl.supportedValuesOf('timeZone');
    return zones.length > 0 ? zones : FALLBACK_ZONES;
  } catch {
    return FALLBACK_ZONES;
  }
}

/** Selects a country and then one of its time zones, with their current local time. */
export function timezoneSelect(savedZone?: string | null, given?: ZoneFieldOptions | null): string {
  const { id: wantedId, blankLabel, country: wished, now = new Date(serviceNow()) } = recordOf(given);
  const prefix = prefixOf(given);
  const zone = textOf(savedZone);
  const blank = textOf(blankLabel) || 'No time zone set';
  // An id must begin with a letter and have at most 64 characters; any other is dropped, and the
  // list gets its own `aria-label` instead.
  const id = /^[a-z][\w-]{0,63}$/i.test(textOf(wantedId)) ? wantedId : null;
  const key = attributes({ [`data-${prefix}-key`]: 'timezone', id, 'aria-label': id ? null : 'Time zone' });
  const table = zoneTable(now);
  if (!table) return String(html`<select${key}>${plainZones(zone, blank)}</select>`);

  // A saved zone that the table can't place goes under `UTC_COUNTRY`, so that some country's list
  // has it. Without a saved zone both parts are empty.
  const saved = { zone, country: zone && (table.countryOfZone(zone) ?? UTC_COUNTRY) };
  const countries = table.countryOptions();
  // The wished country counts only if no zone is saved and the table offers its code. If neither a
  // saved zone nor an offered country is given, `country` is empty and both lists start on the
  // blank label.
  const isOffered = countries.some(({ code }) => code === wished);
  const country = zone || !isOffered ? saved.country : textOf(wished);
  const countriesOf = (wanted: string) =>
    countries
      .filter(({ group }) => group === wanted)
      .map(({ code, name }) => option(code, name, code === country));
  return String(html`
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
      <select${key}>${zonesOf(table, { country, wanted: zone, saved, blank, now })}</select>
      <p class="${prefix}-tz-summary" data-${prefix}-tz-summary>${summaryOf(table, table.canonicalZone(zone) ?? zone, now)}</p>
    </div>`);
}

function option(value: string, label: string, selected: boolean): Markup {
  return html`<option${attributes({ value, selected })}>${label}</option>`;
}

const NEEDED = ['countryOptions', 'zoneOptions', 'zoneSummary', 'countryOfZone', 'canonicalZone'] as const;
type ZoneTable = Pick<typeof timezonesModule, (typeof NEEDED)[number]>;

/** The host's time zone library, or null if it is missing or the browser lacks time zone data. */
function zoneTable(now: Date): ZoneTable | null {
  const table = library('timezones');
  if (!isWhole(table)) return null;
  // The functions can exist and still yield nothing for lack of time zone data, so they are tried
  // with three countries; one non-empty list is enough.
  const hasZones = ['US', 'GB', 'DE'].some((country) => attempt(table.zoneOptions, country, now)?.length);
  return hasZones ? table : null;
}

function isWhole(table: Partial<ZoneTable>): table is ZoneTable {
  return NEEDED.every((name) => typeof table[name] === 'function');
}

function plainZones(saved: string, blank: string): Markup[] {
  const zones = timeZones();
  // A saved zone that isn't listed is added at the end. With the 14 fallback zones and
  // 'Asia/Tokyo' saved, the list has the blank option and 15 zones, the last one selected.
  const all = saved === '' || zones.includes(saved) ? zones : [...zones, saved];
  return [option('', blank, saved === ''), ...all.map((zone) => option(zone, zone, zone === saved))];
}

interface ZoneChoice {
  country: string;
  wanted: string;
  saved: Saved;
  blank: string;
  now: Date;
}

function zonesOf(table: ZoneTable, { country, wanted, saved, blank, now }: ZoneChoice): Markup[] {
  const { canonicalZone, zoneOptions } = table;
  if (country === '') return [option('', blank, true)];
  const choices = zoneOptions(country, now).map(({ zone, label }) => ({ value: zone, label }));
  const isKnown = (zone: string | null) => choices.some(({ value }) => value === zone);
  // Checks the saved zone by its canonical name, so an alias of a listed zone isn't added a second
  // time. Lists of other countries don't get the saved zone.
  const isMissing =
    saved.zone !== '' && saved.country === country && !isKnown(canonicalZone(saved.zone) ?? saved.zone);
  if (isMissing) choices.push({ value: saved.zone, label: `${saved.zone} (saved)` });
  // Looked up after the push, so a saved zone that was just added can be selected, too. With
  // `wanted` empty, as after a change of country, the first zone of the list is selected.
  const known = [canonicalZone(wanted), wanted].find(isKnown);
  const selected = known ?? choices[0]?.value;
  return choices.map(({ value, label }) => option(value, label, value === selected));
}

function summaryOf({ zoneSummary }: ZoneTable, zone: string, now: Date): string {
  const summary = zone && attempt(zoneSummary, zone, now);
  if (!summary) return '';
  const { note, offsetNow, offsetSummer, localTime } = summary;
  const offset = (minutes: number) => library('timezones').formatUtcOffset?.(minutes) ?? '';
  // `offsetSummer` is compared with null because 0 is an offset, too. Empty parts drop out before
  // the rest is joined.
  const parts = [
    note,
    `${offset(offsetNow)} now`,
    offsetSummer !== null && `${offset(offsetSummer)} in summer`,
    localTime && `${localTime} there`,
  ];
  return parts.filter(Boolean).join(' · ');
}

export function readTimezone(root: Element, given?: WidgetOptions): string {
  return chosen(root, 'timezone', prefixOf(given));
}

export function readTimezoneCountry(root: Element, given?: WidgetOptions): string {
  return chosen(root, 'tz-country', prefixOf(given));
}

/**
 * The first match below `root` counts. Empty if there is none, as for the country when only the
 * plain list was drawn.
 */
function chosen(root: Element, key: string, prefix: string): string {
  return root.querySelector<HTMLSelectElement>(`[data-${prefix}-key="${key}"]`)?.value ?? '';
}

/** Updates the list of zones after a change of country, and the summary after either change. */
export function followZone(changed: Element, given?: WidgetOptions): void {
  const prefix = prefixOf(given);
  const key = changed.getAttribute(`data-${prefix}-key`);
  const picker = changed.closest(`[data-${prefix}-tz]`);
  const zones = picker?.querySelector<HTMLSelectElement>(`[data-${prefix}-key="timezone"]`);
  if (!picker || !zones || (key !== 'timezone' && key !== 'tz-country')) return;
  const told = (name: string) => picker.getAttribute(`data-${prefix}-tz-${name}`) ?? '';
  const now = new Date(serviceNow());
  const table = zoneTable(now);
  if (!table) return;
  if (key === 'tz-country') {
    const saved = { zone: told('saved'), country: told('saved-country') };
    const country = readTimezoneCountry(picker, given);
    // Must come before the summary, which reads the newly selected zone from the list. A change
    // can arrive twice, from the page's listener and from `handleChange`; the list is then built
    // the same way again.
    zones.innerHTML = String(
      html`${zonesOf(table, { country, wanted: '', saved, blank: told('blank'), now })}`,
    );
  }
  const summary = picker.querySelector(`[data-${prefix}-tz-summary]`);
  if (summary) summary.textContent = summaryOf(table, zones.value, now);
}
