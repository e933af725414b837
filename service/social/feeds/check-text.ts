import type { FeedErrorCode } from '#shared/api/feeds';
import { Refusal } from '../../core/refusal';

const LINK = /https?:|\bwww\.|\b[a-z0-9-]+\.(?:com|net|org|io|gg|tv)\b/i;

/** The same character, or the same word, over and over. */
const FLOOD = /(\S)\1{14}|\b(\w+)(?:\W+\2\b){7}/i;

function refuse(code: FeedErrorCode, reason: string): never {
  throw new Refusal(400, reason, code);
}

/** What somebody wants everybody to read, in the form in which it is kept. */
export function checkedText(text: string, max: number): string {
  if (text === '') refuse('EMPTY', 'There is nothing in it.');
  if (text.length > max) refuse('TOO_LONG', `Use at most ${max} characters.`);
  if (LINK.test(text)) refuse('LINK_BLOCKED', 'Leave out the link.');
  if (FLOOD.test(text)) refuse('FLOOD', 'This repeats itself.');
  return text;
}
