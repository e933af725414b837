/*
 * Lets the player pick a time zone in two steps, first a country and then one of its zones. The
 * parent owns the zone; the country is derived from it where possible and remembered here
 * otherwise. Choosing a country therefore also reports a zone to the parent.
 */
import { useState } from 'react';
import { serviceNow } from '#shared/lib/now';
import {
  canonicalZone,
  countryOfZone,
  countryOptions,
  timeZoneSummaryText,
  UTC_COUNTRY,
  zoneOptions,
} from '#shared/times/zone-picker';
import { Field } from '../../core/kit/fields/field';

/**
 * The headings of the country list. Options of the group `utc` have none and follow at the end.
 */
const GROUPS = [
  { group: 'common', label: 'Common' },
  { group: 'all', label: 'All countries' },
] as const;

interface TimeZonePickerProps {
  /** IANA name; "" if none is selected. */
  value: string;
  /**
   * Receives "" if the player picks no zone or the chosen country offers none.
   */
  onChange: (zone: string) => void;
  id: string;
  error?: string | undefined;
}

/** Selects a time zone by country. Options include the current time there. */
export function TimeZonePicker({ value, onChange, id, error }: TimeZonePickerProps) {
  // Fixed on mounting, so that the times in the options and in the hint agree and don't shift
  // between renders.
  const [now] = useState(() => new Date(serviceNow()));
  /** Used only while the selected zone belongs to no country. */
  const [chosenCountry, setChosenCountry] = useState(value ? UTC_COUNTRY : 'US');
  // The zone's own country wins, so the two lists can't contradict each other.
  const country = countryOfZone(value) ?? chosenCountry;
  // Options are compared by canonical name. A zone that isn't among them gets an extra "(saved)"
  // option, since a select can't show a value it has no option for.
  const zone = canonicalZone(value) ?? value;
  const zones = zoneOptions(country, now);
  const countries = countryOptions();
  const listed = (wanted: string) =>
    countries
      .filter(({ group }) => group === wanted)
      .map(({ code, name }) => (
        <option key={code} value={code}>
          {name}
        </option>
      ));

  function chooseCountry(next: string) {
    // Needed if the new country's first zone is missing or belongs to no country; the selection
    // would otherwise jump back.
    setChosenCountry(next);
    onChange(zoneOptions(next, now)[0]?.zone ?? '');
  }
  function chooseZone(next: string) {
    // Keeps the country on display. If the player picks "No time zone set", the zone no longer
    // tells the country, and this value takes over.
    setChosenCountry(country);
    onChange(next);
  }
  return (
    <div className="qlmr-submit__zone">
      <Field label="Zone country">
        {(control) => (
          <select {...control} value={country} onChange={({ target }) => chooseCountry(target.value)}>
            {GROUPS.map(({ group, label }) => (
              <optgroup key={group} label={label}>
                {listed(group)}
              </optgroup>
            ))}
            {listed('utc')}
          </select>
        )}
      </Field>
      <Field id={id} label="Time zone" hint={timeZoneSummaryText(zone, now)} error={error ?? null}>
        {(control) => (
          <select {...control} value={zone} onChange={({ target }) => chooseZone(target.value)}>
            <option value="">No time zone set</option>
            {zone && !zones.some((option) => option.zone === zone) && (
              <option value={zone}>{value} (saved)</option>
            )}
            {zones.map((option) => (
              <option key={option.zone} value={option.zone}>
                {option.label}
              </option>
            ))}
          </select>
        )}
      </Field>
    </div>
  );
}
