import { TEXT_INPUT_MAX } from '#shared/chat/message-limits';
import { RULES_LINK_REJECTED, rewriteRulesLinks } from '#shared/chat/pasted-links';

export const TOO_LONG = 'Too long once links and mentions are expanded. Shorten the message.';

type OutgoingMessage = { text: string; refusal?: never } | { text?: never; refusal: string };

/** Returns the text to send, or the reason why the draft can't be sent. The draft already contains tokens. */
export function outgoingMessage(draft: string, lengthMax = TEXT_INPUT_MAX): OutgoingMessage {
  const { text, rejected } = rewriteRulesLinks(draft);
  if (rejected) return { refusal: RULES_LINK_REJECTED };
  return text.length > lengthMax ? { refusal: TOO_LONG } : { text };
}
