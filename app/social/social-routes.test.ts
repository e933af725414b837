/*
 * Pins down how the address of the social hub is read and written.
 */
import { expect, test } from 'vitest';
import { normalizeSocialTab, parseFeedKey, socialHref } from './social-routes';

test.each([
  ['friends', 'friends'],
  ['channels', 'feeds'],
  ['global', 'feeds'],
  [null, 'feeds'],
])('the parameter %s selects the tab %s', (value, tab) => {
  expect(normalizeSocialTab(value)).toBe(tab);
});

// The text is split at the first colon, so "house:a:b" has the key "a:b". "game:MTG" has the right
// form but no known kind.
test.each([
  ['house:a:b', { kind: 'house', key: 'a:b' }],
  ['house:', null],
  [':general', null],
  ['general', null],
  ['game:MTG', null],
  ['', null],
  [null, null],
])('the parameter %s selects the feed %j', (text, feed) => {
  expect(parseFeedKey(text)).toEqual(feed);
});

// The default feed is left out, and another tab drops the feed but keeps the game.
test.each([
  [{}, '/social'],
  [{ tab: 'feeds', feed: { kind: 'topic', key: 'general' } }, '/social'],
  [{ feed: { kind: 'shop', key: 'a b' }, game: 'MTG' }, '/social?feed=shop%3Aa+b&game=MTG'],
  [{ tab: 'chats', feed: { kind: 'shop', key: 's1' }, game: 'MTG' }, '/social?tab=chats&game=MTG'],
] as const)('%j is at %s', (place, href) => {
  expect(socialHref(place)).toBe(href);
});
