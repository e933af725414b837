/*
 * Turns the answer to a failed demo request into the text for the user. A known error code wins
 * over the status, so that the text names the field to correct. After that come fixed texts for
 * 404 and 429, then a short message from a 400 answer, and last the hub's general text.
 */
import type { ApiResult } from '#modules/kit/frame/host-api';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { isRecord, ownValue } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

const NOT_ACCEPTED = 'The build form sent something the server does not accept.';
const TOO_MANY = 'Too many builds this hour.';

const DEMO_ERROR_TEXTS = {
  demo_limit: 'You already have 5 live demos. End one first.',
  rate_limited: TOO_MANY,
  invalid_shop: 'Pick a shop first.',
  invalid_size: 'Pick a size from the list.',
  invalid_preset: 'Pick a format from the list.',
  invalid_game: 'Pick a game from the list.',
  invalid_name: 'That name is not allowed. Use up to 60 characters.',
  invalid_staff_seat: 'Take seat 1 must be on or off.',
  preset_game_mismatch: '2v2 Teams is only available for Dice Throne.',
  unknown_field: NOT_ACCEPTED,
  invalid_body: NOT_ACCEPTED,
  invalid_query: 'Use letters, numbers and spaces only.',
};

/** Longer messages are technical output, not meant for users. */
const TEXT_MAX = 200;

export function demoErrorText(answer: ApiResult, failure: string): string {
  // The request itself worked here, but its body was of no use, such as a build answer without an
  // id.
  if (answer.status >= 200 && answer.status < 300) return 'The server sent an unexpected response.';
  const said = isRecord(answer.data) ? textOf(answer.data.error) : '';
  const known = ownValue(DEMO_ERROR_TEXTS, said);
  if (known) return known;
  if (answer.status === 404) return 'That shop isn’t available.';
  if (answer.status === 429) return TOO_MANY;
  if (answer.status === 400 && said && said.length <= TEXT_MAX) return said;
  // Without the data, the general text cannot repeat a message that was passed over above.
  return hubApiErrorText({ ...answer, data: null }, failure);
}
