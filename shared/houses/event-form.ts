/*
 * Checks the texts of the event form and builds the request body from them. All conversions come
 * first, with times read in the viewer's zone; then the checks run in order, and the first that
 * fails decides the error.
 */
import type { NewHouseEvent } from '#shared/api/houses';
import { isWholeNumber } from '#shared/lib/numbers';
import { enteredDateTime } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { HOUSE_EVENT_TYPES } from './house-choices';

/** The text in the form fields. */
export type HouseEventForm = Record<
  'name' | 'type' | 'startsAt' | 'endsAt' | 'location' | 'maxPlayers',
  string
>;

export const NEW_HOUSE_EVENT: HouseEventForm = {
  name: '',
  type: HOUSE_EVENT_TYPES[0].value,
  startsAt: '',
  endsAt: '',
  location: '',
  maxPlayers: '',
};

/** Returns the request body or the first error. */
export function validateHouseEventForm(
  form: HouseEventForm,
): { error: string; payload?: undefined } | { payload: NewHouseEvent; error?: undefined } {
  const [name, location, seats] = [form.name.trim(), form.location.trim(), form.maxPlayers.trim()];
  const zone = viewerTimeZone();
  // An empty field gives '' and an unreadable one null. The start refuses both, the end only null,
  // as it is optional.
  const [startsAt, endsAt] = [enteredDateTime(form.startsAt, zone), enteredDateTime(form.endsAt, zone)];
  const maxPlayers = Number(seats);
  if (name === '') return { error: 'Enter an event name.' };
  if (startsAt === '') return { error: 'Choose when the event starts.' };
  if (startsAt === null) return { error: 'Enter a valid start date and time.' };
  if (endsAt === null) return { error: 'Enter a valid end date and time.' };
  // Number('') is 0, so an empty field has to be let through before the range is checked. '2.5'
  // fails as a fraction and '0' as too small.
  if (seats !== '' && !(isWholeNumber(maxPlayers) && maxPlayers >= 1)) {
    return { error: 'Max players must be a whole number of 1 or more.' };
  }
  // Spreading an empty string adds no keys, which keeps empty optional fields out of the body.
  return {
    payload: {
      name,
      type: form.type.trim() || HOUSE_EVENT_TYPES[0].value,
      startsAt,
      ...(endsAt && { endsAt }),
      ...(location && { location }),
      ...(seats && { maxPlayers }),
    },
  };
}
