import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { cutText } from '#shared/lib/texts';
import { Refusal } from '../../core/refusal';

/** Validates the name of a screen or preset. */
export function readScreenName(value: string): string {
  const name = cutText(value.trim(), SCREEN_NAME_MAX);
  if (name === '') throw new Refusal(400, 'Type a name first.');
  return name;
}
