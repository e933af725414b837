import { parseRulesUrl, RULES_SITE_ORIGIN, rulesRefId } from '#shared/rules/rules-site';
import { shareToken } from './message-tokens';

/** What the composer says about a draft whose link to the rules site can't be sent. */
export const RULES_LINK_REJECTED =
  "That Scrollwick page can't be shared. Use Share to chat from the rules panel.";

const SITE_HOST = new URL(RULES_SITE_ORIGIN).host;

/** Whatever names the site, as far as whitespace or the brackets of a token. */
const RULES_SITE_LINK_PATTERN = new RegExp(`[^\\s<>]*${SITE_HOST.replaceAll('.', '\\.')}[^\\s<>]*`, 'gi');
const LINK_TRAILING_PUNCTUATION = /[.,;:!)\]]*$/;
const SCHEME = /^[a-z][a-z0-9+.-]*:\/\//i;

/** The share token for a link as people type it, with or without a scheme; "" when it is no page of the site. */
function tokenOfLink(link: string): string {
  const refId = rulesRefId(parseRulesUrl(SCHEME.test(link) ? link : `https://${link}`));
  return refId && shareToken('scrollwick', refId);
}

/**
 * Turns the links to the rules site in a chat draft into share tokens. `rejected` says that some link could not be
 * turned, and that the draft must not be sent.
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
