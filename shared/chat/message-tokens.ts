import { MESSAGE_MENTIONS_MAX, MESSAGE_SHARES_MAX } from './message-limits';
import { isValidShare, type ShareKind } from './shares';

/** The text that mentions a player in a message. */
export function mentionToken(playerId: string): string {
  return `<@${playerId}>`;
}

/** The text that shares something in a message. */
export function shareToken(kind: ShareKind, id: string): string {
  return `<share:${kind}:${id}>`;
}

const MESSAGE_TOKEN_PATTERN =
  /<@([0-9a-fA-F]{8}-(?:[0-9a-fA-F]{4}-){3}[0-9a-fA-F]{12})>|<share:([a-z]{1,16}):([A-Za-z0-9_-]{1,64})>/g;

/** A recognised token. `end` is exclusive. */
export type MessageToken = { start: number; end: number } & (
  | { mention: string }
  | { share: { kind: string; id: string } }
);

/** The valid tokens of a message, up to the limits, in the order of the text. Player ids are in lower case. */
export function scanMessageTokens(text: unknown): MessageToken[] {
  if (typeof text !== 'string' || !text.includes('<')) return [];

  const tokens: MessageToken[] = [];
  let mentions = 0;
  let shares = 0;
  for (const match of text.matchAll(MESSAGE_TOKEN_PATTERN)) {
    const [token, playerId, kind = '', id = ''] = match;
    const place = { start: match.index, end: match.index + token.length };
    if (playerId) {
      mentions += 1;
      if (mentions <= MESSAGE_MENTIONS_MAX) tokens.push({ ...place, mention: playerId.toLowerCase() });
    } else if (isValidShare(kind, id)) {
      shares += 1;
      if (shares <= MESSAGE_SHARES_MAX) tokens.push({ ...place, share: { kind, id } });
    }
  }
  return tokens;
}

/** Removes the recognised tokens, for previews that can only show text. */
export function stripMessageTokens(text: unknown): string {
  if (typeof text !== 'string') return '';
  let words = '';
  let cut = 0;
  for (const { start, end } of scanMessageTokens(text)) {
    words += text.slice(cut, start);
    cut = end;
  }
  return words + text.slice(cut);
}
