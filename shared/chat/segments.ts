/*
 * Splits a chat message for display by combining the tokens found in its text with details from
 * the service. Positions come from the scanner, names and cards from the details, and the text in
 * between is censored. The details are parsed first; if that fails, the whole message is still
 * returned as text.
 */
import { id, list, openRecord, optional, picture, type Read, read, record, text } from '#shared/lib/reading';
import { censorText } from '#shared/text-filter/censor';
import { type MessageToken, scanMessageTokens } from './message-tokens';

/** Details of a shared item, from the service. */
export const MessageShareCard = openRecord({
  kind: text,
  id,
  title: text,
  subtitle: optional(text),
  imageUrl: optional(picture),
  shopId: optional(id),
});
export type MessageShareCard = Read<typeof MessageShareCard>;

/** The service's details about the tokens of a message. */
export const MessageMeta = record({
  mentions: list(record({ playerId: id, name: text })),
  shares: list(MessageShareCard),
});
export type MessageMeta = Read<typeof MessageMeta>;

/**
 * Only `v` has been through the censor; names and cards are passed on uncensored.
 */
export type MessageSegment =
  | { t: 'text'; v: string }
  | { t: 'mention'; playerId: string; name: string }
  | { t: 'share'; card: MessageShareCard };

function segmentOfToken(token: MessageToken, { mentions, shares }: MessageMeta): MessageSegment | null {
  if ('mention' in token) {
    // The scanner returns player ids in lower case, so only the service's id has to be converted.
    const player = mentions.find(({ playerId }) => playerId.toLowerCase() === token.mention);
    return player ? { t: 'mention', playerId: player.playerId, name: player.name || 'Unknown' } : null;
  }
  const { kind, id } = token.share;
  // The kind must match too, so that a shop's card isn't shown for an event with the same id.
  // Unlike for players, upper and lower case differ here.
  const card = shares.find((share) => share.kind === kind && share.id === id);
  return card ? { t: 'share', card } : null;
}

/** Splits a message into text, mentions and shares. Tokens without details in `meta` remain text. */
export function segmentMessage(text: unknown, meta?: unknown): MessageSegment[] {
  if (typeof text !== 'string') return [];

  const known = read(MessageMeta, meta);
  const segments: MessageSegment[] = [];
  let cut = 0;
  const addTextUntil = (end: number) => {
    // Adjacent tokens leave nothing between them, and this test avoids an empty segment.
    if (end > cut) segments.push({ t: 'text', v: censorText(text.slice(cut, end)) });
  };
  for (const token of scanMessageTokens(text)) {
    const segment = known.success && segmentOfToken(token, known.output);
    // `cut` stays before the skipped token, so its source text joins the next text segment.
    if (!segment) continue;
    addTextUntil(token.start);
    segments.push(segment);
    cut = token.end;
  }
  addTextUntil(text.length);
  return segments;
}
