/*
 * Checks that a draft is judged by the text that would be sent, after a rules link has become a
 * token or been rejected.
 */
import { expect, test } from 'vitest';
import { shareToken } from '#shared/chat/message-tokens';
import { RULES_LINK_REJECTED } from '#shared/chat/pasted-links';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { outgoingMessage, TOO_LONG } from './outgoing-message';

const HOST = RULES_SITE_ORIGIN.replace('https://', '');

// The last draft has exactly 300 characters before its link is replaced.
test.each([
  [`Read ${HOST}`, { text: `Read ${shareToken('scrollwick', 'home')}` }],
  [`Read ${HOST}/#secret`, { refusal: RULES_LINK_REJECTED }],
  [`${'a'.repeat(300 - HOST.length - 1)} ${HOST}`, { refusal: TOO_LONG }],
])('the length of %j is checked in the form in which it is sent', (draft, message) => {
  expect(outgoingMessage(draft)).toEqual(message);
});
