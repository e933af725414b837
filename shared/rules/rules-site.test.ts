/*
 * Checks that page ids, targets and URLs convert into each other without loss, and that near
 * misses are refused. The first test walks through the full slug lists, so new entries are covered
 * without further work, except for the totals. The others try single ids, targets and URLs at the
 * edges of what is accepted.
 */
import { expect, test } from 'vitest';
import {
  parseRulesRef,
  parseRulesUrl,
  RULES_SITE_ORIGIN,
  type RulesTarget,
  rulesRefId,
  rulesSiteUrl,
} from './rules-site';
import { RULES_HERO_SLUGS, RULES_SECTION_IDS, RULES_TOKEN_SLUGS } from './rules-site-slugs';

const SPIDER_MAN: RulesTarget = { kind: 'hero', slug: 'spiderman' };

test('every page can be found by its id and its URL', () => {
  const ids = [
    'home',
    ...Object.keys(RULES_HERO_SLUGS).map((slug) => `hero-${slug}`),
    ...RULES_TOKEN_SLUGS.map((slug) => `token-${slug}`),
    ...RULES_SECTION_IDS.map((id) => `section-${id}`),
  ];
  for (const id of ids) {
    const target = parseRulesRef(id);
    expect(target, id).not.toBeNull();
    expect(rulesRefId(target)).toBe(id);
    expect(parseRulesUrl(rulesSiteUrl(target)), id).toEqual(target);
  }
  // Written out as numbers so that a list can't gain or lose a distinct entry unnoticed; update
  // them with the lists.
  expect(new Set(ids).size).toBe(1 + 45 + 147 + 323);
});

// "hero-toString" would be found if the lookup reached names that plain objects inherit.
test.each(['Home', 'hero-spider-man', 'hero-toString', 'token-', 'section-nothing', '', null])(
  '%j is not a page',
  (id) => {
    expect(parseRulesRef(id)).toBeNull();
  },
);

test("the site's slug of a hero is only used in URLs", () => {
  expect(rulesRefId(SPIDER_MAN)).toBe('hero-spiderman');
  expect(rulesSiteUrl(SPIDER_MAN)).toBe(`${RULES_SITE_ORIGIN}/#hero/spider-man`);
});

test.each([null, { kind: 'hero', slug: 'spider-man' }, { kind: 'section', id: 'nothing' }] as const)(
  'the target %j has no id and opens the home page',
  (target) => {
    expect(rulesRefId(target)).toBe('');
    expect(rulesSiteUrl(target)).toBe(`${RULES_SITE_ORIGIN}/`);
  },
);

// The URL parser drops 443, the default port of https, and reports a bare "#" as an empty hash.
test.each(['', '/', '/#', ':443/'])("the site's origin followed by %j is the home page", (rest) => {
  expect(parseRulesUrl(RULES_SITE_ORIGIN + rest)).toEqual({ kind: 'home' });
});

// A "?" is refused even after the "#", and a user name needs its own check because `origin` leaves
// it out.
test.each([
  `${RULES_SITE_ORIGIN}/#hero/spiderman`,
  `${RULES_SITE_ORIGIN}/?a=1#faq`,
  `${RULES_SITE_ORIGIN}/#faq?`,
  `${RULES_SITE_ORIGIN}/faq`,
  `${RULES_SITE_ORIGIN}:8443/`,
  RULES_SITE_ORIGIN.replace('https', 'http'),
  RULES_SITE_ORIGIN.replace('//', '//www.'),
  RULES_SITE_ORIGIN.replace('//', '//someone@'),
  'not an address',
])('%s is not the URL of a page', (url) => {
  expect(parseRulesUrl(url)).toBeNull();
});
