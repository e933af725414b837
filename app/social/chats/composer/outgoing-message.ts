import { MESSAGE_SHARES_MAX, TEXT_INPUT_MAX } from '#shared/chat/message-limits';
import { scanMessageTokens, stripMessageTokens } from '#shared/chat/message-tokens';
import { RULES_LINK_REJECTED, rewriteRulesLinks } from '#shared/chat/pasted-links';

export const TOO_LONG = 'Too long once links and mentions are expanded. Shorten the message.';
export const SHARES_FULL = `Max ${MESSAGE_SHARES_MAX} shares per message.`;

type OutgoingMessage = { text: string; refusal?: never } | { text?: never; refusal: string };

/** What a draft in token form is sent as, or why it can't be. */
export function outgoingMessage(draft: string, lengthMax = TEXT_INPUT_MAX): OutgoingMessage {
  const { text, rejected } = rewriteRulesLinks(draft);
  if (rejected) return { refusal: RULES_LINK_REJECTED };
  if (text.length > lengthMax) return { refusal: TOO_LONG };
  // A share beyond the limit would reach its readers as a bare token.
  const surplus = scanMessageTokens(stripMessageTokens(text)).some((token) => 'share' in token);
  return surplus ? { refusal: SHARES_FULL } : { text };
}
