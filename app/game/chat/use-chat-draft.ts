import { useEffect, useRef, useState } from 'react';
import { useGameStore } from '../session/game-store';

interface SentLine {
  typed: string;
  /** As it went out. */
  text: string;
  /** How many lines the chat had then. */
  after: number;
}

const joined = (lines: readonly SentLine[], draft: string) =>
  [...lines.map(({ typed }) => typed), draft].filter(Boolean).join(' ');

/**
 * What stands in the chat's field. A message that the room has refused comes back there, and so does one that was sent
 * on a dead line: the connection is only given up after a while, and what was sent until then is lost.
 */
export function useChatDraft() {
  const [draft, setDraft] = useState('');
  /** What isn't in the chat yet. */
  const sent = useRef<SentLine[]>([]);
  /** What came back after an outage, before what the player was writing. */
  const returned = useRef<{ lines: SentLine[]; draft: string }>({ lines: [], draft: '' });

  useEffect(
    () =>
      useGameStore.subscribe((now, before) => {
        const isUnheard = ({ text, after }: SentLine) =>
          !now.chatMessages
            .slice(after)
            .some((line) => line.senderId === now.myPlayerId && line.text === text);
        if (now.chatMessages !== before.chatMessages) {
          sent.current = sent.current.filter(isUnheard);
          const { lines, draft: own } = returned.current;
          // The room had them, and tells so when the connection is back.
          const unheard = lines.filter(isUnheard);
          returned.current.lines = unheard;
          if (unheard.length < lines.length)
            setDraft((current) => (current === joined(lines, own) ? joined(unheard, own) : current));
        }
        if (now.chatError && !before.chatError) {
          const refused = sent.current.pop();
          if (refused) setDraft((current) => current || refused.typed);
        }
        if (before.isConnected && !now.isConnected && sent.current.length > 0) {
          const lines = sent.current;
          sent.current = [];
          setDraft((own) => {
            returned.current = { lines, draft: own };
            return joined(lines, own);
          });
        }
      }),
    [],
  );

  return {
    draft,
    setDraft,
    /** Sends what was typed, in the words in which it goes out. */
    send(typed: string, text: string): void {
      const { chatMessages, sendChat } = useGameStore.getState();
      sendChat(text);
      sent.current.push({ typed, text, after: chatMessages.length });
      setDraft('');
    },
  };
}
