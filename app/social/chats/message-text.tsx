import { memo } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { segmentMessage } from '#shared/chat/segments';
import { ShareCard } from './share-card';

/** The text of a message with its mentions and shares. */
export const MessageText = memo(({ text, meta }: Pick<ConversationMessage, 'text' | 'meta'>) =>
  segmentMessage(text, meta).map((segment, index) => {
    // biome-ignore-start lint/suspicious/noArrayIndexKey: a message never changes.
    if (segment.t === 'share') return <ShareCard key={index} card={segment.card} />;
    if (segment.t === 'text') return segment.v;
    return (
      <strong key={index} className="qlmr-message__mention">
        @{displayPlayerName(segment.name)}
      </strong>
    );
    // biome-ignore-end lint/suspicious/noArrayIndexKey: see above.
  }),
);

/** The message as plain text for screen readers. */
export function wordsOfMessage({ text, meta }: Pick<ConversationMessage, 'text' | 'meta'>): string {
  return segmentMessage(text, meta)
    .map((segment) => {
      if (segment.t === 'share') return segment.card.title;
      return segment.t === 'text' ? segment.v : `@${displayPlayerName(segment.name)}`;
    })
    .join('');
}
