import { parseRulesUrl, RULES_SITE_ORIGIN, rulesRefId } from '#shared/rules/rules-site';
import { shareToken } from './message-tokens';

/** Shown if a draft has a link to the rules site that can't be shared. */
export const RULES_LINK_REJECTED =
  "That Scrollwick page can't be shared. Use Share to chat from the rules panel.";

const SITE_HOST = new URL(RULES_SITE_ORIGIN).host;

/** Matches any text that contains the host name, up to white space or a token's brackets. */
const RULES_SITE_LINK_PATTERN = new RegExp(`[^\\s<>]*${SITE_HOST.replaceAll('.', '\\.')}[^\\s<>]*`, 'gi');
const LINK_TRAILING_PUNCTUATION = /[.,;:!)\]]*$/;
const SCHEME = /^[a-z][a-z0-9+.-]*:\/\//i;

/** The share token for a typed link, with or without a scheme. "" if the site has no such page. */
function tokenOfLink(link: string): string {
  const refId = rulesRefId(parseRulesUrl(SCHEME.test(link) ? link : `https://${link}`));
  return refId && shareToken('scrollwick', refId);
}

/**
 * Replaces links to the rules site by share tokens. If `rejected` is true, a link has no token, and the draft must not
 * be sent.
 */
export function rewriteRulesLinks<T>(text: T): { text: T | string; rejected: boolean } {
  if (typeof text !== 'string') return { text, rejected: false };
  let rejected = false;
  const rewritten = text.replace(RULES_SITE_LINK_PATTERN, (match) => {
    const link = match.replace(LINK_TRAILING_PUNCTUATION, '');
    const token = tokenOfLink(link);
    if (token) return token + match.slice(link.length);
    rejected = true;
    return match;
  });
  return { text: rewritten, rejected };
}
