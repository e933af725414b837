import { useEffect, useRef, useState } from 'react';
import { useGameStore } from '../session/game-store';

interface SentLine {
  typed: string;
  /** The text as sent, with links to rules rewritten as tokens. */
  text: string;
}

const joined = (lines: readonly SentLine[], draft: string) =>
  [...lines.map(({ typed }) => typed), draft].filter(Boolean).join(' ');

/**
 * The text of the chat field. A message that the room refuses is put back into it, and so are messages sent on a dead
 * connection: the client notices an outage only after a while, and what it sent in the meantime is lost.
 */
export function useChatDraft() {
  const [draft, setDraft] = useState('');
  /** Messages that the room hasn't echoed in the chat yet. */
  const sent = useRef<SentLine[]>([]);
  /** The messages put back by the last outage, and the draft that they were put in front of. */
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
            // The room echoes messages in order but may change their text (e.g. filtered words): an unknown text is
            // taken as the oldest one.
            const place = sent.current.findIndex(({ text }) => text === heardText);
            sent.current.splice(0, Math.max(place, 0) + 1);
          }
          const { lines, draft: own } = returned.current;
          // Messages that the room did receive before the outage are in the chat after the reconnect: take them out of
          // the draft again.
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
    /** `text` is what is sent for `typed` (see `SentLine`). */
    send(typed: string, text: string): void {
      useGameStore.getState().sendChat(text);
      sent.current.push({ typed, text });
      setDraft('');
    },
  };
}
