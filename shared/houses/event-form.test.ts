/*
 * Checks that validateHouseEventForm names the right error for one bad field at a time, and that
 * its payload holds trimmed values and no empty ones. Each case starts from FILLED, which is valid
 * as it stands.
 */
import { expect, test } from 'vitest';
import { NEW_HOUSE_EVENT, validateHouseEventForm } from './event-form';

const FILLED = { ...NEW_HOUSE_EVENT, name: ' Late dice ', startsAt: '2030-01-05T20:00' };
/**
 * Computed instead of written out: a date and time without a zone is read as local, so the instant
 * depends on where the test runs.
 */
const startsAt = new Date('2030-01-05T20:00').toISOString();

test.each([
  [{ name: ' ' }, 'Enter an event name.'],
  [{ startsAt: '' }, 'Choose when the event starts.'],
  [{ startsAt: 'soon' }, 'Enter a valid start date and time.'],
  [{ endsAt: 'late' }, 'Enter a valid end date and time.'],
  [{ maxPlayers: '0' }, 'Max players must be a whole number of 1 or more.'],
  [{ maxPlayers: '2.5' }, 'Max players must be a whole number of 1 or more.'],
])('an event with %j is refused: %s', (changes, error) => {
  expect(validateHouseEventForm({ ...FILLED, ...changes })).toEqual({ error });
});

test('empty fields are omitted', () => {
  expect(validateHouseEventForm(FILLED).payload).toEqual({ name: 'Late dice', type: 'game-night', startsAt });
  const full = {
    ...FILLED,
    type: 'meetup',
    endsAt: '2030-01-05T20:00',
    location: ' Here ',
    maxPlayers: ' 12 ',
  };
  // The end equals the start here, which is accepted.
  expect(validateHouseEventForm(full).payload).toEqual({
    name: 'Late dice',
    type: 'meetup',
    startsAt,
    endsAt: startsAt,
    location: 'Here',
    maxPlayers: 12,
  });
});
