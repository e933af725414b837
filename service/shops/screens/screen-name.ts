import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { cutText } from '#shared/lib/texts';
import { Refusal } from '../../core/refusal';

/** What a screen or a preset is to be called. */
export function readScreenName(value: string): string {
  const name = cutText(value.trim(), SCREEN_NAME_MAX);
  if (name === '') throw new Refusal(400, 'Type a name first.');
  return name;
}
