import { useEffect, useRef, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { wordsOfMessage } from './message-text';
import { messagesSince } from './messages-since';

/** More messages than this would be read out long after they arrived. */
const SPOKEN_MAX = 5;

interface SpokenMessagesProps {
  messages: readonly ConversationMessage[];
  myId: string | null;
}

/**
 * Announces new messages by others to screen readers. The visible list isn't a live region, because loading it would
 * announce all messages.
 */
export function SpokenMessages({ messages, myId }: SpokenMessagesProps) {
  const newestId = useRef(messages.at(-1)?.id);
  const [spoken, setSpoken] = useState<readonly ConversationMessage[]>([]);

  useEffect(() => {
    const news = messagesSince(messages, newestId.current).filter(({ playerId }) => playerId !== myId);
    // The first messages are the history, which isn't announced.
    const isHistory = newestId.current === undefined && messages.length > 1;
    newestId.current = messages.at(-1)?.id;
    if (news.length > 0 && !isHistory) setSpoken((before) => [...before, ...news].slice(-SPOKEN_MAX));
  }, [messages, myId]);

  return (
    <div className="qlmr-unseen" role="log" aria-label="New messages">
      {spoken.map((message) => (
        <p key={message.id}>
          {displayPlayerName(message.sender)}: {wordsOfMessage(message)}
        </p>
      ))}
    </div>
  );
}
