import { censorText } from '#shared/text-filter/censor';
import { type MessageToken, scanMessageTokens } from './message-tokens';

/** A shared thing as the service describes it. */
export interface ShareCard {
  kind: string;
  id: string;
  title: string;
  subtitle?: string;
  imageUrl?: string;
  shopId?: string;
}

/** What the service knows about the tokens of a message. */
export interface MessageMeta {
  mentions?: readonly { playerId: string; name?: string }[];
  shares?: readonly ShareCard[];
}

export type MessageSegment =
  | { t: 'text'; v: string }
  | { t: 'mention'; playerId: string; name: string }
  | { t: 'share'; card: ShareCard };

function segmentOfToken(token: MessageToken, meta: MessageMeta | null | undefined): MessageSegment | null {
  if ('mention' in token) {
    const player = meta?.mentions?.find((entry) => String(entry?.playerId).toLowerCase() === token.mention);
    return player ? { t: 'mention', playerId: player.playerId, name: player.name || 'Unknown' } : null;
  }
  const { kind, id } = token.share;
  const card = meta?.shares?.find((entry) => entry?.kind === kind && entry.id === id);
  return card ? { t: 'share', card } : null;
}

/** A message cut into what its reader sees. Tokens that the service knows nothing about stay text. */
export function segmentMessage(text: unknown, meta?: MessageMeta | null): MessageSegment[] {
  if (typeof text !== 'string') return [];

  const segments: MessageSegment[] = [];
  let cut = 0;
  const addTextUntil = (end: number) => {
    if (end > cut) segments.push({ t: 'text', v: censorText(text.slice(cut, end)) });
  };
  for (const token of scanMessageTokens(text)) {
    const segment = segmentOfToken(token, meta);
    if (!segment) continue;
    addTextUntil(token.start);
    segments.push(segment);
    cut = token.end;
  }
  addTextUntil(text.length);
  return segments;
}
