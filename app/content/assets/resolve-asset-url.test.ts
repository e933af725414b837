/*
 * Checks where a picture path leads: to the server, into the installed pack, beside the page or
 * nowhere if it is blocked. Whether there is a desktop bridge and which portraits the pack
 * contains both change the result, so the tests set these up themselves.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { decodeUriRepeatedly, isBlockedAssetReference } from './asset-references';
import { getPackPortraitsVersion, setPackPortraitHeroes, subscribePackPortraits } from './pack-portraits';
import { resolveAssetUrl } from './resolve-asset-url';

const HEROES = '/assets/extracted/characters';

// Removes the bridge again, so that the tests outside this group run as in a browser.
afterEach(() => vi.unstubAllGlobals());

describe('on the desktop', () => {
  // The patterns for server and pack files are case-sensitive, so the path in capitals falls
  // through to the page. Silhouettes and shared files go to the server even on the desktop.
  test.each([
    [`${HEROES}/monk/idle.png`, 'pack-asset://dice-throne/images/monk/idle.png'],
    ['/x/backgrounds/oak.jpg', 'pack-asset://dice-throne/backgrounds/oak.jpg'],
    [`${HEROES}/monk/silhouette/hero.svg`, `${SERVER_ORIGIN}${HEROES}/monk/silhouette/hero.svg`],
    ['/assets/extracted/shared/icons/cp.png', `${SERVER_ORIGIN}/assets/extracted/shared/icons/cp.png`],
    ['/logos/quillmoor-logo.webp', './logos/quillmoor-logo.webp'],
    ['/Assets/Extracted/shared/x.png', './Assets/Extracted/shared/x.png'],
    ['blob:abc', 'blob:abc'],
    ['', ''],
  ])('%j is loaded from %j', (reference, url) => {
    // An empty object will do, as `resolveAssetUrl` only asks whether there is a bridge.
    vi.stubGlobal('desktopBridge', {});
    expect(resolveAssetUrl(reference)).toBe(url);
  });

  test("a portrait is loaded from the server if the installed pack doesn't contain it", () => {
    vi.stubGlobal('desktopBridge', {});
    const portrait = `${HEROES}/shadow-thief/portrait.png`;
    const packUrl = 'pack-asset://dice-throne/images/shadow-thief/portrait.png';
    const listener = vi.fn();
    const unsubscribe = subscribePackPortraits(listener);
    // The version belongs to the module and outlives a test, so only its increase is checked.
    const version = getPackPortraitsVersion();

    // Must come before the first `setPackPortraitHeroes`: while the set is null, the pack is
    // assumed to have the portrait.
    expect(resolveAssetUrl(portrait)).toBe(packUrl);
    setPackPortraitHeroes(['monk']);
    expect(resolveAssetUrl(portrait)).toBe(SERVER_ORIGIN + portrait);
    setPackPortraitHeroes(['shadow-thief']);
    expect(resolveAssetUrl(portrait)).toBe(packUrl);

    unsubscribe();
    // This call comes after unsubscribing, so the version rises by three but the listener has
    // heard of only two changes.
    setPackPortraitHeroes(['shadow-thief']);
    expect(listener).toHaveBeenCalledTimes(2);
    expect(getPackPortraitsVersion()).toBe(version + 3);
  });
});

test('without the desktop application, files of heroes are loaded relative to the page', () => {
  expect(resolveAssetUrl(`${HEROES}/monk/idle.png`)).toBe(`../..${HEROES}/monk/idle.png`);
});

// In the last case, each pass removes one "25". After five of eight, "%2525252e" is left, and its
// percent sign isn't allowed in a path.
test.each([
  ['publisher artwork', `${HEROES}/monk/cards/strike.png`],
  ['publisher artwork in upper case', `${HEROES}/monk/CARDS/strike.png`.replace('assets', 'Assets')],
  ['a rulebook page', '/rulebook/page-1.png'],
  ['a file name with brackets', `${HEROES}/monk/Portrait (1).png`],
  ['an encoded path to a parent folder', 'assets%2fextracted%2f..%2fx.png'],
  ['a path to a parent folder that is encoded twice', '/assets/extracted/%252e%252e/x.png'],
  ['a malformed escape', '/x/%E0%A4%A.png'],
  ['a path that is encoded more than five times', `/assets/extracted/%${'25'.repeat(8)}2e/x.png`],
])('%s is refused', (_, reference) => {
  expect(isBlockedAssetReference(reference)).toBe(true);
  expect(resolveAssetUrl(reference)).toBe('');
});

// Six times "25" leaves "%2541" after five passes, not "A". The second text is done after two
// passes, and a third finds no change.
test('decoding stops after five passes', () => {
  expect(decodeUriRepeatedly(`%${'25'.repeat(6)}41`)).toBe('%2541');
  expect(decodeUriRepeatedly('a%2520b')).toBe('a b');
});
