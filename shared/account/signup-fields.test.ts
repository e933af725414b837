/*
 * Tests each field's rule at its limits, then the whole form, where the messages are collected by
 * field.
 */
import { describe, expect, test } from 'vitest';
import { validateEmail, validatePassword, validateSignup, validateUsername } from './signup-fields';

const BAD_USERNAME = 'Username must be 3–30 letters, numbers, _ or -.';
const BAD_EMAIL = 'Enter a valid email address.';

// The length counts after trimming: " abc " passes with three characters, " ab " fails with two.
test.each([
  [' abc ', null],
  ['a'.repeat(30), null],
  ['a'.repeat(31), BAD_USERNAME],
  [' ab ', BAD_USERNAME],
  ['a.b', BAD_USERNAME],
  ['  ', 'Enter a username.'],
  [undefined, 'Enter a username.'],
])('the username %j gives the error %j', (username, message) => {
  expect(validateUsername(username)).toBe(message);
});

test.each([
  [' a@b.c ', null],
  [`${'a'.repeat(250)}@b.c`, null],
  [`${'a'.repeat(251)}@b.c`, BAD_EMAIL],
  ['a@b', BAD_EMAIL],
  ['a b@c.de', BAD_EMAIL],
  ['a@b@c.de', BAD_EMAIL],
  ['a@.c', BAD_EMAIL],
  ['', 'Enter your email address.'],
])('the e-mail address %j gives the error %j', (email, message) => {
  expect(validateEmail(email)).toBe(message);
});

// Six spaces are valid and five are too short, since passwords are measured without trimming.
test.each([
  ['      ', null],
  ['p'.repeat(128), null],
  ['p'.repeat(129), 'Password must be at most 128 characters.'],
  ['     ', 'Password must be at least 6 characters.'],
])('the password %j gives the error %j', (password, message) => {
  expect(validatePassword(password)).toBe(message);
});

describe('the whole form', () => {
  const form = { username: 'rolf', email: 'a@b.c', password: 'secret', acceptedTos: true };

  test('is valid without a second password field', () => {
    expect(validateSignup(form)).toEqual({ ok: true, errors: {} });
  });

  test('has an error for each invalid field', () => {
    // The empty confirmation is a string and is therefore checked, unlike a missing one. The text
    // 'true' doesn't count as consent; only the boolean does.
    expect(validateSignup({ ...form, email: 'a', confirmPassword: '', acceptedTos: 'true' })).toEqual({
      ok: false,
      errors: {
        email: BAD_EMAIL,
        confirmPassword: 'Re-enter your password.',
        acceptedTos: 'Agree to the Terms of Service and Privacy Policy to continue.',
      },
    });
    // The trailing space makes the two passwords differ, because neither is trimmed before the
    // comparison.
    expect(validateSignup({ ...form, confirmPassword: 'secret ' }).errors).toEqual({
      confirmPassword: "Passwords don't match.",
    });
  });
});
