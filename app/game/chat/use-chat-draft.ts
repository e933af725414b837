import { useEffect, useRef, useState } from 'react';
import { useGameStore } from '../session/game-store';

interface SentLine {
  typed: string;
  /** As it went out. */
  text: string;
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
        const heard = now.chatMessages
          .slice(before.chatMessages.length)
          .filter(({ senderId, type }) => senderId === now.myPlayerId && type !== 'card_share')
          .map(({ text }) => text);
        if (heard.length > 0) {
          for (const heardText of heard) {
            // The room tells lines in the order in which they were sent, but may have changed their words.
            const place = sent.current.findIndex(({ text }) => text === heardText);
            sent.current.splice(0, Math.max(place, 0) + 1);
          }
          const { lines, draft: own } = returned.current;
          // The room had them, and tells so when the connection is back.
          const unheard = lines.filter(({ text }) => !heard.includes(text));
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
      useGameStore.getState().sendChat(text);
      sent.current.push({ typed, text });
      setDraft('');
    },
  };
}
