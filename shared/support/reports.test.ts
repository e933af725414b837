/*
 * Checks the texts for refused reports and which values count as a category for reporting a
 * player.
 */
import { expect, test } from 'vitest';
import { isReportCategory, reportBlockedMessage } from './reports';

test.each([
  ['ACCOUNT_TOO_NEW', 'Accounts can report after 7 days.'],
  ['EMAIL_UNVERIFIED', 'Verify your email to report.'],
  ['', 'Verify your email to report.'],
  [undefined, 'Verify your email to report.'],
])('a report refused with %o has a helpful text', (code, message) => {
  expect(reportBlockedMessage(code)).toBe(message);
});

// "spam" is a reason for chat messages only, and "Harassment" fails for its capital letter.
test('only the categories for players are valid when a player is reported', () => {
  expect(['camera_areas', 'Harassment', 'spam', null].filter(isReportCategory)).toEqual(['camera_areas']);
});
