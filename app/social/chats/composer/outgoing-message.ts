import { TEXT_INPUT_MAX } from '#shared/chat/message-limits';
import { RULES_LINK_REJECTED, rewriteRulesLinks } from '#shared/chat/pasted-links';

export const TOO_LONG = 'Too long once links and mentions are expanded. Shorten the message.';

type OutgoingMessage = { text: string; refusal?: never } | { text?: never; refusal: string };

/** What a draft in token form is sent as, or why it can't be. */
export function outgoingMessage(draft: string, lengthMax = TEXT_INPUT_MAX): OutgoingMessage {
  const { text, rejected } = rewriteRulesLinks(draft);
  if (rejected) return { refusal: RULES_LINK_REJECTED };
  return text.length > lengthMax ? { refusal: TOO_LONG } : { text };
}
