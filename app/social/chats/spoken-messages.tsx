import { useEffect, useRef, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { wordsOfMessage } from './message-text';
import { messagesSince } from './message-window';

/** More at once would be read out long after they were said. */
const SPOKEN_MAX = 5;

interface SpokenMessagesProps {
  messages: readonly ConversationMessage[];
  myId: string | null;
}

/** Has screen readers tell what others say from now on. Of the list itself they would tell every part that is loaded. */
export function SpokenMessages({ messages, myId }: SpokenMessagesProps) {
  const newestId = useRef(messages.at(-1)?.id);
  const [spoken, setSpoken] = useState<readonly ConversationMessage[]>([]);

  useEffect(() => {
    const news = messagesSince(messages, newestId.current).filter(({ playerId }) => playerId !== myId);
    newestId.current = messages.at(-1)?.id;
    if (news.length > 0) setSpoken((before) => [...before, ...news].slice(-SPOKEN_MAX));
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
