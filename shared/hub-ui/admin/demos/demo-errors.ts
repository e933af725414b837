/*
 * Turns the answer to a failed demo request into one sentence for the viewer, from the most exact
 * source to the least: known error names, then the status, then the server's own words.
 */
import { errorText, namedText } from '#shared/api/refusal';
import { hubApiErrorText } from '#shared/hub-ui/change';
import type { ApiResult } from '#shared/ui/page-module/host-api';

const NOT_ACCEPTED = 'The build form sent something the server does not accept.';
const TOO_MANY = 'Too many builds this hour.';

const DEMO_ERROR_TEXTS = {
  rate_limited: TOO_MANY,
  unknown_field: NOT_ACCEPTED,
  invalid_body: NOT_ACCEPTED,
};

/** Longer texts are none for people. */
const TEXT_MAX = 200;

export function demoErrorText(answer: ApiResult, failure: string): string {
  if (answer.status >= 200 && answer.status < 300) return 'The server sent an unexpected response.';
  const known = namedText(answer.data, DEMO_ERROR_TEXTS);
  if (known) return known;
  if (answer.status === 404) return 'That shop isn’t available.';
  if (answer.status === 429) return TOO_MANY;
  const said = errorText(answer.data, '');
  if (answer.status === 400 && said && said.length <= TEXT_MAX) return said;
  // The data is dropped so that the general text cannot quote what was turned down above, such as
  // a 400 with 250 characters.
  return hubApiErrorText({ ...answer, data: null }, failure);
}
