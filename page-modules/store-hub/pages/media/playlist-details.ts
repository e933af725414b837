/*
 * Draws the name and duration fields from a draft's strings, leaving event handling and validation
 * to the caller.
 */
import { textField } from '#modules/kit/pieces/fields';
import { html, type Markup } from '#shared/lib/markup';
import { limits } from './media-checks';
import type { PlaylistDetails } from './playlist-draft';

export function detailFields(
  details: PlaylistDetails,
  on: Readonly<Record<keyof PlaylistDetails, Markup>>,
  { isNew = false } = {},
): Markup {
  // The limits become input attributes, which guide typing; submitted values still go through
  // `readDetails`, which turns the strings into a checked result.
  const { nameMax, secondsMin, secondsMax } = limits();
  return html`
    ${textField({
      name: 'playlist-name',
      label: 'Name',
      value: details.name,
      on: on.name,
      control: { maxlength: nameMax, autocomplete: 'off', autofocus: isNew },
    })}
    ${textField({
      name: 'playlist-seconds',
      label: 'Seconds per slide',
      type: 'number',
      value: details.seconds,
      on: on.seconds,
      control: { min: secondsMin, max: secondsMax, step: 1 },
    })}`;
}
