/*
 * Holds the format editor and its validation together: when a choice makes a preset invalid, the
 * message has to appear in the drawn fields, or the organizer could not find what to correct. Both
 * tests build the format as the editor does, by laying the result of `fitted` over the old format.
 */
import { expect, test } from 'vitest';
import { esc } from '#shared/lib/markup';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { validateFormatConfig } from '#shared/tournament/formats/format-validation';
import '#modules/kit/frame/testing/installed-libraries';
import { formatFieldEditor } from './format-editor';
import { FORMAT_CHOICES, fitted } from './format-fields';

const CHANGES = Object.values(FORMAT_CHOICES).flatMap(({ options }) => options.map(({ changes }) => changes));

test.each(Object.values(FORMAT_PRESETS_V2))(
  'after any change to "$displayName", each error is shown at a visible field',
  ({ config }) => {
    // Each choice starts from the untouched preset, so the choices are tested singly and not in
    // combination.
    for (const changes of CHANGES) {
      const format = { ...config, ...fitted(config, changes) };
      const drawn = formatFieldEditor({
        place: 'format',
        format,
        gameType: 'DICE_THRONE',
        fieldErrors: [],
        isLocked: false,
        change() {},
      }).toString();
      // The drawn text is markup, so the message must be escaped in the same way before it is
      // searched for.
      for (const { message } of validateFormatConfig(format).errors) expect(drawn).toContain(esc(message));
    }
  },
);

test('selecting teams switches to Swiss and one hero', () => {
  const { config } = FORMAT_PRESETS_V2.groups_topcut;
  const format = { ...config, ...fitted(config, { teamSize: 2 }) };
  expect(format).toMatchObject({ structure: 'swiss', heroRule: 'single', bring: 1, ban: 0 });
  expect(validateFormatConfig(format).ok).toBe(true);
});
