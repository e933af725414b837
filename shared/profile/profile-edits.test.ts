/*
 * Checks what remains of the text, interests and social links that a member types into a profile.
 * Each cleaning function gets raw input, and the expectation is the value to be stored: text that
 * is blank or not a string becomes null, while a refused link is left out.
 */
import { expect, test } from 'vitest';
import { cleanInterests } from './interests';
import { cleanLocation, cleanTagline } from './profile-texts';
import { sanitizeSocials, socialLink } from './social-links';

// A run of blanks and invisible characters becomes one space, even a zero-width space within a
// word. The text is trimmed before it is cut, so a cut after 119 letters and a space keeps that
// space as the 120th character.
test.each([
  ['one\u200Btwo', 'one two'],
  ['  a \n\t b\u202E ', 'a b'],
  [' \u2060\uFEFF ', null],
  [42, null],
  [`${'x'.repeat(119)} cut off`, `${'x'.repeat(119)} `],
])('the tagline %j is kept as %j', (typed, kept) => {
  expect(cleanTagline(typed)).toBe(kept);
});

test('a location is shorter than a tagline', () => {
  expect(cleanLocation('x'.repeat(81))).toHaveLength(80);
});

test('interests are known ones, each once, eight at most', () => {
  expect(cleanInterests(['events', 'strategy', 'events', 'gambling', null])).toEqual(['strategy', 'events']);
  const all = ['collecting', 'deckbuilding', 'teaching', 'events', 'community', 'casual'];
  expect(cleanInterests([...all, 'competitive', 'cooperative', 'tcgs', 'strategy'])).not.toContain(
    'collecting',
  );
  expect(cleanInterests('events')).toEqual([]);
});

// Websites are bare host names, without a scheme or path, and are stored in lower case; handles
// keep their case. The long cases are just over the limits: a label of 64 characters where 63 are
// allowed, a host of 49 * 2 + 3 = 101 where 100 are, and a handle of 65 where 64 are.
test.each([
  ['website', ' Games.Example.ORG ', 'games.example.org'],
  ['website', 'https://games.example.org', undefined],
  ['website', 'games.example.org/me', undefined],
  ['website', 'localhost', undefined],
  ['website', 'example.c0m', undefined],
  ['website', 'xn--pple-43d.com', undefined],
  ['website', '-games.example.org', undefined],
  ['website', 'games..org', undefined],
  ['website', `${'a'.repeat(64)}.org`, undefined],
  ['website', `${'a.'.repeat(49)}org`, undefined],
  ['twitch', ' Some.One-Else ', 'Some.One-Else'],
  ['discord', 'someone#1234', 'someone#1234'],
  ['youtube', '._-', undefined],
  ['youtube', 'some one', undefined],
  ['twitch', 'a'.repeat(65), undefined],
  ['myspace', 'tom', undefined],
])('the %s link %j is saved as %j', (kind, typed, saved) => {
  expect(sanitizeSocials({ [kind]: typed })).toEqual(saved === undefined ? {} : { [kind]: saved });
});

test('links lead to the channel, and Discord has none', () => {
  expect(socialLink('twitch', 'someone')).toBe('https://www.twitch.tv/someone');
  expect(socialLink('youtube', 'someone')).toBe('https://www.youtube.com/@someone');
  expect(socialLink('website', 'example.org')).toBe('https://example.org');
  // No link is the right answer for a kind without profile pages, an unknown kind and an empty
  // handle.
  for (const [kind, handle] of [
    ['discord', 'someone'],
    ['myspace', 'tom'],
    ['twitch', ''],
  ]) {
    expect(socialLink(kind, handle), kind).toBeNull();
  }
});
