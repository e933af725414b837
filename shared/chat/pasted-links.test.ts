/*
 * Checks that links to the rules site become share tokens while the text around them is kept.
 */
import { expect, test } from 'vitest';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { rewriteRulesLinks } from './pasted-links';

/**
 * The host without its scheme, to test links typed as a bare host name.
 */
const HOST = RULES_SITE_ORIGIN.replace('https://', '');

// Closing punctuation isn't part of a link: `!` and `).` follow the token in the result.
test.each([
  ['no link at all, https://example.com', 'no link at all, https://example.com'],
  [`see ${RULES_SITE_ORIGIN}/#token/burn!`, 'see <share:scrollwick:token-burn>!'],
  [`(look at ${HOST.toUpperCase()}/#faq).`, '(look at <share:scrollwick:section-faq>).'],
])('%j is sent as %j', (draft, text) => {
  expect(rewriteRulesLinks(draft)).toEqual({ text, rejected: false });
});

test("a value that isn't a string is returned unchanged", () => {
  expect(rewriteRulesLinks(null)).toEqual({ text: null, rejected: false });
});

// The valid link is still replaced, and the other one stays in the text with its full stop.
test('a single link without a page rejects the whole draft', () => {
  expect(rewriteRulesLinks(`${HOST} and ${HOST}/#secret.`)).toEqual({
    text: `<share:scrollwick:home> and ${HOST}/#secret.`,
    rejected: true,
  });
});
