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

/** Installed as `QLMR.timezones`, for the time zone picker of the shop forms. */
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
