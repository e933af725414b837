import { expect, test } from 'vitest';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { rewriteRulesLinks } from './pasted-links';

const HOST = RULES_SITE_ORIGIN.replace('https://', '');

test.each([
  ['no link at all, https://example.com', 'no link at all, https://example.com'],
  [`see ${RULES_SITE_ORIGIN}/#token/burn!`, 'see <share:scrollwick:token-burn>!'],
  [`(look at ${HOST.toUpperCase()}/#faq).`, '(look at <share:scrollwick:section-faq>).'],
])('%j is sent as %j', (draft, text) => {
  expect(rewriteRulesLinks(draft)).toEqual({ text, rejected: false });
});

test('what is no text holds no link', () => {
  expect(rewriteRulesLinks(null)).toEqual({ text: null, rejected: false });
});

test('one link that names no page holds the whole draft back', () => {
  expect(rewriteRulesLinks(`${HOST} and ${HOST}/#secret.`)).toEqual({
    text: `<share:scrollwick:home> and ${HOST}/#secret.`,
    rejected: true,
  });
});
