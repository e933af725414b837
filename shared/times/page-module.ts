import {
  canonicalZone,
  countryOfZone,
  countryOptions,
  formatUtcOffset,
  UTC_COUNTRY,
  UTC_LABEL,
  UTC_ZONE,
  utcOffsetMinutes,
  zoneOptions,
  zoneSummary,
} from './zone-picker';

/** What the time zone picker of the shop forms finds on the `QLMR` namespace, as `timezones`. */
export const timezonesModule = {
  UTC_COUNTRY,
  UTC_LABEL,
  UTC_ZONE,
  canonicalZone,
  countryOfZone,
  countryOptions,
  formatUtcOffset,
  utcOffsetMinutes,
  zoneOptions,
  zoneSummary,
};
