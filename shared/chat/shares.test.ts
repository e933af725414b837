/*
 * Checks the links of shares in pairs: the one used in the client and the one on the public
 * website, which is empty for kinds without a public page. A second table lists shares that all
 * three functions must refuse.
 */
import { expect, test } from 'vitest';
import { PUBLIC_WEB_ORIGIN } from '#shared/links/origins';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { isValidShare, publicShareLink, shareLinkHref } from './shares';

// Paths can differ between the two: an event is under `events` in the client but under `event` on
// the web.
test.each([
  ['lobby', 'AB12', '#/lobby/AB12', ''],
  ['event', 'e1', '#/events/e1', `${PUBLIC_WEB_ORIGIN}/event/e1`],
  ['shop', 's1', '#/local-shops/s1', `${PUBLIC_WEB_ORIGIN}/shop/s1`],
  ['house', 'h_1', '#/social/houses/h_1', `${PUBLIC_WEB_ORIGIN}/house/h_1`],
  ['player', 'p-1', '#/profile?player=p-1', `${PUBLIC_WEB_ORIGIN}/player/p-1`],
  ['leaderboard', 'MTG', '#/leaderboard?game=MTG', ''],
  ['scrollwick', 'token-burn', `${RULES_SITE_ORIGIN}/#token/burn`, ''],
])('a %s share opens in the client and, if it is public, on the web', (kind, id, href, publicLink) => {
  expect(shareLinkHref(kind, id)).toBe(href);
  expect(publicShareLink(kind, id)).toBe(publicLink);
});

// `toString` is a property that every plain object inherits, and it must not pass as a kind. Game
// types are compared exactly, so `mtg` fails where `MTG` works. `../settings` has characters
// outside the id pattern.
test.each([
  ['deck', 'd1'],
  ['toString', 'd1'],
  ['leaderboard', 'OTHER'],
  ['leaderboard', 'mtg'],
  ['scrollwick', 'hero-nobody'],
  ['player', ''],
  ['player', '../settings'],
  ['player', 'p'.repeat(65)],
  ['player', null],
])('the %s %j cannot be shared', (kind, id) => {
  expect(isValidShare(kind, id)).toBe(false);
  expect(shareLinkHref(kind, id)).toBe('');
  expect(publicShareLink(kind, id)).toBe('');
});
