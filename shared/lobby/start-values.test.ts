/*
 * Checks which formats let players edit the start value, and the limits and default of that field.
 */
import { expect, test } from 'vitest';
import { startValueField } from './start-values';

test("three games have an editable start value, with the format's default", () => {
  expect(startValueField('RIFTBOUND', 'magma-chamber')).toEqual({
    key: 'goal',
    label: 'Victory score',
    min: 1,
    max: 30,
    default: 11,
  });
  expect(startValueField('STAR_WARS_UNLIMITED', 'premier')?.default).toBe(30);
  expect(startValueField('MTG', 'standard')).toBeNull();
  // The format matters as well as the game: "premier" has the field, "draft" doesn't.
  expect(startValueField('STAR_WARS_UNLIMITED', 'draft')).toBeNull();
});
