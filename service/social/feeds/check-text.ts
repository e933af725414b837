import type { FeedErrorCode } from '#shared/api/feeds';
import { Refusal } from '../../core/refusal';

const LINK = /https?:|\bwww\.|\b[a-z0-9-]+\.(?:com|net|org|io|gg|tv)\b/i;

/** Matches 15 equal characters in a row, or the same word 8 times. */
const FLOOD = /(\S)\1{14}|\b(\w+)(?:\W+\2\b){7}/i;

function refuse(code: FeedErrorCode, reason: string): never {
  throw new Refusal(400, reason, code);
}

/** Returns the text of a post or comment, or refuses it. */
export function checkedText(text: string, max: number): string {
  if (text === '') refuse('EMPTY', 'There is nothing in it.');
  if (text.length > max) refuse('TOO_LONG', `Use at most ${max} characters.`);
  if (LINK.test(text)) refuse('LINK_BLOCKED', 'Leave out the link.');
  if (FLOOD.test(text)) refuse('FLOOD', 'This repeats itself.');
  return text;
}
