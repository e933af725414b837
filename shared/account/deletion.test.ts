/*
 * Covers the confirmation check, the choice of the error text and the sentences that contain the
 * deletion date.
 */
import { expect, test } from 'vitest';
import {
  deletionConfirmValid,
  deletionErrorMessage,
  deletionScheduledNotice,
  restorePromptText,
} from './deletion';

test('deleting requires a password and the exact word', () => {
  expect(deletionConfirmValid('pw', 'DELETE')).toBe(true);
  expect(deletionConfirmValid('pw', 'delete')).toBe(false);
  expect(deletionConfirmValid('', 'DELETE')).toBe(false);
});

// The rows follow the order of precedence: the service's text wins over the code, the code over
// the status 429, and a body of null ends at the general failure text.
test.each([
  [400, { error: 'You own a tournament.', code: 'BAD_PASSWORD' }, 'You own a tournament.'],
  [429, { error: '', code: 'BAD_PASSWORD' }, 'Incorrect password.'],
  [429, {}, 'Too many attempts. Try again in a while.'],
  [500, null, 'Could not delete the account. Try again shortly.'],
])('the status %j with %j shows the error %j', (status, body, message) => {
  expect(deletionErrorMessage(status, body)).toBe(message);
});

test('the notices include the date if the service has sent it', () => {
  expect(deletionScheduledNotice('2026-03-05T12:00:00')).toBe(
    'Your account is scheduled for deletion on March 5, 2026. Sign in before then to restore it.',
  );
  // A value that can't be read as a date must still give a complete sentence, so the fallback
  // words take the place of the day.
  expect(restorePromptText('soon')).toBe(
    'Your account is scheduled for deletion on the scheduled date. Restore it?',
  );
});
