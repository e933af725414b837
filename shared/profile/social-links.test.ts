/*
 * Checks which social links are kept, in which form, and where they lead. Cleaning and linking are
 * separate steps: `sanitizeSocials` yields the stored handle, and `socialLink` puts the address in
 * front of it.
 */
import { expect, test } from 'vitest';
import { sanitizeSocials, socialLink } from './social-links';

// `undefined` means that the link is left out of the result. "._-" has only allowed characters but
// no letter or digit, and "example.c0m" has a digit in its last label, where only letters are
// accepted.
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
  // The second argument of the expectation names the kind in the message if a case of this loop
  // fails.
  for (const [kind, handle] of [
    ['discord', 'someone'],
    ['myspace', 'tom'],
    ['twitch', ''],
  ]) {
    expect(socialLink(kind, handle), kind).toBeNull();
  }
});
